import type { WalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { createSignal } from '@/platform/signal/createSignal';

/** Who messages; a change always makes a new record, so work in progress compares records. */
export interface ImRequestIdentity {
  /** null while nobody can message; undefined until that is known, and for users without a social uid. */
  readonly uid?: string | null;
  /** The wallet session under which the user was recognised. */
  readonly owner?: WalletCoreSessionScope;
}

/** Lets a caller's screen or operation drop what comes too late for it. */
export interface ImRequestScope {
  /** Throws when the caller is no longer interested. */
  requireCurrent(): void;
  readonly signal?: AbortSignal;
}

interface CapturedImRequestIdentity extends ImRequestScope {
  readonly uid?: string | null;
}

const MESSAGING = /^\/?wallet-app\/v[12]\/im(\/|$)/;
/** How users are recognised in the first place. */
const IDENTITY = /^\/?wallet-app\/v[12]\/im\/identity(\/|$)/;

let identity: ImRequestIdentity = {};
const changes = createSignal();

/** For the messaging provider only. */
export function setImRequestIdentity(
  uid: string | null | undefined,
  owner: WalletCoreSessionScope,
): void {
  if (uid === identity.uid && owner === identity.owner) return;
  identity = { uid, owner };
  changes.emit();
}

export function getImRequestIdentitySnapshot(): ImRequestIdentity {
  return identity;
}

export const subscribeImRequestIdentity = changes.subscribe;

/** Pins work on a path to the user of this moment. */
export function captureImRequestIdentity(path: string): CapturedImRequestIdentity {
  if (!MESSAGING.test(path) || IDENTITY.test(path)) return { requireCurrent: () => undefined };
  const captured = identity;
  return {
    uid: captured.uid,
    requireCurrent: () => {
      if (captured.uid === null || captured !== identity)
        throw new Error('NATIVE_IM_IDENTITY_STALE');
    },
  };
}
