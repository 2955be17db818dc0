import { type Network, TxStatus } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { ChainTxConfirmation } from '@/wallet/chainRecords';
import { parseTronBlock } from './chainState';
import { type TronObject, tronObject, tronRequest, tronUint } from './request';

const CONFIRMATION_TIMEOUT_MS = 110_000;
const POLL_INTERVAL_MS = 5_000;
const RETURNED_FALSE = '0'.repeat(64);

/** Nothing while no irreversible block holds the transaction. */
export async function readTronConfirmation(
  network: Network,
  txHash: string,
): Promise<ChainTxConfirmation | undefined> {
  if (!/^[0-9a-f]{64}$/i.test(txHash)) throw new Error('TRON_HASH_INVALID');
  const info = await tronRequest(network, '/walletsolidity/gettransactioninfobyid', {
    value: txHash,
  });
  if (Object.keys(info).length === 0) return undefined;
  if (typeof info.id !== 'string' || info.id.toLowerCase() !== txHash.toLowerCase()) {
    throw new Error('TRON_RECEIPT_INVALID');
  }
  const blockNumber = tronUint(info.blockNumber);
  if (blockNumber === 0n) throw new Error('TRON_RECEIPT_INVALID');
  return {
    status: hasFailed(info) ? TxStatus.FAILED : TxStatus.SUCCESS,
    blockNumber,
    gasUsed: tronUint(info.fee ?? 0),
  };
}

/** The time of the newest irreversible block, in milliseconds. */
export async function readTronFinalTime(network: Network): Promise<number> {
  const reply = await tronRequest(network, '/walletsolidity/getblock', { detail: false });
  return parseTronBlock(reply).timestamp;
}

function hasFailed(info: TronObject): boolean {
  const { result: outcome } = tronObject(info.receipt ?? {});
  if (outcome !== undefined && typeof outcome !== 'string') throw new Error('TRON_RECEIPT_INVALID');
  return hasTokenRefused(info) || info.result === 'FAILED' || (outcome ?? 'SUCCESS') !== 'SUCCESS';
}

/**
 * A token may refuse a transfer by returning false from a call that the chain calls a success. USDT
 * returns false, too, when the money has moved; then its contract has logged the transfer.
 */
function hasTokenRefused({ contractResult, log }: TronObject): boolean {
  const hasLogged = Array.isArray(log) && log.length > 0;
  return !hasLogged && Array.isArray(contractResult) && contractResult[0] === RETURNED_FALSE;
}

/** Nothing at the deadline: the transaction stays pending. */
export async function confirmTronTxInfo(
  network: Network,
  txHash: string,
  timeout = CONFIRMATION_TIMEOUT_MS,
): Promise<ChainTxConfirmation | undefined> {
  const deadline = clock.monotonicNow() + timeout;
  do {
    const confirmation = await readTronConfirmation(network, txHash).catch(() => undefined);
    if (confirmation) return confirmation;
    const wait = Math.min(POLL_INTERVAL_MS, deadline - clock.monotonicNow());
    if (wait > 0) await delay(wait);
  } while (clock.monotonicNow() < deadline);
  return undefined;
}
