import { platformNumbers } from '#contract/platformNumbers'

/** The numbers of the platform's own records, in the endpoint set that this window works with. */
export const platform = () => platformNumbers(window.desktop.endpoints.is_test)
