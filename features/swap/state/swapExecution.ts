import { createStore } from 'zustand/vanilla';
import { devWarn } from '@/api/log/developmentLog';
import { clock } from '@/platform/clock/clock';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { executeBitgetSwap } from '../execution/executeBitgetSwap';
import {
  getSwapRebroadcastReview,
  rebroadcastSwapTransaction,
} from '../execution/rebroadcastSwapTransaction';
import { resumeSwapTransaction } from '../execution/resumeSwapTransaction';
import type { SwapOutcome } from '../execution/swapOutcome';
import type { SwapScope } from '../execution/swapScope';
import { publicSwapError } from '../rules/publicSwapError';
import { describeSwap, type SwapPair } from './activeSwap';
import { buildExecutionKey, buildSwapScope } from './executionScope';
import { renewInstruction } from './renewInstruction';
import { writeSentSwapRow } from './sentSwapRow';
import { settleSwap } from './settleSwap';
import {
  IDLE_EXECUTION,
  IDLE_SWAP,
  type SwapExecution,
  type SwapExecutionInput,
  type SwapExecutionState,
} from './swapExecutionState';
import { createSwapPreparation } from './swapPreparation';

const CANCELLATIONS: readonly string[] = [
  'WALLET_OWNERSHIP_AUTH_CANCELLED',
  'SOCIAL_WALLET_AUTH_CANCELLED',
  'RECOVERY_AUTH_CANCELLED',
];

/**
 * Carries one trade at a time from quote to history. Whatever is published belongs to the user,
 * wallet and network that it was started for, and goes when these change.
 */
