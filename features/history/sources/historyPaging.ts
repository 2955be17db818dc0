/** Transactions on one page of a history list. */
export const TX_HISTORY_PAGE_SIZE = 20;

/** A service that doesn't count its pages is taken to have more after a full one. */
export function hasMorePages(
  page: number,
  totalPages: number,
  itemCount: number,
  pageSize: number,
): boolean {
  return totalPages > 0 ? page < totalPages : itemCount >= pageSize;
}

export function isPageRequest(page: number, perPage: number, maxPerPage: number): boolean {
  const isPageSize = Number.isInteger(perPage) && perPage >= 1 && perPage <= maxPerPage;
  return isPageSize && Number.isSafeInteger(page) && page >= 1;
}
