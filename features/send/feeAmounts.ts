/*
 * Computes the fee of a Solana transfer and turns raw bigint amounts into text. The formatters
 * share one helper, which shifts by the chain's decimals and fixes the number of digits. The
 * dollar estimate goes through floating point and is null when no usable figure comes out.
 */
import BigNumber from 'bignumber.js';

type Amount = bigint | null | undefined;

const GWEI_DECIMALS = 9;
const ETHER_DECIMALS = 18;
const SOL_DECIMALS = 9;
const MICRO_LAMPORTS = 1_000_000n;

/** The signature of a transfer, in lamports. */
export const SOLANA_BASE_FEE_LAMPORTS = 5000n;

/** The price is in micro-lamports per compute unit. */
export function calcSolanaTransferFeeLamports(computeUnits: bigint, price: bigint): bigint {
  if (computeUnits <= 0n || price <= 0n) return SOLANA_BASE_FEE_LAMPORTS;
  // Adding the divisor less one makes the bigint division round up: 200,000 units at 300 give
  // exactly 60 lamports, and 1 unit at 1 still costs a whole one.
  const priority = (computeUnits * price + MICRO_LAMPORTS - 1n) / MICRO_LAMPORTS;
  return SOLANA_BASE_FEE_LAMPORTS + priority;
}

export function formatEvmGasPrice(wei: Amount): string {
  return format(wei, GWEI_DECIMALS, 4, ' Gwei');
}

export function formatSolanaGasPrice(price: Amount): string {
  return format(price, SOL_DECIMALS, 6, ' SOL');
}

export function formatEvmGasCost(wei: Amount): string {
  return format(wei, ETHER_DECIMALS, 6);
}

export function formatSolanaGasCost(lamports: Amount): string {
  return format(lamports, SOL_DECIMALS, 6);
}

/** For display only: a floating-point estimate. */
export function resolveNetworkFeeUsdApprox(fee: {
  feeCost: bigint | undefined;
  nativeGasTokenPriceInUsd: string | null | undefined;
  nativeGasTokenDecimals?: number;
}): string | null {
  const { feeCost, nativeGasTokenPriceInUsd, nativeGasTokenDecimals = 18 } = fee;
  const price = Number(nativeGasTokenPriceInUsd);
  // Number(null) is 0 and Number(undefined) is NaN, so a missing price ends here, as a zero fee
  // does.
  if (!feeCost || !Number.isFinite(price) || price <= 0) return null;
  const usd =
    new BigNumber(feeCost.toString()).shiftedBy(-nativeGasTokenDecimals).toNumber() * price;
  if (!Number.isFinite(usd) || usd <= 0) return null;
  // Smaller sums get more digits: 0.00005 shows as 0.000050, and 0.005 as 0.0050.
  if (usd < 0.0001) return `≈ $${usd.toFixed(6)}`;
  if (usd < 0.01) return `≈ $${usd.toFixed(4)}`;
  return `≈ $${new BigNumber(usd).toFormat(2)}`;
}

function format(amount: Amount, decimals: number, shownDecimals: number, unit = ''): string {
  // Zero is a real amount and keeps its digits; only a missing one becomes a dash.
  if (amount === null || amount === undefined) return '-';
  const value = new BigNumber(amount.toString()).shiftedBy(-decimals);
  return value.toFixed(shownDecimals, BigNumber.ROUND_HALF_UP) + unit;
}
