import { devErrorBrief, devWarn } from '@/api/log/developmentLog';
import { upsertLocalSwapTx } from '@/payments/sent/swapTxRecords';
import { invalidateTxListCaches } from '@/payments/sent/txListInvalidation';
import type { TxRecord } from '@/payments/sent/txRecord';
import { toBaseUnits } from '@/wallet/baseUnits';
import type { SwapScope } from '../execution/swapScope';
import type { ActiveSwap, SwapPair } from './activeSwap';

/** By hash, in lower case: a swap can be mined before its row stands. */
const writes = new Map<string, Promise<void>>();

/** Notes a swap that has just been sent in the history, whatever becomes of the screen. */
export function writeSentSwapRow(scope: SwapScope, swap: ActiveSwap, nonce: number): void {
  const hash = swap.hash.toLowerCase();
  const writing = write(scope, swap, nonce)
    .catch((error: unknown) => devWarn('[swap.tx-db.upsert]', devErrorBrief(error)))
    .finally(() => writes.delete(hash));
  writes.set(hash, writing);
}

export async function awaitSentSwapRow(hash: string): Promise<void> {
  await writes.get(hash.toLowerCase());
}

async function write(scope: SwapScope, swap: ActiveSwap, nonce: number): Promise<void> {
  const { srcToken, dstToken, srcAmountUnits, quotedDstUnits, routerAddress } = swap.details;
  await upsertLocalSwapTx({
    wallet_id: scope.walletId,
    wallet_account_id: scope.accountId,
    tx_hash: swap.hash,
    network: scope.network,
    from_address: scope.address,
    to_address: routerAddress ?? null,
    sourceToken: { symbol: swap.from, ...srcToken },
    destinationToken: { symbol: swap.to, ...dstToken },
    sourceAmount: swap.srcAmount,
    destinationAmount: swap.dstAmount,
    sourceUnits: srcAmountUnits.toString(),
    destinationUnits: quotedDstUnits.toString(),
    nonce,
  });
  invalidateTxListCaches({ discardSnapshots: true });
}

/** The pair of a stored swap; null for a row that tells too little. */
export function extractSwapMetaFromDbRow({ ext, value, to_address }: TxRecord): SwapPair | null {
  const { sourceSymbol: from, destinationSymbol: to } = ext;
  const srcToken = toPairToken(ext.sourceTokenAddress, ext.sourceDecimals, ext.sourceIsNative);
  const dstToken = toPairToken(
    ext.destinationTokenAddress,
    ext.destinationDecimals,
    ext.destinationIsNative,
  );
  const isSwap = ext.type === 'swap' || ext.source === 'local_swap';
  if (!isSwap || !from || !to || !srcToken || !dstToken) return null;
  const paid = ext.sourceAmount ?? value;
  return {
    from,
    to,
    details: {
      srcToken,
      dstToken,
      srcAmountUnits: readUnits(ext.sourceUnits, paid, srcToken.decimals),
      quotedDstUnits: readUnits(ext.destinationUnits, ext.destinationAmount, dstToken.decimals),
      routerAddress: to_address ?? undefined,
    },
  };
}

function toPairToken(address?: string, decimals?: number, isNative?: boolean) {
  return address && decimals !== undefined && isNative !== undefined
    ? { address, decimals, isNative }
    : null;
}

function readUnits(units: string | undefined, text: string | undefined, decimals: number): bigint {
  if (units !== undefined && /^-?\d+$/.test(units)) return BigInt(units);
  try {
    return toBaseUnits(text ?? '', decimals);
  } catch {
    return 0n;
  }
}
