/*
 * Works out what became of a nonce from the receipts of its known hashes. It reads the nonce count
 * first, then the replacement and the original together, then further candidates one after
 * another. A single mined hash is the winner, and its record must fit the attempt before status,
 * shape and intent decide the outcome. Without a winner, the count tells a waiting nonce from a
 * used one.
 */
import type { Hex } from 'viem';
import { requireTransactionHash, uint } from './nodeRecords';
import { hasSelfCancelShape, type PendingEvmTransaction, parseSent } from './pendingTransaction';
import { type KnownTransaction, readKnownHashes } from './readKnownHashes';
import { type RecoveryNode, recoveryClient } from './recoveryClient';
import type { EvmRecoveryAttempt } from './recoveryRecord';
import type { EvmRecoveryScope } from './recoveryScope';
import { recoveryIntentFingerprint } from './recoveryTransaction';

/**
 * Applies to the candidates left after the replacement and the original are taken out.
 */
const MAX_CANDIDATES = 100;

export type EvmRecoveryOutcome =
  | 'pending'
  /** The nonce is used, but not clearly by one of the known transactions. */
  | 'replaced_unknown'
  /** The winner was mined and reverted. */
  | 'failed'
  | 'original_confirmed'
  | 'cancelled'
  | 'accelerated';

/**
 * Without a fingerprint, a mined acceleration can be confirmed just while the original's record
 * can still be read.
 */
type Attempt = Pick<EvmRecoveryAttempt, 'txHash' | 'originalTxHash' | 'nonce' | 'action'> &
  Partial<Pick<EvmRecoveryAttempt, 'candidateHashes' | 'intentFingerprint'>>;

/** Tells which transaction of an attempt's nonce was mined. */
export async function readRecoveryOutcome(
  scope: EvmRecoveryScope,
  attempt: Attempt,
): Promise<EvmRecoveryOutcome> {
  const txHash = requireTransactionHash(attempt.txHash);
  const originalTxHash = requireTransactionHash(attempt.originalTxHash);
  const node = await recoveryClient(scope);
  const { client, chainId, address } = node;
  // Read first: a block that comes between the reads must not look like a stranger's win.
  const latestNonce = await client.getTransactionCount({ address, blockTag: 'latest' });
  const read = readKnownHashes(scope, client, chainId);
  const [replacement, original] = await Promise.all([read(txHash), read(originalTxHash)]);

  const others = new Set(attempt.candidateHashes?.map(requireTransactionHash));
  // Both were read above. Left in, a mined one would be found twice and look like its own rival.
  others.delete(txHash);
  others.delete(originalTxHash);
  if (others.size > MAX_CANDIDATES) throw new Error('RECOVERY_HASH_INVALID');

  const winners: { hash: Hex; known: KnownTransaction }[] = [];
  if (original.receipt) winners.push({ hash: originalTxHash, known: original });
  if (replacement.receipt) winners.push({ hash: txHash, known: replacement });
  for (const hash of others) {
    // Two mined hashes already settle the answer, so further reads are spared.
    if (winners.length > 1) break;
    const known = await read(hash);
    if (known.receipt) winners.push({ hash, known });
  }
  const [winner, rival] = winners;
  if (rival) return 'replaced_unknown';
  // The count is the next free nonce. For nonce 5, a count of 6 means that it is used, and 5 that
  // it still waits.
  if (!winner) return latestNonce > attempt.nonce ? 'replaced_unknown' : 'pending';

  // Parsed before the status is read, so a failure is also reported only for a record that fits
  // the attempt.
  const mined = parseWinner(node, winner.known, winner.hash, attempt.nonce);
  if (uint(winner.known.receipt?.status) !== 1n) return 'failed';
  const isCancel = hasSelfCancelShape(mined, address);
  // Compares the objects of the separate reads. A winner from the other candidates is therefore
  // treated like the original.
  if (winner.known !== replacement) return isCancel ? 'cancelled' : 'original_confirmed';
  if (attempt.action === 'cancel') {
    if (!isCancel) throw winnerMismatch();
    return 'cancelled';
  }
  // The original's own record takes precedence, and the stored fingerprint serves when no node
  // knows it.
  const expected = original.transaction
    ? recoveryIntentFingerprint(parseSent(original.transaction, chainId, address))
    : attempt.intentFingerprint;
  if (recoveryIntentFingerprint(mined) !== expected) throw winnerMismatch();
  // An accelerated payment of nothing to oneself has the shape of a cancel and is reported as one.
  return isCancel ? 'cancelled' : 'accelerated';
}

function parseWinner(
  { chainId, address }: RecoveryNode,
  { transaction }: KnownTransaction,
  hash: Hex,
  nonce: number,
): PendingEvmTransaction {
  // parseSent also refuses a record of another chain or sender. parsePending would throw here, as
  // a winner has a block number.
  const winner = parseSent(transaction, chainId, address);
  if (winner.nonce !== nonce || winner.hash !== hash) throw winnerMismatch();
  return winner;
}

function winnerMismatch(): Error {
  return new Error('RECOVERY_WINNER_MISMATCH');
}
