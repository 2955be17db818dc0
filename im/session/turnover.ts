import type { WalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setImRequestIdentity } from '../requests/requestIdentity';
import type { ImAccountScope } from '../storage/snapshot/types';

interface Turnover {
  /** Who messages from now on; null for nobody, undefined for a user without a social uid. */
  readonly socialUid: string | null | undefined;
  readonly walletScope: WalletCoreSessionScope;
  /** Whose messages this phone keeps. */
  readonly accountScope: ImAccountScope | undefined;
  /** Empties the store. The new record makes the local cache read what is stored before it saves anything. */
  readonly startAccount: (cacheScope: ImAccountScope | undefined) => void;
  readonly bootstrap: (cacheScope: ImAccountScope | undefined) => void;
}

const privateCaches = new Set<() => void>();

/** For caches that hold what only one user may see. To be called while modules load. */
export function emptyAtTurnover(empty: () => void): void {
  privateCaches.add(empty);
}

/**
 * Hands messaging over to another account, or to the same one with another identity. In any other order the
 * bootstrap would be stale before it begins, and nothing would start it again.
 */
export function turnover(next: Turnover): void {
  setImRequestIdentity(next.socialUid, next.walletScope);
  for (const empty of privateCaches) empty();
  const cacheScope = next.accountScope && { ...next.accountScope };
  next.startAccount(cacheScope);
  next.bootstrap(cacheScope);
}
