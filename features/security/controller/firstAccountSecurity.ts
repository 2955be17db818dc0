/*
 * Gives the store's state before the centre has started and after it has ended, and the blank
 * values that a change of account falls back to. Until the real operations are put in, those that
 * load or act do nothing, and the two that check throw.
 */
import type {
  AccountSecurityController,
  AccountSecurityOperations,
  AccountSecurityView,
} from './accountSecurityController';

const EMPTY_PAGE = { items: [], nextCursor: '' } as const;

export const EMPTY_LISTS = {
  recoveryReviews: EMPTY_PAGE,
  devices: EMPTY_PAGE,
  sessions: EMPTY_PAGE,
  loginHistory: EMPTY_PAGE,
  events: EMPTY_PAGE,
  detail: null,
} satisfies Partial<AccountSecurityView>;

/**
 * Leaves out `error`, `terminal`, `visible`, `scopeKey` and the counters: whoever spreads it
 * decides on those.
 */
export const NOTHING_KNOWN = {
  ...EMPTY_LISTS,
  overview: null,
  pendingAction: null,
  pendingActions: [],
  loading: false,
  busy: false,
} satisfies Partial<AccountSecurityView>;

const nothing = async () => undefined;
/**
 * Returning quietly would pass for a permission, or leave the caller without a scope.
 */
const refuse = () => {
  throw new Error('ACCOUNT_SECURITY_IDENTITY_UNAVAILABLE');
};

const OPERATIONS_OF_NOBODY: AccountSecurityOperations = {
  refresh: nothing,
  loadDevices: nothing,
  loadSessions: nothing,
  loadLoginHistory: nothing,
  loadEvents: nothing,
  loadRecoveryReviews: nothing,
  loadEvent: nothing,
  ackEvent: nothing,
  performAction: nothing,
  retryPendingAction: nothing,
  reviewRecovery: nothing,
  openWallet: nothing,
  reverifyDevice: nothing,
  requireAction: refuse,
  scopeForCurrent: refuse,
};

/** What screens see until there is a wallet, and the centre is loaded. */
export const FIRST_ACCOUNT_SECURITY: AccountSecurityController = {
  ...NOTHING_KNOWN,
  ...OPERATIONS_OF_NOBODY,
  terminal: false,
  error: null,
  epoch: 0,
  listRound: 0,
  scopeKey: '',
  visible: false,
};
