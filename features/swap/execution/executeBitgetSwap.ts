/*
 * Turns a confirmed review into signed transactions: an approval where one is needed, then the
 * swap. The order of steps is decided by `runConfirmedSwap`; this code supplies the ports it calls
 * for reading, renewing, signing and waiting. The ports share one `instruction`, which a renewal
 * replaces, while the limits stay those the user confirmed. `scope.requireCurrent` is called after
 * waits, so that work for a session that is no longer current stops.
 */
import { clock } from '@/platform/clock/clock';
import { createEvmClient } from '@/wallet/evm/client';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import type { EvmSendTurn } from '@/wallet/evm/withEvmSendLock';
import type { Authenticate } from '@/wallet/signing/walletAuthorization';
import { type ConfirmedSwapPorts, runConfirmedSwap } from '../rules/runConfirmedSwap';
import type { BitgetSwapInstruction, SwapQuote } from '../service/swapRecords';
import { bitgetRead } from './bitgetRead';
import type { BitgetSwapReview } from './bitgetSwapReview';
import { preflightApproval } from './preflight';
import { readBitgetReview, requireIssuedReview } from './reviewBitgetSwap';
import { signerFor } from './signerFor';
import { bitgetAllowance } from './simulateBitgetSwap';
import { type SwapRecordListener, submitSwapStep } from './submitSwapStep';
import { requireChain } from './swapClient';
import type { SwapScope } from './swapScope';
import { waitForReceipt } from './waitForReceipt';

const NODE_TIMEOUT_MS = 7_000;
/** What is left of the terms when the wait for an approval ends. */
const APPROVAL_RESERVE_MS = 1_500;
/** Terms can be renewed after the approval, so a slow block is worth waiting for. */
const RENEWABLE_APPROVAL_WAIT_MS = 35_000;

export interface ExecuteBitgetSwapRequest {
  scope: SwapScope;
  turn: EvmSendTurn;
  review: BitgetSwapReview;
  /** A fresh instruction for the same trade that yields at least the minimum. */
  renewInstruction: (quote: SwapQuote, minimum: bigint) => Promise<BitgetSwapInstruction>;
  authenticate: Authenticate;
  onPhase: (phase: 'authorizing' | 'submitting') => void;
  onRecord: SwapRecordListener;
}

/** Carries out a trade that the user has confirmed. */
export async function executeBitgetSwap(request: ExecuteBitgetSwapRequest): Promise<void> {
  const { scope, turn, review, renewInstruction, authenticate, onPhase, onRecord } = request;
  const { requireCurrent } = scope;
  // Fixed for the whole run: renewed terms are measured against these and never take their place.
  const limits = review.terms;
  let instruction = requireIssuedReview(scope, review);
  const client = await createEvmClient(scope.network, { timeoutMs: NODE_TIMEOUT_MS, batch: true });

  // Order matters here: the shared instruction is replaced only after the trade and its terms have
  // passed, so a refused renewal leaves the earlier one in place.
  const renew = async () => {
    const renewed = await renewInstruction(instruction.quote, limits.minimum);
    requireCurrent();
    if (!isSameTrade(renewed.quote, instruction.quote)) throw new Error('SWAP_TERMS_CHANGED');
    const terms = await readBitgetReview(scope, renewed, { limits });
    instruction = renewed;
    return terms;
  };

  // Nonce and chain are read together, so the nonce is used only if the chain check passes too.
  // With `expected`, the caller's earlier nonce is handed to the check.
  const requireNonce = async (expected?: number) => {
    const read = () =>
      Promise.all([
        requireEvmNonceClear(client, scope.address, expected),
        requireChain(client, scope),
      ]);
    const [nonce] = await bitgetRead('nonce', read, requireCurrent);
    return nonce;
  };

  const approvalFee = async () => {
    const read = () => preflightApproval(client, scope, instruction, limits.approvalFeeLimit);
    return (await bitgetRead('review', read, requireCurrent)).fee;
  };

  /** The question closes once it has the key: the steps may wait for a block. */
  const authorize: ConfirmedSwapPorts['authorize'] = async (body) => {
    onPhase('authorizing');
    const signer = await authenticate((authentication) => signerFor(scope, authentication));
    onPhase('submitting');
    // The signer stays in this closure, so approval and swap can both be signed after one
    // authentication.
    return body((action, nonce, terms) => {
      const isSwap = action === 'swap';
      const maximumFee = isSwap ? limits.feeLimit : limits.approvalFeeLimit;
      // Binds the swap to the very terms just checked; an approval is bound by its fee limit
      // alone.
      const expectedFingerprint = isSwap ? terms.fingerprint : undefined;
      const step = { action, nonce, maximumFee, expectedFingerprint };
      return submitSwapStep({ scope, client, instruction, signer, turn, ...step }, onRecord);
    });
  };

  const result = await runConfirmedSwap(limits, {
    now: clock.now,
    requireCurrent,
    // Reads `instruction` at call time, so after a renewal the renewed one is rechecked.
    recheck: () => readBitgetReview(scope, instruction, { limits }),
    renew,
    requireNonce,
    allowance: () => bitgetAllowance(client, instruction, scope),
    approvalFee,
    authorize,
    waitForApproval: (hash, expiresAt) => {
      // With 60 seconds left the wait is 58.5 seconds. With 20 left only 18.5 would remain, so the
      // 35-second floor applies and the terms may run out meanwhile.
      const left = expiresAt - clock.now() - APPROVAL_RESERVE_MS;
      return waitForReceipt(client, scope, hash, Math.max(left, RENEWABLE_APPROVAL_WAIT_MS));
    },
  });
  requireCurrent();
  // Reaches the caller as an error whose message is the reason code.
  if (result.status === 'reviewAgain') throw new Error(result.reason);
  if (result.status === 'approvalFailed') {
    const { approvalHash: txHash } = result;
    // A failed approval is reported as a record, not thrown: the promise resolves, and the caller
    // learns of it only through `onRecord`.
    onRecord({ status: 'failed', txHash, action: 'approve', requiresRequote: true });
  }
}

/**
 * Decimals must match because amounts are whole numbers of the smallest unit: 1000000 is 1 token
 * at 6 decimals but 0.01 at 8, so the confirmed minimum would change its meaning.
 */
function isSameTrade(renewed: SwapQuote, current: SwapQuote): boolean {
  return (
    renewed.slippageBps === current.slippageBps &&
    renewed.platformFeeBps === current.platformFeeBps &&
    (['srcToken', 'dstToken'] as const).every(
      (side) =>
        renewed[side].decimals === current[side].decimals &&
        renewed[side].symbol === current[side].symbol,
    )
  );
}
