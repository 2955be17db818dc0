import { clearGlobalTxListCache, invalidateGlobalTxListCache } from './globalTxListCache';
import { clearTokenTxListCache, invalidateTokenTxListCache } from './tokenTxListCache';
import { clearTxDetailIndex } from './txDetailIndex';

export interface TxListInvalidation {
  /** Lists then start empty instead of showing what they knew while they load. */
  discardSnapshots?: boolean;
}

type TxListInvalidationListener = (revision: number, options?: TxListInvalidation) => void;

let revision = 0;
const listeners = new Set<TxListInvalidationListener>();

/** A page that started to load under another revision is out of date. */
export function getTxListRevision(): number {
  return revision;
}

/** For whoever wrote or changed a transaction: every open history list loads anew. */
export function invalidateTxListCaches(options?: TxListInvalidation): void {
  if (options?.discardSnapshots) {
    clearTokenTxListCache();
    clearGlobalTxListCache();
  } else {
    invalidateTokenTxListCache();
    invalidateGlobalTxListCache();
  }
  clearTxDetailIndex();
  revision += 1;
  for (const listener of listeners) listener(revision, options);
}

/** Gives a function that ends the subscription. */
export function subscribeTxListInvalidation(listener: TxListInvalidationListener): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}
