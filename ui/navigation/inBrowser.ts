/** The route that opens a page inside the app. */
export function inBrowser(url: string): string {
  return `/dapp-browser?url=${encodeURIComponent(url)}`;
}
