import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A page by its address, or given as text; `baseUrl` lets that text fetch as a page of that site. */
export type WebPage = { uri: string } | { html: string; baseUrl?: string };

export interface WebViewHandle {
  /** Runs in whatever document is open by then: bind the script to an origin where that matters. */
  injectJavaScript(script: string): void;
  goBack(): void;
  reload(): void;
  stopLoading(): void;
  /** Not in a browser. */
  clearCache?(includeDiskFiles: boolean): void;
}

export interface PageMessage {
  data: string;
  /** Address of the page or frame that posted it, on the phone its origin alone; "" if unknown. */
  sender: string;
}

export interface PageState {
  url: string;
  canGoBack: boolean;
  canGoForward: boolean;
}

export interface PageRequest {
  url: string;
  /** False for a frame inside the page; phones don't say. */
  isTopFrame?: boolean;
}

export interface WebViewProps {
  ref?: Ref<WebViewHandle>;
  source: WebPage;
  style?: StyleProp<ViewStyle>;
  /** Runs in each new document, most times before its own scripts. */
  scriptBeforeContent?: string;
  onMessage?: (message: PageMessage) => void;
  /** Each change of page or of the route within it. */
  onNavigate?: (state: PageState) => void;
  /**
   * Another document has taken the place of the last one, before it can ask for anything. An error's
   * doesn't count. Needs `onMessage`.
   */
  onDocument?: () => void;
  /**
   * A new document; on the phone also a new route while a part of the page still loads. Nobody was
   * asked about a form's.
   */
  onLoadStart?: (url: string) => void;
  /** Comes for failed loads too, right before their error. */
  onLoadEnd?: (url: string) => void;
  /** No document came, or the page has crashed. `reload` tries again. */
  onLoadError?: (url: string) => void;
  /** The server answered with an error, which may have a document. */
  onHttpError?: (url: string) => void;
  /** Whether a link may be followed, of any scheme. Must answer at once: a late no is ignored. */
  mayLoad?: (request: PageRequest) => boolean;
  /** Takes links for a new window; without it they load in place. */
  onOpenWindow?: (url: string) => void;
  /**
   * Camera and microphone. "prompt" (the default) asks once for each origin while the app runs;
   * "grant" asks nothing for the origin of `source`.
   */
  mediaCapture?: 'grant' | 'prompt' | 'deny';
  /** The page can be zoomed and is scaled to fit; true when not given. */
  isScalable?: boolean;
  /** The page gives way when it is pulled past its end; true when not given. */
  hasOverScroll?: boolean;
  /** For pages that move a lot. */
  isHardwareLayer?: boolean;
  /** Added to the browser's own name towards servers. */
  applicationName?: string;
}
