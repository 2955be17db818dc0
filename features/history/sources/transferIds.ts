/*
 * Builds list ids that keep the transfers of one transaction apart: '0xAB' with 'log:4:0xc1' gives
 * '0xab:log:4:0xc1'. Without a hash or a non-blank `transferId`, the hash is returned unchanged.
 */
import { isRecord } from '@/api/isRecord';

/** What tells the transfers of one transaction apart. */
export function getTransferIdFromTxExt(ext: unknown): string | null {
  const transferId = isRecord(ext) ? ext.transferId : undefined;
  return (typeof transferId === 'string' && transferId.trim()) || null;
}

export function buildTransferListItemId(hash: string, ext: unknown): string {
  const transferId = getTransferIdFromTxExt(ext);
  return hash && transferId ? `${hash.toLowerCase()}:${transferId}` : hash;
}

export function isCompositeTransferListItemId(id: string): boolean {
  return /^0x[0-9a-f]+:/i.test(id);
}
