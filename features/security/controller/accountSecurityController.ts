import type { SecurityHistoryFilter, SecurityScope } from '../records/accountSecurityApi';
import type { SecurityActionInput, SecurityActionRequest } from '../records/securityAction';
import type { SecurityDevice, SecuritySession } from '../records/securityDevice';
import type { SecurityEvent } from '../records/securityEvent';
import type { SecurityOverview } from '../records/securityOverview';
import type { SecurityListPage } from '../records/securityPage';
import type {
  SecurityRecoveryReview,
  SecurityReviewRequest,
} from '../records/securityRecoveryReview';

/** A text of the table "accountSecurity". */
export type AccountSecurityError = `accountSecurity.${
  | 'error'
  | 'pendingAction'
  | 'sessionRevoked'
  | 'identityUnavailable'
  | 'unavailable'}`;

/** As the list shows it, the target's id being a text. */
export type SecurityReviewInput = Omit<SecurityReviewRequest, 'targetSocialAccountId'> & {
  targetSocialAccountId: string;
};

/** What is known of the account's security. Nothing is, until it was loaded for whoever is here now. */
export interface AccountSecurityView {
  overview: SecurityOverview | null;
  /** The first of those below. */
  pendingAction: SecurityActionRequest | null;
  /** Asked for, maybe sent, and not yet confirmed. */
  pendingActions: readonly SecurityActionRequest[];
  /** This installation was shut out: only `reverifyDevice` helps. */
  terminal: boolean;
  recoveryReviews: SecurityListPage<SecurityRecoveryReview>;
  devices: SecurityListPage<SecurityDevice>;
  sessions: SecurityListPage<SecuritySession>;
  loginHistory: SecurityListPage<SecurityEvent>;
  events: SecurityListPage<SecurityEvent>;
  /** The event that `loadEvent` has loaded. */
  detail: SecurityEvent | null;
  /** The overview is being loaded; says nothing of the lists. */
  loading: boolean;
  /** An action runs: none but "freeze" can start. */
  busy: boolean;
  error: AccountSecurityError | null;
  /** Another one means another account, or another state of it: questions to the user are out of date. */
  epoch: number;
  /**
   * Grows whenever the lists were emptied. A screen loads what it shows when it opens, and anew for
   * each of these, as soon as there is an overview.
   */
  listRound: number;
  scopeKey: string;
  /** The app is in front and unlocked. */
  visible: boolean;
}

/** None of them rejects, but for the last two: a failure becomes `error`. They keep their identity. */
export interface AccountSecurityOperations {
  refresh: () => Promise<void>;
  /** With a page's `nextCursor` its successor is added; without one the list starts anew. */
  loadDevices: (cursor?: string) => Promise<void>;
  loadSessions: (cursor?: string) => Promise<void>;
  loadLoginHistory: (filter?: SecurityHistoryFilter) => Promise<void>;
  loadEvents: (cursor?: string) => Promise<void>;
  loadRecoveryReviews: (cursor?: string) => Promise<void>;
  loadEvent: (id: number) => Promise<void>;
  /** Marks an event as read. */
  ackEvent: (id: number) => Promise<void>;
  performAction: (input: SecurityActionInput) => Promise<void>;
  /** The first pending action, when none is named. */
  retryPendingAction: (requestId?: string) => Promise<void>;
  reviewRecovery: (review: SecurityReviewInput) => Promise<void>;
  openWallet: () => Promise<void>;
  /** Signs this installation in again after it was shut out. */
  reverifyDevice: () => Promise<void>;
  /** Throws the first reason why the account may not do this now. */
  requireAction: (permission: string) => void;
  /** Throws while nobody can be asked for. */
  scopeForCurrent: () => SecurityScope;
}

export type AccountSecurityController = AccountSecurityView & AccountSecurityOperations;
