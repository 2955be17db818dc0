import { useDappStore } from './dappStore';

const NONE: readonly string[] = [];

/** The introductions that an account skips; without an account there are none to remember. */
export function useDappIntroPreferences(accountKey = '') {
  const introSkippedUrls = useDappStore(
    ({ introSkippedUrlsByAccount }) => introSkippedUrlsByAccount[accountKey] ?? NONE,
  );
  const setDappIntroSkipped = (url: string, skipped: boolean) => {
    if (accountKey) useDappStore.getState().setDappIntroSkipped(accountKey, url, skipped);
  };
  return { introSkippedUrls, setDappIntroSkipped };
}
