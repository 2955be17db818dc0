export interface TicketFundsSession {
  accessToken: string;
  userId: number;
  /** The wallet address that signed in. */
  address: string;
  expiresAt: string;
}

export interface TicketFundsController {
  status:
    | 'empty'
    | 'unsupported'
    | 'loading'
    | 'unsigned'
    | 'ready'
    | 'noFundsAccount'
    | 'unavailable';
  /** Null before the login and once it has expired. */
  session: TicketFundsSession | null;
  baseUrl: string;
  /** Changes with the environment, the wallet and the account. */
  scopeKey: string;
  /** Drops the session and restores it. */
  refresh: () => Promise<void>;
  /** `requireCurrent` throws "TICKET_FUNDS_SCOPE_CHANGED" after a change of scope. */
  scopeForCurrent: () => { requireCurrent: () => void };
}

/** The funds login is not there yet, so no wallet has a Ticket account. */
const NO_ACCOUNT: TicketFundsController = {
  status: 'noFundsAccount',
  session: null,
  baseUrl: '',
  scopeKey: '',
  refresh: async () => {},
  scopeForCurrent: () => ({ requireCurrent: () => {} }),
};

export function useTicketFundsSession(): TicketFundsController {
  return NO_ACCOUNT;
}
