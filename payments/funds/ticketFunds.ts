import type { TicketFundsScope } from './ticketFundsScope';

export interface TicketFundsSession {
  accessToken: string;
  userId: number;
  /** The wallet address that signed in. */
  address: string;
  expiresAt: string;
}

export type TicketFundsStatus =
  /** No wallet or account is selected. */
  'empty' | 'unsupported' | 'loading' | 'unsigned' | 'ready' | 'noFundsAccount' | 'unavailable';

/** All that work for the funds account needs. */
export interface TicketFunds {
  /** Null before the login and once it has expired. */
  session: TicketFundsSession | null;
  /** Whose data is shown; stays while the session is renewed. */
  userId: number | null;
  baseUrl: string;
  /** Changes with the environment, the wallet and the account. */
  scopeKey: string;
  /** Taken before each piece of work, and asked after each wait. */
  scopeForCurrent: () => TicketFundsScope;
  /** Drops the session and restores it. */
  refresh: () => Promise<void>;
}

export interface TicketFundsController extends TicketFunds {
  status: TicketFundsStatus;
  /** The selected account's, in lower case; "" without one. */
  address: string;
  login: () => void;
  cancelLogin: () => void;
  verifying: boolean;
  credentialModalOpen: boolean;
  credentialKind: 'pin' | 'password';
  credentialError: 'invalid' | 'failed' | 'serviceUnavailable' | null;
  submitCredential: (credential: string) => void;
}
