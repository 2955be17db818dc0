import type { RefObject } from 'react';

/** What the menu asks of the browser's web view. */
interface BrowserPage {
  reload: () => void;
  injectJavaScript: (script: string) => void;
  /** Not every web view can. */
  clearCache?: (includeDiskFiles: boolean) => void;
}

export type BrowserPageRef = RefObject<BrowserPage | null>;

const CLEAR_STORAGE_SCRIPT = `(function () {
  try {
    if (window.localStorage) window.localStorage.clear();
    if (window.sessionStorage) window.sessionStorage.clear();
  } catch (error) {
    console.error(error);
  }
})();
true;`;

/** Forgets what the open site has kept on this device. */
export function clearSiteData(page: BrowserPage | null | undefined): void {
  page?.injectJavaScript(CLEAR_STORAGE_SCRIPT);
  page?.clearCache?.(true);
  page?.reload();
}
