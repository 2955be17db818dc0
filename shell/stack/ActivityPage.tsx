import { getActivityBaseUrl } from '@/api/activity/activityUrls';
import { DappBrowserScreen } from '@/features/dapp-browser/DappBrowserScreen';

interface ActivityPageProps {
  /** What follows the address of the activity site. */
  path: string;
  toolbarTitleForUrl: (url: string) => string;
}

/** A page of the maker's activity site, in the in-app browser. */
export function ActivityPage({ path, toolbarTitleForUrl }: ActivityPageProps) {
  const site = getActivityBaseUrl().replace(/\/+$/, '');
  return (
    <DappBrowserScreen
      url={site + path}
      recordHistory={false}
      toolbarTitleForUrl={toolbarTitleForUrl}
    />
  );
}
