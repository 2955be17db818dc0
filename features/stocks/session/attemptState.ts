import type { EmailRequiredLaunch, PelvastraLaunchTicket } from '../launch/types';
import type { OpenSheet } from './sheetPlace';
import type { AskingPage, EmbeddedSandbox, PageQuestion, ProfileSandbox } from './types';

export type StockFailure =
  | 'walletRequired'
  | 'accountRequired'
  | 'phoneSignedOut'
  | 'partnerUnavailable'
  | 'testUnavailable'
  | 'unavailable'
  | 'loadFailed'
  | 'sessionEnded';

/** The page that is shown inside the app, with what its view reports. */
export interface StockPage extends AskingPage {
  /** Null is the standard web view. */
  sandbox: ProfileSandbox | EmbeddedSandbox | null;
  /** Covers the page until it has drawn. */
  presentationScript?: string;
  /** The bridge. */
  script: string;
  /** Its view keeps it while another app is in front. */
  outlivesBackground: boolean;
  /** Shown to the user, who may act on it. */
  isInteractive: () => boolean;
  ask: (question: PageQuestion) => void;
  getOpenSheet: () => OpenSheet | null;
  /** The page has signed in; false refuses it. */
  confirmSession: (userCode: string) => boolean;
  /** A new ticket for the page that is open. */
  getSsoToken: (isDocumentCurrent: () => boolean) => Promise<PelvastraLaunchTicket>;
  onFirstPaint: () => void;
  onFailure: (code?: string) => void;
  /** The service has newer pages: they open when the user comes back to the mode. */
  onOutdated: () => void;
}

export type StockAttemptState =
  /** Nothing runs until the user looks at the mode. */
  | { phase: 'paused' }
  /** Meanwhile the files of the test pages may load, of this revision. */
  | { phase: 'loading'; staticRevision?: string }
  | { phase: 'email'; value: EmailRequiredLaunch }
  | { phase: 'ready'; page: StockPage; isAwaitingPaint: boolean }
  /** The page has a screen of its own. */
  | { phase: 'process' }
  | { phase: 'browserUnavailable' }
  | { phase: 'failed'; reason: StockFailure; isBrowserFailure: boolean };
