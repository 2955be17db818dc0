/*
 * Takes a confirmed trade through a chain of checks around at most two transactions, an approval
 * and the swap, and leaves reading and sending to the ports. The inner functions share the
 * confirmed terms and the approval's hash. Terms, nonce, allowance and fee are checked before the
 * user is asked to authorise; terms and allowance are checked again afterwards. A broken condition
 * throws ReviewAgain, which becomes a result at the edge of the run, while other errors reject the
 * promise. The nonce is planned once: the swap takes it, or the one after it when an approval went
 * first.
 */
import { type Hex, isHash } from 'viem';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { SWAP_NATIVE_ADDRESS } from '../service/swapRecords';
import { createConfirmedTerms, type TermsPorts } from './confirmedTerms';
import { SwapExpiredBeforeSigning } from './SwapExpiredBeforeSigning';
import { invalidTerms, isPositiveAmount, reviewChange, type SwapTerms } from './swapTerms';

export type ConfirmedSwapAction = 'approve' | 'swap';

/** "unknown": sent, but no node has said whether it took the transaction. */
export interface SubmittedTransaction {
  hash: Hex;
  status: 'submitted' | 'unknown';
}

export type SubmitSwapStep = (
  action: ConfirmedSwapAction,
  nonce: number,
  terms: SwapTerms,
) => Promise<SubmittedTransaction>;

/** What the runner needs of a route: it reads and sends nothing by itself. */
export interface ConfirmedSwapPorts extends TermsPorts {
  /** The account's next nonce; throws when it isn't the expected one. */
  requireNonce: (expected?: number) => Promise<number>;
  /** How much of the source token the router may take. */
  allowance: () => Promise<bigint>;
  /** The approval's network fee in wei. */
  approvalFee: () => Promise<bigint>;
  /** Runs the body once the user has authorised it. */
  authorize: <Result>(body: (submit: SubmitSwapStep) => Promise<Result>) => Promise<Result>;
  /** The approval's receipt, or undefined when none came in time. */
  waitForApproval: (
    hash: Hex,
    expiresAt: number,
  ) => Promise<{ hash: string; status: string } | undefined>;
}

export type ConfirmedSwapResult =
  /** Nothing was swapped: the terms, the allowance or the fees are no longer those confirmed. */
  | { status: 'reviewAgain'; reason: string; approvalHash?: Hex }
  | { status: 'approvalUnknown' | 'approvalPending' | 'approvalFailed'; approvalHash: Hex }
  | { status: 'swapSubmitted' | 'swapUnknown'; swapHash: Hex; approvalHash?: Hex };

/** Ends a run in "reviewAgain" from wherever it stands. */
class ReviewAgain extends Error {}

/**
 * Carries a confirmed trade to the chain without ever widening what was confirmed. Terms are read
 * again before each signature; nothing is sent twice.
 */
