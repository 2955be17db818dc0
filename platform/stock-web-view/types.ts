import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface StockWebViewHandle {
  /** True when the native side took the answer to the page's request. */
  completeAuthorization?(id: string, status: string): Promise<boolean>;
}

/** The app's own view for the stock page. It loads its address once and keeps the page to itself. */
export interface StockWebViewProps {
  ref?: Ref<StockWebViewHandle>;
  /** Signs the user in, once. */
  launchUrl: string;
  /** Runs in each new document; run again whenever it changes. */
  appearanceScript: string;
  /** Covers the page until it is ready. */
  presentationScript?: string;
  bridgeScript?: string;
  /** The user sees the page; otherwise it only prepares itself. */
  isShown: boolean;
  /** Runs in the module's other process. */
  isEmbedded: boolean;
  backgroundColor: string;
  style?: StyleProp<ViewStyle>;
  /** A page's request for something native; `requestId` holds its text. */
  onAuthorizationRequest?: (event: { id: string; requestId: string }) => void;
  onFirstPaint?: () => void;
  onFailure?: (code: string) => void;
}

/** The app's own Android module for the stock page. Every member may be missing or may throw. */
export interface StockWebViewModule {
  readonly supportsRetainedTab?: boolean;
  readonly supportsPickerRouteFocus?: boolean;
  readonly supportsStaticAssetCache?: boolean;
  /** 1 in production builds that may show the page. */
  productionStockVersion?(): unknown;
  getSupportMode?(): unknown;
  isSupported?(): unknown;
  getDiagnostics?(): unknown;
  supportsAuthorization?(): unknown;
  depositBridgeVersion?(): unknown;
  supportsEmbeddedProcess?(): unknown;
  supportsIsolatedProcess?(): unknown;
  supportsProcessTradePasswordReset?(): unknown;
  supportsProcessWithdrawal?(): unknown;
  supportsProfileFirstPaint?(): unknown;
  supportsProfilePreloadHandoff?(): unknown;
  supportsProfileTradePasswordReset?(): unknown;
  prewarmStaticAssets?(): Promise<unknown>;
  installStockStaticAssets?(fileUri: string): Promise<unknown>;
  prewarmStockStaticAssets?(origin: string): Promise<unknown>;
  /** These open a screen of its own and answer "closed" when the user has left it. */
  openIsolated?(
    sessionId: string,
    url: string,
    appearanceScript: string,
    closeLabel: string,
  ): Promise<unknown>;
  openIsolatedWithPresentation?(
    sessionId: string,
    url: string,
    appearanceScript: string,
    closeLabel: string,
    presentationScript: string | null,
    bridgeScript: string | null,
  ): Promise<unknown>;
  openIsolatedWithAuthorization?(
    sessionId: string,
    url: string,
    appearanceScript: string,
    closeLabel: string,
    script: string,
  ): Promise<unknown>;
  closeIsolated?(sessionId: string): unknown;
  completeProcessAuthorization?(sessionId: string, id: string, status: string): Promise<unknown>;
  addListener?(
    event: 'onProcessAuthorizationRequest',
    listener: (event: unknown) => void,
  ): { remove(): void };
}
