import type { WalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import type { EmailVerificationScope } from './emailScope';

/** Where the stock page opens. The address signs the user in: it is a secret, good for one load. */
export interface PelvastraLaunch {
  uri: string;
  origin: string;
}

/** The proved wallet address that requests to the stock service are made for. */
export interface PelvastraLaunchWallet {
  owner: WalletCoreSessionOwner;
  /** In lower case. */
  address: string;
  baseUrl: string;
  walletAddressId: string;
}

export interface ReadyLaunch {
  status: 'ready';
  launch: PelvastraLaunch;
  owner: WalletCoreSessionOwner;
  walletAddressId: string;
  /** In lower case. */
  walletAddress: string;
  /** The stock account. */
  externalUid?: string;
  pageRevision?: string;
  authorizationVersion?: 1;
  depositVersion?: 1;
  withdrawalVersion?: 1;
  /** The page may run in a web view that shares its storage with others; test builds only. */
  standardWebViewVersion?: 1;
}

export interface EmailRequiredLaunch {
  status: 'email_required';
  scope: EmailVerificationScope;
  owner: WalletCoreSessionOwner;
}

export type PelvastraLaunchResult =
  | ReadyLaunch
  | EmailRequiredLaunch
  | {
      status: 'account_required' | 'partner_unavailable' | 'test_unavailable';
      owner: WalletCoreSessionOwner;
    };

/** What a launch address signs in with. */
export interface PelvastraLaunchTicket {
  ssoToken: string;
  userCode: string;
}
