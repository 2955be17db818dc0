import type { Network } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { quoteTronTransfer } from './quote';
import { BROADCAST_PATH, type TronObject, tronRequest, verifyTronNetwork } from './request';
import { type SignedTronTransaction, signTronTransfer } from './signTransfer';
import type { TronBlockRef, TronTransfer } from './transaction';

const MAX_BLOCK_AGE_MS = 45_000;
const MAX_BLOCK_LEAD_MS = 30_000;

/** Answers after which the node has certainly not passed the transaction on. */
const REFUSALS = new Set([
  'SIGERROR',
  'CONTRACT_VALIDATE_ERROR',
  'TAPOS_ERROR',
  'TRANSACTION_EXPIRATION_ERROR',
  'TOO_BIG_TRANSACTION_ERROR',
  'BANDWITH_ERROR',
]);

/** Begins elsewhere with each start, or the first payments of two starts could be the same. */
let sendCount = Math.floor(Math.random() * 1000);

/** Pays at most the cost that the user has approved, and gives the transaction's id. */
export async function sendTronTransfer(
  transfer: TronTransfer,
  privateKey: string,
  approvedCost: bigint,
): Promise<string> {
  await verifyTronNetwork(transfer.network);
  const quote = await quoteTronTransfer(transfer);
  if (quote.cost > approvedCost) throw new Error('TRON_FEE_CHANGED');
  if (!quote.hasFunds) throw new Error('TRON_INSUFFICIENT_TRX');
  assertFreshBlock(quote.block);
  const block = setApart(quote.block);
  const signed = await signTronTransfer(transfer, block, quote.feeLimit, privateKey);
  await broadcast(transfer.network, signed);
  return signed.txID;
}

/** Two equal payments on one block would be one transaction: a few milliseconds tell them apart. */
function setApart(block: TronBlockRef): TronBlockRef {
  sendCount = (sendCount + 1) % 1000;
  return { ...block, timestamp: block.timestamp + sendCount };
}

function assertFreshBlock(block: TronBlockRef): void {
  const age = clock.now() - block.timestamp;
  if (age > MAX_BLOCK_AGE_MS || age < -MAX_BLOCK_LEAD_MS) throw new Error('TRON_BLOCK_STALE');
}

/**
 * Fails only on a clear refusal. After anything else the payment may be on its way: telling the
 * user that it failed would invite a second one, so its confirmation decides.
 */
async function broadcast(network: Network, signed: SignedTronTransaction): Promise<void> {
  const reply = await tronRequest(network, BROADCAST_PATH, signed).catch((): TronObject => ({}));
  const { result, code } = reply;
  // Nodes leave out a `result` that is false.
  if (result !== true && typeof code === 'string' && REFUSALS.has(code)) {
    throw new Error(`TRON_BROADCAST_${code}`);
  }
}
