import { useEffect, useState } from 'react';
import { isBrowserDestinationAllowed } from '@/config/deploymentSwitches';
import { parseUrl } from '@/config/parseUrl';
import { normalizeBrowserUrl } from '../normalizeBrowserUrl';
import { resolveDappOrigin } from '../rules/dappOrigin';
import { buildDappRecord } from '../rules/dappRecord';
import { useDappBrowserContextStore } from '../stores/dappBrowserContextStore';
import { useDappStore } from '../stores/dappStore';

/** After this a page that was asked for counts as given up. Downloads, for one, never come. */
const ARRIVAL_LIMIT_MS = 5000;

/** Only web pages, and of those all that the build doesn't rule out. */
export function isOpenable(url: string): boolean {
  return resolveDappOrigin(url) !== null && isBrowserDestinationAllowed(url);
}

/** The addresses of one browser view, which differ while it goes from one page to the next. */
export function usePageAddress(uri: string, recordHistory: boolean) {
  /** What the web view was told to load. */
  const [sourceUrl, setSourceUrl] = useState(uri);
  /** Set as soon as a page is asked for: no proof of which one is open. */
  const [visibleUrl, setVisibleUrl] = useState(() => withoutUser(uri));
  /** The page that has come. */
  const [shownUrl, setShownUrl] = useState(visibleUrl);
  const [inputUrl, setInputUrl] = useState(visibleUrl);

  // The page before it is still open, and its requests are its own again.
  useEffect(() => {
    if (visibleUrl === shownUrl) return;
    const timer = setTimeout(() => setVisibleUrl(shownUrl), ARRIVAL_LIMIT_MS);
    return () => clearTimeout(timer);
  }, [visibleUrl, shownUrl]);

  const show = (url: string) => {
    setVisibleUrl(url);
    setInputUrl(url);
    rememberDapp(url, recordHistory);
  };
  return {
    sourceUrl,
    visibleUrl: visibleUrl || sourceUrl,
    shownUrl,
    inputUrl,
    setVisibleUrl,
    setInputUrl,
    /** The page that the web view reports, of whatever scheme. */
    commit: (reported: string) => {
      if (resolveDappOrigin(reported) === null) return;
      const url = withoutUser(reported);
      setShownUrl(url);
      show(url);
    },
    /** What the user typed, if it can be opened. */
    submit: (): string | null => {
      const url = normalizeBrowserUrl(inputUrl);
      if (!url || !isOpenable(url)) return null;
      setSourceUrl(url);
      show(url);
      return url;
    },
  };
}

/** A user name and a password stand before the site's name, and could pass for one. */
function withoutUser(address: string): string {
  const url = parseUrl(address);
  if (!url || (!url.username && !url.password)) return address;
  url.username = '';
  url.password = '';
  return url.href;
}

function rememberDapp(url: string, recordHistory: boolean): void {
  const record = buildDappRecord(url);
  if (!record) return;
  const { selectedDapp, setSelectedDapp } = useDappBrowserContextStore.getState();
  // One that was opened from a list has a better name there.
  const dapp = selectedDapp?.url === record.url ? selectedDapp : record;
  setSelectedDapp(dapp);
  if (recordHistory) useDappStore.getState().addRecentDapp(dapp);
}
export type PageAddress = ReturnType<typeof usePageAddress>;