export async function runConfirmedSwap(
  terms: SwapTerms,
  ports: ConfirmedSwapPorts,
): Promise<ConfirmedSwapResult> {
  const confirmed = createConfirmedTerms(terms, ports);
  const { amount, source, approvalRequired, approvalFeeLimit } = confirmed.accepted();
  const isNativeSource = isSameHex(source, SWAP_NATIVE_ADDRESS);
  // Set once an approval was sent. Later results carry it, so the caller learns of that
  // transaction even when the swap doesn't follow.
  let approvalHash: Hex | undefined;

  function requireThat(isKept: boolean, reason: string): void {
    if (!isKept) throw new ReviewAgain(reason);
  }

  function requireValidTerms(): void {
    const reason = invalidTerms(confirmed.accepted(), ports.now());
    // Terms that ran out may pass while they can still be renewed; any other reason ends the run.
    if (reason === 'SWAP_QUOTE_EXPIRED' && confirmed.canRenew()) return;
    if (reason) throw new ReviewAgain(reason);
  }

  function requireUnchanged(fresh: SwapTerms): void {
    // The return value is ignored, so this port can stop a run only by throwing. It is called
    // again after waits, because things may have changed meanwhile.
    ports.requireCurrent();
    const reason = reviewChange(confirmed.accepted(), fresh, ports.now());
    if (reason) throw new ReviewAgain(reason);
  }

  async function checkTerms(earlier?: SwapTerms): Promise<SwapTerms> {
    const checked = await confirmed.getChecked(earlier);
    requireUnchanged(checked);
    return checked;
  }

  async function readAllowance(): Promise<bigint> {
    // The coin has no allowance. Using the amount itself satisfies each later comparison without a
    // call to the port.
    const allowance = isNativeSource ? amount : await ports.allowance();
    ports.requireCurrent();
    return allowance;
  }

  async function planNonce(): Promise<number> {
    ports.requireCurrent();
    const nonce = await ports.requireNonce();
    // The largest safe integer is refused as well, because a swap after an approval needs nonce +
    // 1.
    if (!Number.isSafeInteger(nonce) || nonce < 0 || nonce === Number.MAX_SAFE_INTEGER) {
      throw new Error('RECOVERY_NONCE_BLOCKED');
    }
    ports.requireCurrent();
    return nonce;
  }

  async function requirePlannedNonce(nonce: number): Promise<void> {
    // The answer is compared too, so a port that returns another nonce instead of throwing still
    // stops the run.
    if ((await ports.requireNonce(nonce)) !== nonce) throw new Error('RECOVERY_NONCE_CHANGED');
    ports.requireCurrent();
  }

  function requireHash({ hash }: SubmittedTransaction): void {
    ports.requireCurrent();
    if (!isHash(hash)) throw new Error('SWAP_RECEIPT_INVALID');
  }

  /** Undefined when the approval stands and the swap may follow. */
  async function approve(
    submit: SubmitSwapStep,
    nonce: number,
    earlier: SwapTerms,
  ): Promise<ConfirmedSwapResult | undefined> {
    await requirePlannedNonce(nonce);
    await checkTerms(earlier);
    const sent = await submit('approve', nonce, confirmed.accepted());
    // Comes before the hash is kept, so that no result names a malformed one.
    requireHash(sent);
    const { hash } = sent;
    approvalHash = hash;
    if (sent.status === 'unknown') return { status: 'approvalUnknown', approvalHash: hash };

    const receipt = await ports.waitForApproval(hash, confirmed.accepted().expiresAt);
    ports.requireCurrent();
    if (!receipt) return { status: 'approvalPending', approvalHash: hash };
    // A receipt for another hash says nothing about this approval, so its outcome is unknown, not
    // failed.
    if (!isSameHex(receipt.hash, hash)) return { status: 'approvalUnknown', approvalHash: hash };
    if (receipt.status !== 'success') return { status: 'approvalFailed', approvalHash: hash };

    requireValidTerms();
    // Must be exact: with an amount of 100, both 99 and 101 end the run here.
    requireThat((await readAllowance()) === amount, 'SWAP_ALLOWANCE_CHANGED');
    return undefined;
  }

  /** Undefined when the terms ran out before anything was signed. */
  async function submitSwap(submit: SubmitSwapStep, nonce: number, latest: SwapTerms) {
    try {
      return await submit('swap', nonce, latest);
    } catch (error) {
      // The only error that leads to another attempt, since it says that nothing was signed. After
      // any other the swap may have left, and trying again could send it twice.
      if (error instanceof SwapExpiredBeforeSigning) return undefined;
      throw error;
    }
  }

  async function swap(
    submit: SubmitSwapStep,
    nonce: number,
    earlier: SwapTerms | undefined,
  ): Promise<ConfirmedSwapResult> {
    let current = await confirmed.getChecked(earlier);
    for (;;) {
      requireUnchanged(current);
      // Each attempt keeps the same nonce, as an expired one used none up; this makes sure that it
      // is still free.
      await requirePlannedNonce(nonce);
      const sent = await submitSwap(submit, nonce, await checkTerms(current));
      if (sent) {
        requireHash(sent);
        const status = sent.status === 'submitted' ? 'swapSubmitted' : 'swapUnknown';
        return { status, swapHash: sent.hash, ...(approvalHash && { approvalHash }) };
      }
      // Ends the loop: without a renewal left, the run stops instead of trying again.
      requireThat(confirmed.canRenew(), 'SWAP_QUOTE_EXPIRED');
      current = await confirmed.renew();
    }
  }

  async function carryOut(): Promise<ConfirmedSwapResult> {
    requireValidTerms();
    const isFeeLimitValid = approvalRequired
      ? isPositiveAmount(approvalFeeLimit)
      : approvalFeeLimit === 0n;
    requireThat(isFeeLimitValid, 'SWAP_INTENT_INVALID');

    const nonce = await planNonce();
    const allowance = await readAllowance();
    requireValidTerms();
    // A planned approval needs an allowance of exactly 0, otherwise at least the amount. For 100,
    // a leftover of 1 stops the first kind and 99 the second.
    const isPlanned = approvalRequired ? allowance === 0n : allowance >= amount;
    requireThat(isPlanned, 'SWAP_ALLOWANCE_CHANGED');

    const first = await checkTerms();
    if (approvalRequired) {
      const fee = await ports.approvalFee();
      ports.requireCurrent();
      // The limit itself is still accepted: with a limit of 5, a fee of 5 passes and 6 doesn't.
      requireThat(isPositiveAmount(fee) && fee <= approvalFeeLimit, 'SWAP_FEE_CHANGED');
    }
    const second = await checkTerms(first);

    // The inner orReviewAgain turns a broken condition into a result before authorize sees it, so
    // that port doesn't take it for a failure. The outer one covers the checks made before.
    return ports.authorize((submit) =>
      orReviewAgain(async () => {
        ports.requireCurrent();
        const third = await checkTerms(second);
        // Compared with the value read before the user was asked; a rise stops the run just like a
        // fall.
        requireThat((await readAllowance()) === allowance, 'SWAP_ALLOWANCE_CHANGED');
        if (!approvalRequired) return swap(submit, nonce, third);
        // A result from approve ends the run. Otherwise the swap takes the next nonce and starts
        // without the terms checked before the approval, which may have aged during the wait.
        return (await approve(submit, nonce, third)) ?? swap(submit, nonce + 1, undefined);
      }),
    );
  }

  async function orReviewAgain(
    run: () => Promise<ConfirmedSwapResult>,
  ): Promise<ConfirmedSwapResult> {
    try {
      return await run();
    } catch (error) {
      // Errors such as a changed nonce are not a matter of terms and go on to the caller.
      if (!(error instanceof ReviewAgain)) throw error;
      return {
        status: 'reviewAgain',
        reason: error.message,
        ...(approvalHash && { approvalHash }),
      };
    }
  }

  return orReviewAgain(carryOut);
}
