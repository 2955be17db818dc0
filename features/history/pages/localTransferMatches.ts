/*
 * Decides whether a local record belongs in a token's history by comparing the sides it names with
 * the filter. The coin matches by being native, tokens match by address, and a native side never
 * matches a token.
 */
import type { TokenTxListFilter } from '@/payments/sent/tokenTxListCache';
import type { TxRecord } from '@/payments/sent/txRecord';
import { sameTokenContractAddress } from '@/wallet/format/tokenAddress';

const NATIVE_LIKE: ReadonlySet<string> = new Set(['native', `0x${'e'.repeat(40)}`]);

/** Whether a record of this device belongs in a token's history; a swap does in that of either side. */
export function localTransferMatches({ ext }: TxRecord, filter?: TokenTxListFilter): boolean {
  if (!filter) return true;
  if (ext.type === 'swap' || ext.source === 'local_swap') {
    return (
      sideMatches(ext.sourceTokenAddress, ext.sourceIsNative, filter) ||
      sideMatches(ext.destinationTokenAddress, ext.destinationIsNative, filter)
    );
  }
  // A record that names no token address matches no filter and shows in the full history alone.
  const address = ext.token?.address;
  return address !== undefined && sideMatches(address, ext.token?.is_native === 1, filter);
}

function sideMatches(
  address: string | undefined,
  isNative: boolean | undefined,
  filter: TokenTxListFilter,
): boolean {
  const isNativeSide = isNative || isNativeLike(address);
  // A filter can mean the coin by its address, too, even when its isNative is false.
  if (filter.isNative || isNativeLike(filter.contractAddress)) return isNativeSide;
  return !isNativeSide && sameTokenContractAddress(address, filter.contractAddress);
}

function isNativeLike(address = ''): boolean {
  return NATIVE_LIKE.has(address.trim().toLowerCase());
}
