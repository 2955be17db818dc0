/*
 * Computes the amount for sending the maximum, as text cut to the decimals that the send form
 * accepts. A token needs just its balance, while the network's coin also needs a known fee,
 * because the fee is paid from the same balance.
 */
import BigNumber from 'bignumber.js';
import type { TokenBalance } from '@/wallet/balances/tokenBalance';
import type { TokenRow } from '@/wallet/db/schema';
import type { NetworkFeeSelection } from '@/wallet/transferFee';
import { isNativeTransferToken } from './isNativeTransferToken';
import { clampUiAmountDecimals, getSendAmountDecimals } from './sendAmount';

interface MaxSendAmountInput {
  balance: TokenBalance | undefined;
  transferToken: TokenRow | null;
  feeResult: NetworkFeeSelection | undefined;
  /** Base units of the network's coin that must stay in the account. */
  minimumReserve?: bigint;
  errorUnableFetchBalance: string;
  errorUnableFetchFee: string;
}

export type MaxSendAmount = { kind: 'value'; amount: string } | { kind: 'error'; message: string };

/** The most that can be sent: all of a token; of the network's coin what fee and reserve leave. */
export function resolveMaxSendAmount(input: MaxSendAmountInput): MaxSendAmount {
  const { balance, transferToken, minimumReserve = 0n } = input;
  if (!balance) return { kind: 'error', message: input.errorUnableFetchBalance };
  const maxDecimals = getSendAmountDecimals(transferToken);
  const toValue = (uiAmount: string): MaxSendAmount => ({
    kind: 'value',
    amount: clampUiAmountDecimals(uiAmount, maxDecimals),
  });
  // Taken from the display text, not from base units; an empty text becomes "0".
  if (!isNativeTransferToken(transferToken)) return toValue(balance.uiBalance || '0');

  const fee = input.feeResult?.cost;
  if (fee === undefined) return { kind: 'error', message: input.errorUnableFetchFee };
  // In base units: a balance of 10^18 less a fee of 42 * 10^12 and a reserve of 10^17 leaves
  // 0.899958 of the coin.
  const remaining = balance.balance - fee - minimumReserve;
  // A balance below fee and reserve gives "0", not an error or a negative amount.
  if (remaining <= 0n) return toValue('0');
  return toValue(new BigNumber(remaining.toString()).shiftedBy(-balance.decimals).toFixed());
}
