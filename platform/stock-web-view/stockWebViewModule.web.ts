/** Browsers have none. */
export function findStockWebViewModule(): null {
  return null;
}
