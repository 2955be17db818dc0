/*
 * Gives the parts of the security centre their common ground: the view in the store, the marks of
 * what runs, and the checks that decide whether work may go on. A scope remembers the epoch,
 * identity, session and signing scope it was made with, and its `requireCurrent` throws once one
 * of them is out of date. `endRunning` brings that about by raising the epoch, but leaves `runs`
 * to its callers.
 */
import type { StoreApi } from 'zustand/vanilla';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';
import type { AccountSecurityApi, SecurityScope } from '../records/accountSecurityApi';
import type * as securityActionIntents from '../records/securityActionIntents';
import type {
  signSecurityAction,
  signSecurityRecoveryReview,
} from '../signing/signSecurityRequest';
import type { SocialWallet } from '../signing/socialWallet';
import type { AccountSecurityController, AccountSecurityView } from './accountSecurityController';
import { explainSecurityFailure } from './securityFailure';
import { requireSecurityIdentity, type SecuritySurroundings } from './securitySurroundings';

export type AccountSecurityStore = StoreApi<AccountSecurityController>;

export interface SecurityPorts {
  /** As they are at this moment. */
  surroundings(): SecuritySurroundings;
  refreshCapabilities(): Promise<void>;
  signing: Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate' | 'cancel'>;
  signAction: typeof signSecurityAction;
  signReview: typeof signSecurityRecoveryReview;
  socialWallet: SocialWallet;
  api(scope: SecurityScope): AccountSecurityApi;
  intents: Omit<typeof securityActionIntents, 'securityActionChannel'>;
  /** Signs this installation in anew. */
  reverify(): Promise<unknown>;
}

export interface SecurityCore {
  ports: SecurityPorts;
  runs: SecurityRuns;
  view(): AccountSecurityView;
  show(changes: Partial<AccountSecurityView>): void;
  fail(error: unknown): void;
  /** Whatever runs for the account as it was comes to nothing. */
  endRunning(changes?: Partial<AccountSecurityView>): void;
  scopeForCurrent(): SecurityScope;
  requireAction(permission: string): void;
  /** Under whom actions are stored until their outcome is known. */
  intentOwner(scope: SecurityScope): string;
}

/** One operation at a time holds the controller; one that has lost it stays silent. */
export interface SecurityRuns {
  /**
   * Null while the controller is free. A freeze puts its own symbol in place of another
   * operation's.
   */
  holder: symbol | null;
  /**
   * Set while a freeze runs, so that a second one is ignored.
   */
  freeze: symbol | null;
  /** Can't be taken back: news of the account, which may tell of this very action, don't end it. */
  committed: symbol | null;
}

export function createSecurityCore(
  store: AccountSecurityStore,
  ports: SecurityPorts,
  isFollowed: (surroundings: SecuritySurroundings) => boolean,
): SecurityCore {
  const view = () => store.getState();
  const show = (changes: Partial<AccountSecurityView>) => store.setState(changes);

  return {
    ports,
    runs: { holder: null, freeze: null, committed: null },
    view,
    show,
    fail: (error) => show({ error: explainSecurityFailure(error) }),
    endRunning: (changes) => {
      // The epoch comes last, so `changes` can't override it. From 4 it goes to 5, and each scope
      // made at 4 throws at its next check.
      show({ ...changes, epoch: view().epoch + 1 });
      ports.signing.cancel();
    },
    scopeForCurrent: () => {
      const surroundings = ports.surroundings();
      requireSecurityIdentity(surroundings);
      const { identity, session } = surroundings;
      const { epoch } = view();
      const signingScope = ports.signing.scopeForCurrent();
      const requireCurrent = () => {
        const now = ports.surroundings();
        requireSecurityIdentity(now);
        signingScope.requireCurrent();
        // Identity and session are compared as objects, not by their ids: a session replaced by an
        // equal one ends the scope too.
        const isCurrent =
          view().epoch === epoch && now.identity === identity && now.session === session;
        if (!isCurrent) throw new Error('ACCOUNT_SECURITY_SCOPE_CHANGED');
      };
      // The order matters: this check has to replace the one of the signing scope, which it calls
      // itself.
      return { ...signingScope, requireCurrent };
    },
    requireAction: (permission) => {
      const surroundings = ports.surroundings();
      requireSecurityIdentity(surroundings);
      const { overview } = view();
      // Between a change of the surroundings and the next `follow` the store still holds the
      // former account's overview, whose permissions must not count. They are then unknown, as
      // without an overview, and the reason is the general one; a known refusal gives its own
      // first reason.
      const known = isFollowed(surroundings) ? overview?.permissions[permission] : undefined;
      if (!known?.allowed) throw new Error(known?.reasons[0] ?? 'ACCOUNT_SECURITY_NOT_READY');
    },
    intentOwner: ({ baseUrl, userId, accountId }) =>
      JSON.stringify([baseUrl, userId, accountId, ports.surroundings().session.deviceId]),
  };
}
