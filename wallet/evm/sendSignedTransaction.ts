import {
  BaseError,
  type Hex,
  keccak256,
  parseTransaction,
  RpcRequestError,
  recoverTransactionAddress,
  type TransactionSerialized,
} from 'viem';
import type { EvmClient } from './client';
import { isTransactionKnown } from './isTransactionKnown';
import { noteSentTransaction, noteTakenTransaction } from './sentTransactions';
import { type EvmSendTurn, requireEvmSendTurn } from './withEvmSendLock';

/** After "unknown" the transaction may be on its way: only its confirmation tells. */
export type BroadcastOutcome = 'sent' | 'unknown';

/**
 * Fails only when the node refuses the transaction. A payment reported as failed invites a second
 * one, so a lost or odd answer is no failure.
 */
export async function sendSignedTransaction(
  client: EvmClient,
  signed: Hex,
  turn: EvmSendTurn,
): Promise<BroadcastOutcome> {
  const { chainId = 0, nonce = 0 } = parseTransaction(signed);
  const serializedTransaction = signed as TransactionSerialized;
  const address = await recoverTransactionAddress({ serializedTransaction });
  const sender = { chainId, address };
  requireEvmSendTurn(turn, sender);
  const hash = keccak256(signed);
  const takeBack = noteSentTransaction(sender, { hash, nonce });
  const confirmSent = () => {
    noteTakenTransaction(sender, hash);
    return 'sent' as const;
  };
  try {
    const answer = await client.sendRawTransaction({ serializedTransaction: signed });
    return answer.toLowerCase() === hash ? confirmSent() : 'unknown';
  } catch (error) {
    const refusal = findRefusal(error);
    if (!refusal) return 'unknown';
    if (/already known|known transaction/i.test(refusal.details)) return confirmSent();
    const isKnown = await isTransactionKnown(client, hash).catch(() => undefined);
    if (isKnown) return confirmSent();
    // Phones repeat a request whose connection breaks: this very payment may have used the nonce.
    if (isKnown === undefined && /nonce/i.test(refusal.details)) return 'unknown';
    takeBack();
    throw error;
  }
}

/** What the node answered, when it did answer. */
function findRefusal(error: unknown): RpcRequestError | undefined {
  const answer = error instanceof BaseError && error.walk((e) => e instanceof RpcRequestError);
  return answer instanceof RpcRequestError ? answer : undefined;
}
