/** Tests show no pages. */
export function findStockWebView(): never {
  throw new Error('There is no such view');
}
