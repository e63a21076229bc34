import { isTest } from './endpoints'

/** Records of the platform that screens know by their numbers. The test services gave them others. */
const production = {
  /** Top categories of the mall that hold whole schemes, not single goods. */
  showcaseCategories: ['1745661257345773570', '1817840074323206146'],
  /** Top categories whose goods are drawn on wide cards. */
  wideCardCategories: ['1745661257345773570', '1815554105767161857', '1817840074323206146'],
  /** Top categories that no demand can be released for. */
  closedDemandCategories: [1437, 1467, 1536],
  /** The account whose assistants help with every new project. */
  commonAssistant: 3955,
  customerService: 3274,
  /** The two subjects of the articles to learn from. */
  learningTags: [1943, 1912],
  articles: { updates: 342, brandCreation: 357 },
}

const test: typeof production = {
  showcaseCategories: ['1762398106273488897', '1879430874907344897'],
  wideCardCategories: ['1800743715917099010', '1762398106273488897', '1879430874907344897'],
  closedDemandCategories: [],
  commonAssistant: 3754,
  customerService: 3820,
  learningTags: [1204, 1154],
  articles: { updates: 511, brandCreation: 190 },
}

export const platformNumbers = (is_test: string | number) => (isTest(is_test) ? test : production)
