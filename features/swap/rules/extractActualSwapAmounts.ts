import { isAddress } from 'viem';
import { readTransferLog, sumWithdrawals } from '@/wallet/evm/tokenEvents';
import type { SwapReceiptLog } from '../execution/swapOutcome';
import type { SwapToken } from '../service/swapRecords';

type TradedToken = Pick<SwapToken, 'address' | 'isNative'>;

/** Amounts are in base units. */
export interface SwapAmountsInput {
  ownerAddress: string;
  srcToken: TradedToken;
  dstToken: TradedToken;
  quotedSrcUnits: bigint;
  quotedDstUnits: bigint;
  /** The coin that the transaction carried; 0 when unknown. */
  txValue: bigint;
  receipt: {
    gasUsed?: bigint;
    effectiveGasPrice?: bigint;
    logs: readonly SwapReceiptLog[];
  };
  /** The owner's coin before and after the swap's block. */
  nativeBalanceBefore: bigint | null;
  nativeBalanceAfter: bigint | null;
}

export interface ActualSwapAmounts {
  srcAmountUnits: bigint;
  dstAmountUnits: bigint;
  gasFeeUnits: bigint | null;
  /** The amounts were measured, not taken from the quote or the transaction. */
  srcFromLogs: boolean;
  dstFromLogs: boolean;
}

/** What a confirmed swap really paid and received, as far as its receipt tells. */
export function extractActualSwapAmounts(input: SwapAmountsInput): ActualSwapAmounts {
  const { gasUsed, effectiveGasPrice } = input.receipt;
  const gasFeeUnits =
    gasUsed === undefined || effectiveGasPrice === undefined ? null : gasUsed * effectiveGasPrice;
  const isOwnerKnown = isAddress(input.ownerAddress, { strict: false });
  const paid = isOwnerKnown ? measurePaid(input, gasFeeUnits) : null;
  const received = isOwnerKnown ? measureReceived(input, gasFeeUnits) : null;
  return {
    srcAmountUnits: paid ?? quotedPaid(input),
    dstAmountUnits: received ?? input.quotedDstUnits,
    gasFeeUnits,
    srcFromLogs: paid !== null,
    dstFromLogs: received !== null,
  };
}

function quotedPaid({ srcToken, txValue, quotedSrcUnits }: SwapAmountsInput): bigint {
  return srcToken.isNative && txValue > 0n ? txValue : quotedSrcUnits;
}

function measurePaid(input: SwapAmountsInput, gasFee: bigint | null): bigint | null {
  const { srcToken, ownerAddress, receipt } = input;
  if (!srcToken.isNative) {
    return sumNetErc20Transfer(receipt.logs, srcToken.address, ownerAddress, 'out');
  }
  const gained = measureCoinGain(input, gasFee);
  return gained === null ? null : positive(-gained);
}

function measureReceived(input: SwapAmountsInput, gasFee: bigint | null): bigint | null {
  const { srcToken, dstToken, ownerAddress, receipt, txValue } = input;
  if (!dstToken.isNative) {
    return sumNetErc20Transfer(receipt.logs, dstToken.address, ownerAddress, 'in');
  }
  const gained = measureCoinGain(input, gasFee);
  const received = gained === null ? null : gained - (srcToken.isNative ? 0n : txValue);
  return positive(received) ?? positive(sumWithdrawals(receipt.logs));
}

/** What the owner's balance of a token rose ("in") or fell ("out") by; null when it did not. */
function sumNetErc20Transfer(
  logs: readonly SwapReceiptLog[],
  token: string,
  ownerAddress: string,
  direction: 'in' | 'out',
): bigint | null {
  const owner = ownerAddress.toLowerCase();
  let gain = 0n;
  for (const log of logs) {
    const transfer = readTransferLog(log);
    if (transfer?.contract !== token.toLowerCase()) continue;
    if (transfer.from === owner) gain -= transfer.amount;
    if (transfer.to === owner) gain += transfer.amount;
  }
  return positive(direction === 'in' ? gain : -gain);
}

/** How much coin the swap brought, apart from the fee; below 0 when it cost some. */
function measureCoinGain(
  { nativeBalanceBefore: before, nativeBalanceAfter: after }: SwapAmountsInput,
  gasFee: bigint | null,
): bigint | null {
  return before === null || after === null || gasFee === null ? null : after - before + gasFee;
}

function positive(amount: bigint | null): bigint | null {
  return amount !== null && amount > 0n ? amount : null;
}
