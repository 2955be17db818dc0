import { createStore } from 'zustand/vanilla';
import { devWarn } from '@/api/log/developmentLog';
import { getWalletCoreSessionOwner } from '@/api/wallet-core/sessionScope';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import { clock } from '@/platform/clock/clock';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { executeBitgetSwap } from '../execution/executeBitgetSwap';
import {
  getSwapRebroadcastReview,
  rebroadcastSwapTransaction,
} from '../execution/rebroadcastSwapTransaction';
import type { SwapScope } from '../execution/swapScope';
import { publicSwapError } from '../rules/publicSwapError';
import { buildExecutionKey, buildSwapScope } from './executionScope';
import { renewInstruction } from './renewInstruction';
import {
  IDLE_EXECUTION,
  IDLE_SWAP,
  type SwapExecution,
  type SwapExecutionInput,
  type SwapExecutionState,
} from './swapExecutionState';
import { createSwapFollower, type PublishSwap } from './swapFollower';
import { createSwapPreparation } from './swapPreparation';

const CANCELLATIONS: readonly string[] = [
  'WALLET_OWNERSHIP_AUTH_CANCELLED',
  'SOCIAL_WALLET_AUTH_CANCELLED',
];

/**
 * Carries one trade at a time from quote to history. Whatever is published belongs to the user,
 * wallet and network that it was started for, and shows only with these.
 */
export function createSwapExecution(
  initial: SwapExecutionInput,
  requireAvailable: () => void,
): SwapExecution {
  let input = initial;
  let resets = 0;
  let isRunning = false;
  let answerNotice: ((hasAgreed: boolean) => void) | null = null;
  /** What shows once its sender is back. A renewed session is still the same sender. */
  const unseen = new Map<string, Partial<SwapExecutionState>>();
  const identifySender = () => buildExecutionKey(input, getWalletCoreSessionOwner());
  let sender = identifySender();
  const store = createStore<SwapExecutionState>(() => ({
    ...IDLE_EXECUTION,
    key: buildExecutionKey(initial),
  }));
  const { getState, setState } = store;

  const viewKey = () => buildExecutionKey(input);
  const publish: PublishSwap = (owner, change) => {
    if (owner !== sender) {
      unseen.set(owner, { ...unseen.get(owner), ...change });
      return;
    }
    const { txHash, status } = getState().state;
    const isSame = change.state?.txHash === txHash && change.state?.status === status;
    // What was prepared ahead may count on the allowance from before.
    if (change.state && !isSame) preparation.reset(true);
    setState(change);
  };
  const follower = createSwapFollower(publish, getState);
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

  /** Ends what is running. What was sent stays in sight. */
  function reset(keepWarm: boolean): void {
    resets += 1;
    preparation.reset(keepWarm);
    finishOwnershipNotice(false);
    const record = getState().state.txHash ? {} : { state: IDLE_SWAP, currentSwap: null };
    setState({ ...record, error: null, confirmPhase: null });
  }

  /** A prompt that nobody sees must not go on holding the send lock. */
  const leave = (isPageLeft = false) => {
    reset(false);
    // Whoever comes back from another page may have swapped there.
    const { state } = getState();
    if (isPageLeft && state.status !== 'idle' && state.requiresRequote) {
      setState({ state: IDLE_SWAP, currentSwap: null });
    }
    input.cancelPrompts();
  };

  async function operate<Result>(
    task: (scope: SwapScope, key: string) => Promise<Result>,
  ): Promise<Result> {
    if (isRunning) throw new Error('SWAP_BUSY');
    const scope = buildScope(true);
    const view = viewKey();
    const key = sender;
    const resetsBefore = resets;
    isRunning = true;
    publish(key, { busy: true, error: null });
    try {
      return await task(scope, key);
    } catch (cause) {
      // Whoever ends it or leaves, maybe to be back by now, knows why nothing more has come of it.
      const isCalledOff = resets !== resetsBefore && view === viewKey();
      const error = isCalledOff
        ? new Error('SOCIAL_WALLET_AUTH_CANCELLED')
        : publicSwapError(cause);
      if (stillHolds(scope.requireCurrent) && !isCancellation(error)) {
        const { state } = getState();
        publish(key, { error, state: state.txHash ? state : IDLE_SWAP });
      }
      throw error;
    } finally {
      isRunning = false;
      publish(key, { busy: false });
    }
  }

  const lookQuietly = async () => {
    const looker = sender;
    // Not bound to the trade: at the start its tokens load while the look goes on.
    const scope = buildScope(false);
    try {
      await follower.lookQuietly(scope, looker);
      publish(looker, { hasLookFailed: false });
    } catch (error) {
      publish(looker, { hasLookFailed: true });
      throw error;
    }
  };
  /** The next look comes by itself. */
  const enter = () => void lookQuietly().catch(() => {});

  return {
    store,
    update: (next) => {
      const { contextKey } = input;
      input = next;
      const key = viewKey();
      const isSameView = key === getState().key;
      if (isSameView && contextKey === next.contextKey) return;
      reset(true);
      if (!isSameView) {
        unseen.set(sender, getState());
        sender = identifySender();
        setState({ ...IDLE_EXECUTION, ...unseen.get(sender), key });
        enter();
      }
      next.cancelPrompts();
    },
    enter,
    lookQuietly,
    leave,
    poll: () => {
      if (isRunning || !stillHolds(requireAvailable)) return false;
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
            await follower.requireNoNews(scope, key);
            await withEvmSendLock(scope, (turn) =>
              executeBitgetSwap({
                scope,
                turn,
                review,
                renewInstruction: (quote, minimum) =>
                  renewInstruction(scope, quote, minimum, isMinimumSupported),
                authenticate: input.authenticate,
                onPhase: (confirmPhase) => publish(key, { confirmPhase }),
                onRecord: (record, nonce) => follower.onRecord(scope, key, pair, record, nonce),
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
      resume: () => operate(follower.look),
      recover: async () => {
        let obstacle: unknown = null;
        const outcome = await operate((scope, key) =>
          withEvmSendLock(scope, async (turn) => {
            await input.beforeSend(scope, turn).catch((error: unknown) => {
              // It would advise to send the swap again that has just gone through.
              if (isAlreadyThrough(error)) input.dismissRecoveryError();
              else obstacle = error;
            });
            scope.requireCurrent();
            return follower.look(scope, key);
          }),
        );
        // Not published: the recovery has a dialog of its own for it.
        if (obstacle !== null && !outcome?.requiresRequote) throw publicSwapError(obstacle);
        return outcome;
      },
      rebroadcast: (args) =>
        operate((scope, key) =>
          withEvmSendLock(scope, async (turn) => {
            const outcome = await rebroadcastSwapTransaction(scope, args, turn);
            scope.requireCurrent();
            await follower.adopt(scope, key, outcome);
            return outcome;
          }),
        ),
      getRebroadcastReview: () => operate(getSwapRebroadcastReview),
      finishOwnershipNotice,
      cancel: () => {
        reset(true);
        input.cancelPrompts();
      },
    },
  };
}

function isAlreadyThrough(error: unknown): boolean {
  return error instanceof Error && error.message === 'RECOVERY_ORIGINAL_CONFIRMED';
}

function isCancellation({ message }: Error): boolean {
  return CANCELLATIONS.includes(message);
}
