import type { ComponentType } from 'react';
import type { Network } from '@/config/network';
import type { StockWebViewProps } from '@/platform/stock-web-view/types';
import type { DepositBridgeHint } from '../deposit/depositHint';
import type { ReadyLaunch } from '../launch/types';
import type { StockWithdrawalHint } from '../withdrawal/withdrawalHint';

// What the page may ask for

/** Which native help the page of one launch gets. */
export interface StockCapabilities {
  authorization: boolean;
  tradePasswordReset: boolean;
  deposit: boolean;
  withdrawal: boolean;
  profileWithdrawalUI: boolean;
  sessionRenewal: boolean;
  sessionRecovery: boolean;
  close: boolean;
}

/** One request of the page for a native sheet. */
export type StockPageAction =
  | { method: 'authorizeOperation'; requestId: string }
  | { method: 'verifyTradePasswordReset'; challengeId: string }
  | { method: 'openDeposit'; hint: DepositBridgeHint }
  | { method: 'openWithdraw'; hint: StockWithdrawalHint };

export type AuthorizationResult = 'authorized' | 'cancelled' | 'failed' | 'expired' | 'unavailable';

export type StockActionStatus =
  | AuthorizationResult
  | 'busy'
  | 'deposit_accepted'
  | 'deposit_closed'
  | 'withdraw_accepted'
  | 'withdraw_closed';

export type ReplyToPage = (status: StockActionStatus) => void;

export interface PageQuestion {
  action: StockPageAction;
  /** Takes exactly one answer. */
  reply: ReplyToPage;
  /** The document that asked is still the page's. */
  isDocumentCurrent: () => boolean;
}

/** The page that asks, as the attempt holds it. */
export interface AskingPage {
  value: ReadyLaunch;
  capabilities: StockCapabilities;
  /** It runs on a screen of its own, or in the module's other process. */
  mode?: 'activity' | 'embedded';
  /** It is still the attempt's page, for the same user, and its wallet is selected. */
  isHeld: () => boolean;
  /** Confirmed, where pages confirm their sign-in, and not being renewed. */
  isSignedIn: () => boolean;
}

// The open request, which its sheet drives

interface OpenRequest {
  /** Throws once the request no longer holds. */
  requireCurrent: () => void;
}

/** What the wallet's owner must sign for. */
export type StockOperation =
  | { method: 'authorizeOperation'; requestId: string }
  | { method: 'verifyTradePasswordReset'; challengeId: string; externalUid: string };

export type PelvastraAuthorizationRequest = OpenRequest &
  StockOperation & {
    /** Grows with each request of the page. */
    key: number;
    /** Ends the request and answers the page; only the first call counts. */
    finish: (result: AuthorizationResult) => void;
  };

interface MoneyRequest extends OpenRequest {
  /** The sheet is on screen: accepts the page's request, which waits for that. False ends the sheet. */
  displayed: () => boolean;
  close: () => void;
}

export interface PelvastraDepositRequest extends MoneyRequest {
  hint: DepositBridgeHint;
  /** Selects the network in the whole app; scopes taken before are stale then. */
  switchNetwork: (network: Network) => void;
}

export interface PelvastraWithdrawalRequest extends MoneyRequest {
  hint: StockWithdrawalHint;
  /** Whom the page has signed in; the address in lower case. */
  wallet: { id: string; address: string; externalUid: string };
  selectedNetwork: Network;
}

// What the device's stock module offers

export interface StockDiagnostics {
  /** The Android API level. */
  sdk?: number;
  provider?: string;
  providerVersion?: string;
  failureStage?: string;
}

interface SandboxBase {
  /** Reads the module anew. */
  readDiagnostics: () => StockDiagnostics;
}

interface SandboxFeatures extends SandboxBase {
  supportsAuthorization: boolean;
  supportsDeposit: boolean;
  supportsTradePasswordReset: boolean;
  prewarmStaticAssets?: () => void;
  prewarmStockStaticAssets?: (origin: string, prewarm?: boolean) => void;
}

/** The page runs in a native view inside the stock screen. */
export interface ProfileSandbox extends SandboxFeatures {
  mode: 'profile';
  View: ComponentType<StockWebViewProps>;
  /** The view tells when the page has really drawn. */
  supportsFirstPaint: boolean;
  /** A page prepared in the background can be shown later. */
  supportsPreload: boolean;
  /** The page lives on while a system picker is in front. */
  supportsPickerRouteFocus: boolean;
  /** Where the page can go when this view fails. */
  processFallback?: EmbeddedSandbox | ProcessSandbox;
}

/** The same view with its page in another process. */
export interface EmbeddedSandbox extends SandboxFeatures {
  mode: 'embedded';
  View: ComponentType<StockWebViewProps>;
  supportsWithdrawal: boolean;
}

/** The page has a native screen of its own, in another process. */
export interface ProcessSandbox extends SandboxFeatures {
  mode: 'process';
  supportsWithdrawal: boolean;
  createSession: (
    id: string,
    onEnd: (result: 'closed' | 'failed') => void,
    onAction: (action: StockPageAction, reply: ReplyToPage, isOpen: () => boolean) => void,
  ) => StockProcessSession;
}

export interface StockProcessSession {
  start: (page: {
    url: string;
    appearanceScript: string;
    closeLabel: string;
    presentationScript?: string;
    authorizationScript?: string;
  }) => void;
  /** Closes the screen; nobody is told. */
  cancel: () => void;
}

export interface UnavailableSandbox extends SandboxBase {
  mode: 'unavailable';
  reason: 'missing-module' | 'missing-view' | 'no-isolation' | 'missing-process';
}

export type StockSandbox = ProfileSandbox | EmbeddedSandbox | ProcessSandbox | UnavailableSandbox;
/** Those in which a page can run. */
export type UsableSandbox = Exclude<StockSandbox, UnavailableSandbox>;
