import { createStore } from 'zustand/vanilla';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { chooseCredential } from '@/payments/guard/chooseCredential';
import { submitReplacement } from '@/payments/guard/followReplacement';
import { appState } from '@/platform/app-state/appState';
import { isSameHex } from '@/wallet/evm/isSameHex';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { readSelectionIds } from '@/wallet/signing/authorizationScope';
import { listRecoveryAttempts } from '@/wallet/stuck-payments/listRecoveryAttempts';
import type { PendingEvmTransaction } from '@/wallet/stuck-payments/pendingTransaction';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import type { EvmRecoveryQuote } from '@/wallet/stuck-payments/recoveryQuote';
import type { EvmRecoveryAttempt } from '@/wallet/stuck-payments/recoveryRecord';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { isSendUncertain } from './errorKey';

export interface ReplacementFlowInput {
  /** The selected account; absent while it is of no EVM network. */
  account?: Pick<EvmRecoveryScope, 'walletId' | 'accountId' | 'address' | 'network'>;
  funds: TicketFunds;
  /** What the list shows. */
  items: readonly PendingEvmTransaction[];
  /** Loads the list anew. */
  refresh: () => void;
}

export interface ReplacementFlowState {
  isScreenInFront: boolean;
  /** A quote or a signing is running. */
  busy: boolean;
  /** Waits for the user's consent. */
  quote: EvmRecoveryQuote | null;
  /** What the user is asked for. */
  credential: 'password' | 'pin' | null;
  /** Why the last operation failed. */
  error: unknown;
  /** The replacement that was sent from here, or may have been. */
  submitted: EvmRecoveryAttempt | null;
}

const NOTHING_ASKED = { quote: null, credential: null } as const;

export type ReplacementFlow = ReturnType<typeof createReplacementFlow>;

/** Takes a stuck transaction from the user's tap to its replacement, one at a time. */
export function createReplacementFlow(initial: ReplacementFlowInput) {
  const state = createStore<ReplacementFlowState>(() => ({
    ...NOTHING_ASKED,
    isScreenInFront: false,
    busy: false,
    error: null,
    submitted: null,
  }));
  let input = initial;
  /** Each visit of the screen is one; what an earlier one started is dropped. */
  let visit = 0;

  function scopeForCurrent(): EvmRecoveryScope {
    const { account, funds } = input;
    if (!account) throw new Error('RECOVERY_WALLET_UNAVAILABLE');
    const made = { visit, selection: readSelectionIds() };
    const { session, baseUrl } = funds;
    const fundsScope = session ? funds.scopeForCurrent() : null;
    const hasOwnSession = session !== null && isSameHex(session.address, account.address);
    return {
      ...account,
      ...(hasOwnSession && {
        funding: { baseUrl, userId: session.userId, accessToken: session.accessToken },
      }),
      requireCurrent: () => {
        fundsScope?.requireCurrent();
        const isCurrent =
          visit === made.visit &&
          appState.current() === 'active' &&
          readSelectionIds() === made.selection;
        if (!isCurrent) throw new Error('RECOVERY_SCOPE_CHANGED');
      },
    };
  }

  async function exclusively(work: (scope: EvmRecoveryScope) => Promise<void>): Promise<void> {
    if (state.getState().busy) return;
    const scope = scopeForCurrent();
    state.setState({ busy: true, error: null });
    try {
      await work(scope);
    } catch (error) {
      // The dialogs would hide what the page says of it.
      if (stillHolds(scope.requireCurrent)) state.setState({ ...NOTHING_ASKED, error });
    } finally {
      state.setState({ busy: false });
    }
  }

  async function sign(scope: EvmRecoveryScope, authentication: PaymentAuthentication) {
    const { quote } = state.getState();
    if (!quote) return;
    // What an earlier one has led to says nothing of this one.
    state.setState({ submitted: null });
    const listed = input.items.find(({ nonce }) => nonce === quote.nonce)?.candidateHashes ?? [];
    try {
      const attempt = await withEvmSendLock(scope, (turn) =>
        submitReplacement({ scope, quote, authentication, turn }),
      );
      scope.requireCurrent();
      const candidateHashes = [...new Set([...attempt.candidateHashes, ...listed])];
      state.setState({ submitted: { ...attempt, candidateHashes } });
    } catch (error) {
      if (isSendUncertain(error)) {
        const attempts = await listRecoveryAttempts(scope).catch(() => []);
        scope.requireCurrent();
        state.setState({ submitted: attempts.at(-1) ?? null });
      }
      throw error;
    } finally {
      // Also while another app is in front: what may have been sent isn't offered again.
      state.setState({ quote: null });
      if (stillHolds(scope.requireCurrent)) input.refresh();
    }
  }

  return {
    state,
    scopeForCurrent,
    update: (next: ReplacementFlowInput) => {
      input = next;
    },
    /** Gives a function that ends the visit. */
    enterScreen: () => {
      visit += 1;
      state.setState({ ...NOTHING_ASKED, isScreenInFront: true, error: null, submitted: null });
      return () => {
        visit += 1;
        state.setState({ ...NOTHING_ASKED, isScreenInFront: false });
      };
    },
    prepare: (hash: string, action: RecoveryAction) =>
      exclusively(async (scope) => {
        const quote = await quoteEvmRecovery(scope, hash, action);
        scope.requireCurrent();
        state.setState({ quote });
      }),
    authorize: () =>
      exclusively(async (scope) => {
        const kind = await chooseCredential(scope.walletId);
        scope.requireCurrent();
        if (kind === 'biometrics') await sign(scope, { kind });
        else state.setState({ credential: kind });
      }),
    submitCredential: (credential: string) =>
      exclusively(async (scope) => {
        const kind = state.getState().credential;
        state.setState({ credential: null });
        if (kind) await sign(scope, { kind, credential });
      }),
    dismissCredential: () => state.setState({ credential: null }),
    dismissQuote: () => {
      if (!state.getState().busy) state.setState(NOTHING_ASKED);
    },
  };
}
