import type { Ref } from 'react';
import type { PelvastraLaunch, PelvastraLaunchTicket } from '../launch/types';
import type { ReplyToPage, StockCapabilities, StockPageAction } from '../session/types';

export interface PelvastraWebViewHandle {
  /** False where there is no page to go back to. */
  goBackIfPossible: () => boolean;
}

export interface PelvastraWebViewProps {
  ref?: Ref<PelvastraWebViewHandle>;
  launch: PelvastraLaunch;
  appearanceScript: string;
  authorizationScript?: string;
  capabilities: StockCapabilities;
  backgroundColor: string;
  /** The page is shown and may act. */
  interactive: boolean;
  /** The same at any moment. */
  isInteractive: () => boolean;
  /** Whether the page still belongs to the running attempt. */
  isCurrent: () => boolean;
  onFailure: () => void;
  onAction: (action: StockPageAction, reply: ReplyToPage, isDocumentCurrent: () => boolean) => void;
  onSessionReady: (userCode: string) => boolean;
  onGetSsoToken: (isDocumentCurrent: () => boolean) => Promise<PelvastraLaunchTicket>;
  onSsoFailure: () => void;
}

/** The stock page in a web view that shares its storage; test builds only. */
export function PelvastraWebView(_props: PelvastraWebViewProps) {
  return null;
}
