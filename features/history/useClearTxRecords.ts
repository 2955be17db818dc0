import type { Network } from '@/config/network';

interface ClearTxRecords {
  /** Asks first. Null while nothing keeps records that could be cleared. */
  clear: ((accountId: string, network: Network | undefined) => void) | null;
  clearing: boolean;
}

/** The history keeps no records on the phone yet. */
export function useClearTxRecords(_options: { onCleared?: () => void } = {}): ClearTxRecords {
  return { clear: null, clearing: false };
}
