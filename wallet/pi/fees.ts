/*
 * Estimates what a Pi payment costs and what the sender's account has to keep, and formats stroops
 * for display. The two estimates read Horizon but never reject because of it: a failed request or
 * an unusable number leads to a fixed fallback.
 */
import BigNumber from 'bignumber.js';
import { Network } from '@/config/network';
import { loadPiAccount } from './account';
import { PI_DECIMALS } from './amount';
import { horizonObject, readHorizon } from './horizon';
import { readLatestLedger } from './latestLedger';

const FALLBACK_BASE_FEE = 100_000n;
const FALLBACK_BASE_RESERVE = 5_000_000n;
/**
 * Twice the fallback base reserve: what an account without subentries keeps.
 */
const FALLBACK_MINIMUM_RESERVE = 10_000_000n;

/** The fee of one payment, in stroops; an estimate is better than a payment that can't start. */
export async function estimatePiTransferFee(network: Network = Network.PI): Promise<bigint> {
  try {
    const stats = horizonObject(await readHorizon(network, '/fee_stats'));
    return positiveStroops(stats.last_ledger_base_fee) ?? FALLBACK_BASE_FEE;
  } catch {
    return FALLBACK_BASE_FEE;
  }
}

/** What an account must keep, in stroops. */
export async function estimatePiMinimumReserveStroops(query: {
  address: string;
  network?: Network;
}): Promise<bigint> {
  const { address, network = Network.PI } = query;
  try {
    const [account, baseReserve] = await Promise.all([
      loadPiAccount(network, address),
      readBaseReserve(network),
    ]);
    // An unopened account is reckoned with no subentries.
    return calcPiMinimumReserveStroops(baseReserve, account?.subentryCount ?? 0);
  } catch {
    // `readBaseReserve` handles its own failures, so it is a failed account read that leads here.
    return FALLBACK_MINIMUM_RESERVE;
  }
}

export function calcPiMinimumReserveStroops(baseReserve: bigint, subentryCount: number): bigint {
  // Two base reserves for the account and one for each subentry: 3 subentries at 5,000,000 make
  // 25,000,000 stroops, or 2.5 Pi.
  return (2n + BigInt(subentryCount)) * baseReserve;
}

export function formatPiFeeCost(stroops: bigint | null | undefined): string {
  if (stroops === null || stroops === undefined) return '-';
  // Keeps all seven places: 100000n becomes '0.0100000'.
  return new BigNumber(stroops.toString()).shiftedBy(-PI_DECIMALS).toFixed(PI_DECIMALS);
}

async function readBaseReserve(network: Network): Promise<bigint> {
  try {
    const { base_reserve_in_stroops: reserve } = await readLatestLedger(network);
    return positiveStroops(reserve) ?? FALLBACK_BASE_RESERVE;
  } catch {
    return FALLBACK_BASE_RESERVE;
  }
}

/**
 * Takes whole numbers given as number or as text. Zero, fractions and missing values give
 * undefined, so that the caller's fallback applies.
 */
function positiveStroops(value: unknown): bigint | undefined {
  const text = String(value);
  return /^\d+$/.test(text) && BigInt(text) > 0n ? BigInt(text) : undefined;
}
