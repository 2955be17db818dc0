/*
 * Fetches the newest ledger's record from Horizon, and throws when the page holds none or has
 * another shape.
 */
import type { Network } from '@/config/network';
import { horizonObject, readHorizon } from './horizon';

export async function readLatestLedger(network: Network): Promise<Record<string, unknown>> {
  const page = horizonObject(await readHorizon(network, '/ledgers?order=desc&limit=1'));
  const { records } = horizonObject(page._embedded);
  return horizonObject(Array.isArray(records) ? records[0] : undefined);
}
