/*
 * Finds out what became of a Pi transaction and how far the ledger has advanced. `confirmPiTxInfo`
 * repeats `readPiConfirmation` with waits set by `nextPollInterval` until it gets a result or the
 * time runs out. A single read tells "not in a ledger yet" from a failed request, but the polling
 * loop treats both as a reason to ask again.
 */
import { Network, TxStatus } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { defaultMaxPollInterval, nextPollInterval } from '@/wallet/pollInterval';
import { horizonObject, PiHorizonError, readHorizon } from './horizon';
import { readLatestLedger } from './latestLedger';

/** Keeps asking until the network has judged the transaction or the time is up. */
export async function confirmPiTxInfo(query: {
  txHash: string;
  network?: Network;
  timeout?: number;
  interval?: number;
}): Promise<ChainTxConfirmation> {
  const { txHash, network = Network.PI, timeout = 60_000, interval = 1_000 } = query;
  // A monotonic clock keeps the deadline in place when the device's time is changed.
  const deadline = clock.monotonicNow() + timeout;
  const maxWait = defaultMaxPollInterval(interval);
  let wait = interval;
  // The time is checked only before a read, so the last wait or read can run past the deadline,
  // and a timeout of 0 reads nothing.
  while (clock.monotonicNow() < deadline) {
    const confirmation = await readPiConfirmation(network, txHash).catch(() => undefined);
    if (confirmation) return confirmation;
    await delay(wait);
    wait = nextPollInterval(wait, maxWait);
  }
  // Says only that no verdict was seen in time; the transaction may still go through.
  return { status: TxStatus.TIMEOUT };
}

/** Nothing while no ledger holds the transaction. */
export async function readPiConfirmation(
  network: Network,
  txHash: string,
): Promise<ChainTxConfirmation | undefined> {
  const path = `/transactions/${encodeURIComponent(txHash)}`;
  const reply = await readHorizon(network, path).catch((error) => {
    if (error instanceof PiHorizonError && error.status === 404) return undefined;
    throw error;
  });
  if (reply === undefined) return undefined;
  const { successful, ledger, fee_charged: fee } = horizonObject(reply);
  // A ledger also holds transactions that failed, so being found is not enough: without a clear
  // verdict the reply is refused.
  if (typeof successful !== 'boolean') throw new Error('PI_HORIZON_INVALID_RESPONSE');
  return {
    status: successful ? TxStatus.SUCCESS : TxStatus.FAILED,
    blockNumber: BigInt(String(ledger ?? 0)),
    gasUsed: BigInt(String(fee ?? 0)),
  };
}

/** When the newest ledger was closed, in milliseconds; every ledger is final. */
export async function readPiFinalTime(network: Network): Promise<number> {
  const { closed_at: closedAt } = await readLatestLedger(network);
  // A missing or unreadable date becomes NaN and is refused below.
  const time = typeof closedAt === 'string' ? Date.parse(closedAt) : Number.NaN;
  if (Number.isNaN(time)) throw new Error('PI_HORIZON_INVALID_RESPONSE');
  return time;
}
