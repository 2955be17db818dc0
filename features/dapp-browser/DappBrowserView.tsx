import { ScreenNotThereYet } from '@/ui/placeholder/ScreenNotThereYet';

interface DappBrowserViewProps {
  uri: string;
  showToolbar: boolean;
  visible: boolean;
  tabEmbedded: boolean;
  routePathname: string;
  /** Raised on every focus of the screen. */
  focusSignal?: number;
  enableZantAppBridge: boolean;
  /** The only page origin that the bridge trusts; without one it trusts none. */
  zantAppBridgeOrigin?: string;
}

export function DappBrowserView(_props: DappBrowserViewProps) {
  return <ScreenNotThereYet />;
}