export function createSwapExecution(
  initial: SwapExecutionInput,
  requireAvailable: () => void,
): SwapExecution {
  let input = initial;
  let resets = 0;
  let isRunning = false;
  let answerNotice: ((hasAgreed: boolean) => void) | null = null;
  const store = createStore<SwapExecutionState>(() => ({
    ...IDLE_EXECUTION,
    key: buildExecutionKey(initial),
  }));
  const { getState, setState } = store;

  const viewKey = () => buildExecutionKey(input);
  const publish = (key: string, change: Partial<SwapExecutionState>) => {
    if (key === getState().key) setState(change);
  };
  const buildScope = (isBoundToContext: boolean) =>
    buildSwapScope(input, requireAvailable, () =>
      JSON.stringify([viewKey(), isBoundToContext && [resets, input.contextKey]]),
    );

  const preparation = createSwapPreparation({
    viewKey,
    contextKey: () => input.contextKey,
    buildScope,
    authenticate: (run) => input.authenticate(run),
    confirmOwnership: () =>
      new Promise((resolve) => {
        answerNotice = resolve;
        setState({ ownershipNotice: true });
      }),
  });

  const finishOwnershipNotice = (hasAgreed: boolean) => {
    answerNotice?.(hasAgreed);
    answerNotice = null;
    setState({ ownershipNotice: false });
  };

  /** Ends what is running. A sent swap stays in sight where it still belongs to the screen. */
  function reset({ keepWarm = false, keepRecord = false } = {}): void {
    resets += 1;
    preparation.reset(keepWarm);
    finishOwnershipNotice(false);
    const { state, currentSwap } = getState();
    const record =
      keepRecord && state.txHash ? { state, currentSwap } : { state: IDLE_SWAP, currentSwap: null };
    setState({ ...record, error: null, confirmPhase: null });
  }

  async function operate<Result>(
    task: (scope: SwapScope, key: string) => Promise<Result>,
  ): Promise<Result> {
    if (isRunning) throw new Error('SWAP_BUSY');
    const scope = buildScope(true);
    const key = viewKey();
    isRunning = true;
    publish(key, { busy: true, error: null });
    try {
      return await task(scope, key);
    } catch (cause) {
      const error = publicSwapError(cause);
      if (holds(scope.requireCurrent) && !isCancellation(error)) {
        const { state } = getState();
        publish(key, { error, state: state.txHash ? state : IDLE_SWAP });
      }
      throw error;
    } finally {
      isRunning = false;
      publish(key, { busy: false });
    }
  }

  async function adopt(scope: SwapScope, key: string, outcome: SwapOutcome | null): Promise<void> {
    const settled = outcome && (await settleSwap(scope, outcome, getState().currentSwap));
    // Nobody will ever know more of a swap that the node has forgotten.
    const isForgotten = outcome?.status === 'unknown' && outcome.requiresRequote;
    const state = outcome && !isForgotten ? outcome : IDLE_SWAP;
    publish(key, settled ? { state, currentSwap: settled } : { state });
  }

  async function look(scope: SwapScope, key: string): Promise<SwapOutcome | null> {
    const outcome = await resumeSwapTransaction(scope);
    scope.requireCurrent();
    await adopt(scope, key, outcome);
    return outcome;
  }

  /** On entering, a swap that ended meanwhile is only noted; one that is still open is shown. */
  async function lookQuietly(): Promise<void> {
    const scope = buildScope(true);
    const key = viewKey();
    if (getState().state.txHash) {
      await look(scope, key);
      return;
    }
    const outcome = await resumeSwapTransaction(scope);
    scope.requireCurrent();
    if (outcome?.requiresRequote) await settleSwap(scope, outcome, null);
    else if (outcome?.txHash && !isRunning) publish(key, { state: outcome });
  }

  const enter = () => void lookQuietly().catch(() => undefined);

  function onRecord(
    scope: SwapScope,
    key: string,
    pair: SwapPair,
    record: SwapOutcome,
    nonce: number | undefined,
  ): void {
    const { action, txHash, requiresRequote } = record;
    if (action !== 'swap' || !txHash) {
      publish(key, { state: record });
    } else if (nonce !== undefined) {
      const swap = describeSwap(txHash, pair);
      // The history tells of it even when the screen is gone.
      writeSentSwapRow(scope, swap, nonce);
      publish(key, { currentSwap: swap, state: record });
    } else if (requiresRequote) {
      void adopt(scope, key, record).catch(() => publish(key, { state: record }));
    } else {
      publish(key, { state: record });
    }
  }

  return {
    store,
    update: (next) => {
      const { contextKey } = input;
      input = next;
      const key = viewKey();
      const isSameView = key === getState().key;
      if (isSameView && contextKey === next.contextKey) return;
      reset({ keepWarm: true, keepRecord: isSameView });
      if (!isSameView) {
        setState({ ...IDLE_EXECUTION, key });
        enter();
      }
      next.cancelPrompts();
    },
    enter,
    leave: () => reset(),
    poll: () => {
      if (isRunning || !holds(requireAvailable)) return false;
      enter();
      return true;
    },
    operations: {
      preloadTradeInputs: preparation.preload,
      prefetchTrade: (quote) => void preparation.prefetch(quote),
      prepareTrade: (getQuote, shown, requireOpen) =>
        operate((scope) => {
          const requireCurrent = () => {
            scope.requireCurrent();
            requireOpen();
          };
          return preparation.prepare({ ...scope, requireCurrent }, getQuote, shown);
        }),
      confirmTrade: (review, pair, isMinimumSupported) =>
        operate(async (scope, key) => {
          publish(key, { confirmPhase: 'checking' });
          try {
            await withEvmSendLock(scope, () =>
              executeBitgetSwap({
                scope,
                review,
                renewInstruction: (quote, minimum) =>
                  renewInstruction(scope, quote, minimum, isMinimumSupported),
                authenticate: input.authenticate,
                onPhase: (confirmPhase) => publish(key, { confirmPhase }),
                onRecord: (record, nonce) => onRecord(scope, key, pair, record, nonce),
              }),
            );
          } catch (cause) {
            const error = publicSwapError(cause);
            const msLeft = review.terms.expiresAt - clock.now();
            if (!isCancellation(error)) devWarn('[swap.confirm]', error.message, msLeft);
            throw error;
          } finally {
            publish(key, { confirmPhase: null });
          }
        }),
      resume: () => operate(look),
      recover: () =>
        operate((scope, key) =>
          withEvmSendLock(scope, async () => {
            const obstacle = await input.beforeSend(scope).then(
              () => null,
              (error: unknown) => ({ error }),
            );
            scope.requireCurrent();
            const outcome = await look(scope, key);
            if (obstacle && !outcome?.requiresRequote) throw obstacle.error;
            return outcome;
          }),
        ),
      rebroadcast: (args) =>
        operate((scope, key) =>
          withEvmSendLock(scope, async () => {
            const outcome = await rebroadcastSwapTransaction(scope, args);
            scope.requireCurrent();
            await adopt(scope, key, outcome);
            return outcome;
          }),
        ),
      getRebroadcastReview: () => operate(getSwapRebroadcastReview),
      finishOwnershipNotice,
      cancel: () => {
        reset();
        input.cancelPrompts();
      },
    },
  };
}

function isCancellation({ message }: Error): boolean {
  return CANCELLATIONS.includes(message);
}

function holds(check: () => void): boolean {
  try {
    check();
    return true;
  } catch {
    return false;
  }
}
