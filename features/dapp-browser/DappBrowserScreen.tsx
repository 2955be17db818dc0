import { isTrustedActivityOrigin } from '@/config/activityPages';
import { parseUrl } from '@/config/parseUrl';
import { DappBrowserView } from './DappBrowserView';

interface DappBrowserScreenProps {
  url: string;
  onDocumentLoad?: (url: string) => void;
  recordHistory?: boolean;
  /** The toolbar's title for the address of the page that is shown. */
  toolbarTitleForUrl?: (url: string) => string;
}

/** The full-screen browser. One of the maker's pages may use the native methods on its own origin. */
export function DappBrowserScreen({ url, ...props }: DappBrowserScreenProps) {
  const { origin } = parseUrl(url) ?? {};
  const isTrusted = origin !== undefined && isTrustedActivityOrigin(origin);
  return (
    <DappBrowserView
      {...props}
      uri={url}
      showToolbar
      enableZantAppBridge={isTrusted}
      zantAppBridgeOrigin={isTrusted ? origin : undefined}
    />
  );
}
