import { TxStatus } from '@/config/network';
import type { TxRecord } from '@/payments/sent/txRecord';

/** Nobody knows yet how it ended; a follower may have lost patience. */
export function isOpenTx({ status }: Pick<TxRecord, 'status'>): boolean {
  return status === TxStatus.PENDING || status === TxStatus.TIMEOUT;
}
