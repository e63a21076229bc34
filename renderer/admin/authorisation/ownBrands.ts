/** What the brands of the user's organisation are asked for with: approved ones, all at once. */
export const ownBrands = { page: 1, pageSize: 1000, status: 4 }
