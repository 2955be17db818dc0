export interface DappBrowserViewProps {
  uri: string;
  showToolbar: boolean;
  /** A title in place of the address, for the page that is shown. */
  toolbarTitleForUrl?: (url: string) => string;
  /** False keeps the pages out of the recent dapps. */
  recordHistory?: boolean;
  enableZantAppBridge?: boolean;
  /** The only page origin that may use the app's native methods; without one none may. */
  zantAppBridgeOrigin?: string;
  /** Called for every page load that didn't fail. */
  onDocumentLoad?: (url: string) => void;
  /** Raised on every focus of the screen. */
  focusSignal?: number;
  /** The place in the app that shows the page. */
  scene?: string;
  tabEmbedded?: boolean;
}
