import { DappBrowserView } from '@/features/dapp-browser/DappBrowserView';
import { resolveBridgeOrigin } from './bridgeOrigin';

interface BrowserProps {
  uri: string;
  /** Raised on every focus of the screen. */
  focusSignal?: number;
  /** A developer chose the address on this device, or for this build. */
  isDeveloperPage: boolean;
}

/** A web page as a tab, with the app's native methods where its origin can be trusted. */
export function Browser({ isDeveloperPage, ...page }: BrowserProps) {
  return (
    <DappBrowserView
      {...page}
      showToolbar={false}
      tabEmbedded
      enableZantAppBridge
      zantAppBridgeOrigin={resolveBridgeOrigin(page.uri, isDeveloperPage)}
    />
  );
}
