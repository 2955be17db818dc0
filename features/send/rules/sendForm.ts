/*
 * Decides whether a transfer can be sent and, if not, which single message the user sees. The
 * checks run from the user's own entries to the balance, then the fee's status and last the cost,
 * and the first that fails sets the message. A native transfer takes amount, fee and reserve from
 * one balance; a token transfer is held against the token's balance, and its fee against the
 * network's coin. Nothing is kept between calls, so the caller hands over the whole state each
 * time.
 */
import BigNumber from 'bignumber.js';
import type { Network } from '@/config/network';
import { isTron } from '@/config/networkFamilies';
import type { TokenBalance } from '@/wallet/balances/tokenBalance';
import { toBaseUnits } from '@/wallet/baseUnits';
import type { TokenRow, WalletAccountRow, WalletTokenRow } from '@/wallet/db/schema';
import type { NetworkFeeSelection } from '@/wallet/transferFee';
import { parseTronAmount } from '@/wallet/tron/amount';
import { isNativeTransferToken } from './isNativeTransferToken';

export type FeeStatus =
  | 'ready'
  | 'loading-network-fee'
  | 'estimating-gas'
  | 'network-error'
  | 'unavailable'
  | 'reverted'
  | 'insufficient-funds'
  | 'extra-fee-error'
  | 'unsupported';

/** The text of each obstacle, in the user's language. */
export type SendFormMessages = Readonly<
  Record<
    | 'invalidAmount'
    | 'missingToken'
    | 'missingSender'
    | 'missingNetwork'
    | 'missingRecipient'
    | 'loadingNetworkFee'
    | 'estimatingGas'
    | 'networkFeeFailed'
    | 'gasEstimateFailed'
    | 'transferReverted'
    | 'extraFeeFailed'
    | 'unsupportedNetwork'
    | 'unableFetchBalance'
    | 'unableFetchFee'
    | 'insufficientNativeWithGas'
    | 'insufficientTokenForAmount'
    | 'insufficientGasBalance',
    string
  >
>;

interface SendFormInput {
  sendAmount: string;
  transferToken: TokenRow | null;
  fromAccount: WalletAccountRow | null;
  network: Network | null;
  toAddress: string;
  feeStatus: FeeStatus;
  feeResult: NetworkFeeSelection | undefined;
  balance: TokenBalance | undefined;
  /** What the sender holds of the network's coin. */
  nativeGasBalance: WalletTokenRow | undefined;
  /**
   * Supplies the decimals that turn the stored gas balance into base units; read only for token
   * transfers.
   */
  nativeGasToken: TokenRow | undefined;
  /** Base units of the network's coin that must stay in the account. */
  minimumReserve: bigint | undefined;
  messages: SendFormMessages;
}

export type SendFormValidation = { valid: true } | { valid: false; message: string };

type Obstacle = keyof SendFormMessages;

/** The first thing that stands in the way of the transfer. */
export function validateSendForm(input: SendFormInput): SendFormValidation {
  const obstacle = findObstacle(input);
  return obstacle ? { valid: false, message: input.messages[obstacle] } : { valid: true };
}

function findObstacle(input: SendFormInput): Obstacle | undefined {
  const { transferToken, network, balance, feeStatus } = input;
  const typed = new BigNumber(input.sendAmount.trim());
  // Text that isn't a number parses to NaN, which the finite check turns away together with an
  // empty field.
  if (!typed.isFinite() || typed.lte(0)) return 'invalidAmount';
  if (!transferToken) return 'missingToken';
  if (!input.fromAccount) return 'missingSender';
  if (!network) return 'missingNetwork';
  if (!input.toAddress.trim()) return 'missingRecipient';

  const amount = parseAmount(input.sendAmount.trim(), network, transferToken.decimals);
  // Both undefined and 0n are falsy, so an amount that comes to no base units is refused like one
  // that failed to parse.
  if (!amount) return 'invalidAmount';
  if (!balance) return 'unableFetchBalance';
  const isNative = isNativeTransferToken(transferToken);
  // A native amount isn't compared yet, because judgeNativeCost needs the fee to weigh it against
  // the same balance. Equality passes: 500 of 500 units can be sent.
  if (!isNative && amount > balance.balance) return 'insufficientTokenForAmount';
  return (
    judgeFeeStatus(feeStatus, isNative) ??
    (isNative ? judgeNativeCost(input, amount, balance.balance) : judgeGasCost(input))
  );
}

/** In base units, read as the send itself reads it; nothing for an amount that can't be sent. */
function parseAmount(amount: string, network: Network, decimals: number): bigint | undefined {
  try {
    return isTron(network) ? parseTronAmount(amount, decimals) : toBaseUnits(amount, decimals);
  } catch {
    return undefined;
  }
}

/**
 * A new FeeStatus needs a case of its own: without one the function ends in undefined, which the
 * caller reads as no obstacle.
 */
function judgeFeeStatus(status: FeeStatus, isNative: boolean): Obstacle | undefined {
  switch (status) {
    case 'ready':
      return undefined;
    case 'loading-network-fee':
      return 'loadingNetworkFee';
    case 'estimating-gas':
      return 'estimatingGas';
    case 'network-error':
      return 'networkFeeFailed';
    case 'unavailable':
      return 'gasEstimateFailed';
    case 'reverted':
      return 'transferReverted';
    case 'insufficient-funds':
      return isNative ? 'insufficientNativeWithGas' : 'insufficientGasBalance';
    case 'extra-fee-error':
      return 'extraFeeFailed';
    case 'unsupported':
      return 'unsupportedNetwork';
  }
}

function judgeNativeCost(
  { feeResult, minimumReserve = 0n }: SendFormInput,
  amount: bigint,
  balance: bigint,
): Obstacle | undefined {
  if (feeResult?.cost === undefined) return 'unableFetchFee';
  // With an amount of 700, a cost of 50 and a reserve of 200 the account needs 950: a balance of
  // 950 passes, 949 doesn't. A reserve left out counts as 0n.
  const needed = amount + feeResult.cost + minimumReserve;
  return needed > balance ? 'insufficientNativeWithGas' : undefined;
}

function judgeGasCost(input: SendFormInput): Obstacle | undefined {
  const { feeResult, nativeGasBalance, nativeGasToken } = input;
  if (!feeResult) return 'unableFetchFee';
  if (!nativeGasBalance) return 'unableFetchBalance';
  // A cost of 0n is a known cost, hence the comparison with undefined instead of a test for
  // falsiness.
  if (!nativeGasToken || feeResult.cost === undefined) return 'unableFetchFee';
  const owned = toBaseUnits(nativeGasBalance.ui_balance || '0', nativeGasToken.decimals);
  return feeResult.cost > owned ? 'insufficientGasBalance' : undefined;
}
