import type { RefObject } from 'react';
import type { Network } from '@/config/network';
import type { WebViewHandle } from '@/platform/web-view/types';
import type { RequestConfirmation } from '../confirmation/confirmationRequest';
import type { MarudoCapability } from './authorizeMarudoBridgeRequest';
import type { PageScope } from './pageScope';

/** What the browser view does for a page. */
export interface PageHost {
  webviewRef: RefObject<WebViewHandle | null>;
  /** Clears stuck transactions; rejects when the wallet can't send. */
  ensureTransactionReady: () => Promise<void>;
  /** False when the user closed the sheet. */
  openWalletSession: () => Promise<boolean>;
  requestConfirmation: RequestConfirmation;
  requestNetworkSwitch: (network: Network) => Promise<{ address: string; network: Network }>;
  setInvalidRouteAlert: (path: string) => void;
}

export interface PageCall {
  params: Readonly<Record<string, unknown>>;
  /** Address of the page that asks, on the phone its origin alone. */
  sender: string;
  /** Page, wallet and network as they were when the page asked. */
  scope: PageScope;
  /** The same as they are now; null once the view is closed. */
  getScope: () => PageScope | null;
  host: PageHost;
  /** Gives the user's social uid, after a proof where one is needed; null where messaging doesn't run. */
  ensureSocialIdentity: (() => Promise<string>) | null;
}

export interface TrustedPageMethod {
  /** Only the mining service's own pages may call it, and of those the ones with this capability. */
  capability?: MarudoCapability;
  /** Without a result the page gets no answer. */
  run: (call: PageCall) => unknown;
}

export type TrustedPageMethods = Readonly<Record<string, TrustedPageMethod>>;
