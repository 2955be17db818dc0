import { Network, TxStatus } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { defaultMaxPollInterval, nextPollInterval } from '@/wallet/pollInterval';
import { horizonObject, readHorizon } from './horizon';

/** Keeps asking until the network has judged the transaction or the time is up. */
export async function confirmPiTxInfo(query: {
  txHash: string;
  network?: Network;
  timeout?: number;
  interval?: number;
}): Promise<ChainTxConfirmation> {
  const { txHash, network = Network.PI, timeout = 60_000, interval = 1_000 } = query;
  const deadline = clock.monotonicNow() + timeout;
  const maxWait = defaultMaxPollInterval(interval);
  let wait = interval;
  while (clock.monotonicNow() < deadline) {
    const confirmation = await readPiConfirmation(network, txHash).catch(() => undefined);
    if (confirmation) return confirmation;
    await delay(wait);
    wait = nextPollInterval(wait, maxWait);
  }
  return { status: TxStatus.TIMEOUT };
}

async function readPiConfirmation(network: Network, txHash: string): Promise<ChainTxConfirmation> {
  const path = `/transactions/${encodeURIComponent(txHash)}`;
  const { successful, ledger, fee_charged: fee } = horizonObject(await readHorizon(network, path));
  if (typeof successful !== 'boolean') throw new Error('PI_HORIZON_INVALID_RESPONSE');
  return {
    status: successful ? TxStatus.SUCCESS : TxStatus.FAILED,
    blockNumber: BigInt(String(ledger ?? 0)),
    gasUsed: BigInt(String(fee ?? 0)),
  };
}
