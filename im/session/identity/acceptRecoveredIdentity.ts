/*
 * Lets the device take on a social identity only after the service has named the same one for the
 * running wallet session. Cheap checks against the session and the held identity come first, then
 * `takeOver` runs the confirmation, which ends in `adopt`. Callers that ask for the same identity
 * meanwhile share that one run.
 */
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import { createImIdentityScope, getImIdentity, type ImIdentityScope } from '@/im/requests/identity';
import { type ConnectedImIdentity, invalidImIdentity } from '@/im/requests/identityRecord';
import { identityMismatch, staleIdentity } from './identityErrors';
import { narrowScope } from './narrowScope';
import type { ImWalletIdentity } from './resolution';

interface AcceptancePorts {
  /** Who the device is so far. */
  readonly readIdentity: () => ImWalletIdentity | null | undefined;
  /** Runs in place of what else is under way, until something newer begins. */
  readonly takeOver: (work: (isLatest: () => boolean) => Promise<void>) => Promise<void>;
  readonly adopt: (identity: ConnectedImIdentity, scope: ImIdentityScope) => void;
}

interface Acceptance {
  readonly session: WalletCoreSessionScope;
  readonly socialUid: string;
  readonly done: Promise<void>;
}

export type AcceptRecoveredIdentity = (scope: ImIdentityScope, socialUid: string) => Promise<void>;

/** Takes over an identity that was recovered or newly obtained, once the service confirms it. */
export function createRecoveredIdentityAcceptance(ports: AcceptancePorts): AcceptRecoveredIdentity {
  let pending: Acceptance | null = null;

  async function confirm(
    given: ImIdentityScope,
    socialUid: string,
    isLatest: () => boolean,
  ): Promise<void> {
    const scope = await createImIdentityScope();
    // The session may have changed while the scope was being created.
    if (scope.session !== given.session) throw staleIdentity();
    const found = await getImIdentity(narrowScope(given, isLatest));
    // Finding no identity at all fails here as well.
    if (found?.socialUid !== socialUid) throw identityMismatch();
    // Adopted with the newly created scope, not the caller's.
    ports.adopt(found, scope);
  }

  return async (given, socialUid) => {
    given.requireCurrent();
    const { session } = given;
    if (session !== getWalletCoreSessionScope()) throw staleIdentity();
    if (socialUid === '' || socialUid !== socialUid.trim()) throw invalidImIdentity();
    const held = ports.readIdentity();
    // A device without a `socialUid` so far accepts any; a different one is replaced only if
    // `recoveryAllowed` is set.
    const isAnother = held?.socialUid !== undefined && held.socialUid !== socialUid;
    if (isAnother && !held.recoveryAllowed) throw identityMismatch();

    // Joining callers also get the failure of the shared run. A run from an earlier session isn't
    // joined but replaced.
    if (pending?.session === session) {
      if (pending.socialUid !== socialUid) throw identityMismatch();
      await pending.done;
      given.requireCurrent();
      return;
    }
    const done = ports.takeOver((isLatest) => confirm(given, socialUid, isLatest));
    const acceptance = { session, socialUid, done };
    // Nothing is awaited between the check of `pending` and this line, so two callers can't both
    // start a run.
    pending = acceptance;
    try {
      await done;
    } finally {
      // A newer session may have put its own run here, which must stay. Clearing after a failure
      // too lets the next call try again.
      if (pending === acceptance) pending = null;
    }
  };
}
