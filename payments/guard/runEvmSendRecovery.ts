/*
 * Works in passes, each of which starts from a fresh discovery. A pass first settles the
 * replacements known from earlier, then checks that no nonce it saw stuck was used up in an
 * unknown way, and at last replaces the first pending transaction and waits for the result. The
 * sets live as long as the run and carry what is settled from pass to pass, because a node may
 * still report the old state. The asynchronous port calls go through bounded, so they share one
 * time limit and the caller's signal.
 */
import { clock } from '@/platform/clock/clock';
import { delay } from '@/platform/clock/delay';
import type { PendingEvmTransaction } from '@/wallet/stuck-payments/pendingTransaction';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { boundRun } from './boundRun';
import { firstPending } from './firstPending';
import { SendRecoveryError } from './SendRecoveryError';
import type { SendRecoveryDiscovery, SendRecoveryPorts } from './sendRecoveryPorts';

/** For the whole run, the user's decisions included. */
const LIMIT_MS = 120_000;
const PAUSE_MS = 5_000;

/**
 * Cancels one stuck transaction after the other, with the user's consent, until the address has none
 * left. Resolves only then: a new transaction behind a stuck one would wait with it.
 */
export async function runEvmSendRecovery(
  callerScope: EvmRecoveryScope,
  ports: SendRecoveryPorts,
  signal?: AbortSignal,
): Promise<void> {
  const { now = clock.monotonicNow, pause = delay } = ports;
  const run = boundRun({ scope: callerScope, limitMs: LIMIT_MS, now, signal });
  const { scope, bounded } = run;
  const settledAttempts = new Set<string>();
  const settledHashes = new Set<string>();
  const settledNonces = new Set<number>();
  // Keeps nonces from all passes: one that vanishes from a later discovery must still be accounted
  // for.
  const discoveredNonces = new Set<number>();
  // Filled only when a cancel is known to have won. A nonce that is merely settled may have
  // carried the payment.
  const cancelledNonces = new Set<number>();

  /** Of a nonce that is used up already, it no longer matters who won, as long as that is known. */
  async function waitForWinner(attempt: EvmRecoveryAttempt, lenient = false): Promise<void> {
    const { txHash, originalTxHash, candidateHashes, nonce, action, stage } = attempt;
    const isCancel = action === 'cancel';
    let outcome = await bounded(() => ports.outcome(scope, attempt));
    while (outcome === 'pending') {
      // Without a sign that it was sent, polling could go on until the time limit for a
      // transaction no node has.
      const wasSent = stage === 'submitted' || stage === 'unknown';
      if (!wasSent) throw new SendRecoveryError('RECOVERY_BROADCAST_UNKNOWN');
      ports.onWaiting?.(attempt);
      await bounded(() => pause(PAUSE_MS));
      outcome = await bounded(() => ports.outcome(scope, attempt));
    }
    // Comes before the lenient part: even for a used nonce an unknown winner stops the run.
    if (outcome === 'replaced_unknown') throw new SendRecoveryError('RECOVERY_WINNER_UNKNOWN');
    if (!lenient) {
      if (outcome === 'failed') throw new SendRecoveryError('RECOVERY_PREVIOUS_FAILED');
      if (outcome !== 'cancelled') throw new SendRecoveryError('RECOVERY_ORIGINAL_CONFIRMED');
      // An acceleration never passes the strict checks, since the payment it carries was meant to
      // go through.
      if (!isCancel) throw changed();
    }
    if (outcome === 'cancelled' && isCancel) cancelledNonces.add(nonce);
    settledNonces.add(nonce);
    settledAttempts.add(txHash);
    // All hashes that competed for this nonce are done with, so a node that no longer finds one of
    // them does not make a later discovery count as incomplete.
    for (const hash of [txHash, originalTxHash, ...candidateHashes]) {
      settledHashes.add(hash.toLowerCase());
    }
  }

  async function settleEarlierAttempts(discovery: SendRecoveryDiscovery): Promise<void> {
    const { attempts, latestNonce } = discovery;
    // Lowest nonce first, as a later one cannot be mined before it. The filter makes a new array,
    // so sorting leaves the discovery as it was.
    const open = attempts
      .filter(({ txHash }) => !settledAttempts.has(txHash))
      .sort((a, b) => a.nonce - b.nonce);
    // With a latest nonce of 5, an attempt for nonce 4 is judged leniently and one for nonce 5
    // strictly.
    for (const attempt of open) await waitForWinner(attempt, attempt.nonce < latestNonce);
  }

  async function replace(pending: PendingEvmTransaction): Promise<void> {
    const offered = await bounded(() => ports.quote(scope, pending.hash, 'cancel'));
    if (offered.action !== 'cancel' || !isQuoteOf(offered, pending)) throw changed();
    const { quote, authentication } = await bounded(() => ports.authorize(offered));
    // The action is not compared, because the user may have turned the cancel into an
    // acceleration. That is sent as well, and waitForWinner then ends the run.
    if (!isQuoteOf(quote, pending)) throw changed();
    const attempt = await bounded(() => ports.submit(scope, quote, authentication));
    const isOfQuote =
      attempt.action === quote.action &&
      attempt.nonce === pending.nonce &&
      attempt.originalTxHash === quote.txHash;
    if (!isOfQuote) throw changed();
    // Joins the hashes known before and after the replacement, so that settling covers them all.
    const candidateHashes = [...new Set([...attempt.candidateHashes, ...pending.candidateHashes])];
    await waitForWinner({ ...attempt, candidateHashes });
  }

  /** True when the way is free. */
  async function pass(): Promise<boolean> {
    const discovery = await bounded(() => ports.discover(scope));
    const { latestNonce } = discovery;
    for (const { nonce } of discovery.items) discoveredNonces.add(nonce);
    // Must come before the two checks below, which read the nonces it settles.
    await settleEarlierAttempts(discovery);
    for (const nonce of discoveredNonces) {
      // If nonce 5 was seen stuck and the count is now 6 without a known cancel, the old payment
      // may have gone through, and a new send could pay twice.
      if (nonce < latestNonce && !cancelledNonces.has(nonce)) {
        throw new SendRecoveryError('RECOVERY_WINNER_UNKNOWN');
      }
    }
    // Going on here would replace a nonce a second time that is already used.
    if (settledNonces.has(latestNonce)) {
      // The node's count lags behind its own blocks.
      await bounded(() => pause(PAUSE_MS));
      return false;
    }
    const notFoundHashes = discovery.notFoundHashes.filter((hash) => !settledHashes.has(hash));
    const pending = firstPending({ ...discovery, notFoundHashes }, scope.address);
    if (pending) await replace(pending);
    return !pending;
  }

  try {
    while (!(await pass()));
  } finally {
    run.end();
  }
}

function isQuoteOf(quote: EvmRecoveryQuote, { hash, nonce }: PendingEvmTransaction): boolean {
  return quote.txHash === hash && quote.nonce === nonce;
}

function changed(): Error {
  return new SendRecoveryError('RECOVERY_TRANSACTION_CHANGED');
}
