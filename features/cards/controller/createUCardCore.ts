/*
 * Holds the shared state for all card work and decides who may run and whose results still count.
 * Actions exclude each other and wait for no one, while a load replaces the previous one. Each
 * piece of work gets a scope, a snapshot of session, wallet and network that must be checked after
 * every wait, because invalidating, leaving or switching account makes it stale. Failures pass
 * through one reporter, which sorts them into context changes, silent cancellations and errors
 * worth showing.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { isAuthError } from '@/api/wallet-core/errors';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import type { EvmSendRecovery } from '@/payments/guard/useEvmSendRecovery';
import type { TaskManager } from '@/payments/sent/useTaskManager';
import { appState } from '@/platform/app-state/appState';
import { ReservedPaymentFundingError } from '@/wallet/order-payments/ReservedPaymentFundingError';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import type { WalletSelection } from '@/wallet/signing/authorizationScope';
import type { UCardScope } from '../api/ucardRequest';
import { tellingFailure, ucardDisplayFailureReason } from '../records/failures';
import type { UCardOrder } from '../records/order';
import { initialUCardState, mergeOrder, type UCardState } from './ucardState';

/** What the screen connects the cards with, as of its last drawing. */
export interface UCardPorts {
  funds: TicketFunds;
  selection: WalletSelection;
  recovery: Pick<EvmSendRecovery, 'beforeSend' | 'cancel' | 'dismissError' | 'readDiagnostics'>;
  enqueueTask: TaskManager['enqueueTask'];
}

export type UCardActionRunner = <Result>(
  work: (scope: UCardScope) => Promise<Result>,
  onFailure?: (failure: unknown) => void,
) => Promise<Result | undefined>;

/** What all work for the cards shares: the state, who asks, and one turn for everybody. */
export interface UCardCore {
  store: StoreApi<UCardState>;
  ports: () => UCardPorts;
  connect: (ports: UCardPorts) => void;
  /** Taken before each piece of work, and asked after each wait. */
  openScope: () => UCardScope;
  /** Runs one action, or nothing while another one, or a load, is running. */
  run: UCardActionRunner;
  /** Loads; what was loading before gives way. */
  load: (work: (scope: UCardScope) => Promise<void>) => Promise<boolean>;
  report: (failure: unknown) => void;
  /** Makes an order the current one; null lets go of it. */
  showOrder: (order: UCardOrder | null) => void;
  isActive: () => boolean;
  setActive: (isActive: boolean) => void;
  /** Makes whatever is running stop at its next opportunity. */
  invalidate: () => void;
}

const CONTEXT_CHANGES: ReadonlySet<string> = new Set([
  'UCARD_SCOPE_CHANGED',
  'TICKET_FUNDS_SCOPE_CHANGED',
  'RECOVERY_SCOPE_CHANGED',
]);
/**
 * The holder ended these personally, so they are neither logged nor shown.
 */
const CANCELLATIONS: ReadonlySet<string> = new Set([
  'UCARD_AUTH_CANCELLED',
  'RECOVERY_AUTH_CANCELLED',
  'BOX_PAYMENT_AUTH_CANCELLED',
]);

export function createUCardCore(initial: UCardPorts): UCardCore {
  const store = createStore<UCardState>(() => initialUCardState);
  let ports = initial;
  let isActive = false;
  /** Whatever began before the last change of it is out of date. */
  let generation = 0;
  let isActing = false;
  // Identifies the newest load; a boolean couldn't tell an older load's end from its own.
  let loading: symbol | null = null;

  const openScope = (): UCardScope => {
    const { funds, selection } = ports;
    // Signed out is a valid state here: the token is then empty and the user id 0.
    const { accessToken = '', userId = 0 } = funds.session ?? {};
    const fundsScope = funds.scopeForCurrent();
    const { scopeKey } = funds;
    const made = { generation, network: getWalletSessionSnapshot().selectedNetwork };
    /** While nobody is signed in, logging in must not spoil what is read for everybody. */
    const requireFunds = () => {
      // Signed in, the check of the funds scope applies in full; signed out, only a different
      // scope key counts as a change.
      if (accessToken) fundsScope.requireCurrent();
      else if (ports.funds.scopeKey !== scopeKey) throw new Error('UCARD_SCOPE_CHANGED');
    };
    return {
      ...fundsScope,
      accessToken,
      userId,
      walletId: selection.selectedWallet?.id ?? '',
      accountId: selection.selectedAccount?.id ?? '',
      // Stands after the spread, so it replaces the check that came with the funds scope and
      // includes it through `requireFunds`.
      requireCurrent: () => {
        requireFunds();
        const isCurrent =
          isActive &&
          generation === made.generation &&
          appState.current() === 'active' &&
          getWalletSessionSnapshot().selectedNetwork === made.network &&
          (ports.funds.session?.accessToken ?? '') === accessToken;
        if (!isCurrent) throw new Error('UCARD_SCOPE_CHANGED');
      },
    };
  };

  const report = (failure: unknown) => {
    const error = tellingFailure(failure);
    const message = error instanceof Error ? error.message : '';
    if (CONTEXT_CHANGES.has(message)) {
      store.setState({ fundingIssue: null, error: 'UCARD_CONTEXT_CHANGED' });
      return;
    }
    if (CANCELLATIONS.has(message)) return;
    const recovery = ports.recovery.readDiagnostics();
    captureError(failure, { module: 'ucard', action: 'reservation', recovery });
    store.setState({
      fundingIssue: error instanceof ReservedPaymentFundingError ? error.details : null,
      error: ucardDisplayFailureReason(error),
    });
    // An incomplete history can also stem from a refused session, so an `auth` among its remote
    // failures is treated like an auth error.
    const isHistoryRefused =
      message === 'RECOVERY_DISCOVERY_INCOMPLETE' &&
      Object.values(recovery?.remoteFailures ?? {}).includes('auth');
    if (isAuthError(error) || isHistoryRefused) renewRefusedSession(ports.funds);
  };

  const run: UCardActionRunner = async (work, onFailure = report) => {
    // A refused action isn't queued and touches no state; its caller just gets undefined.
    if (isActing || loading || !isActive) return undefined;
    isActing = true;
    store.setState({ busy: true, error: null, fundingIssue: null });
    // Say work begins at generation 4 and `invalidate` makes it 5: a failure after that belongs to
    // a past context and is dropped.
    const began = generation;
    try {
      return await work(openScope());
    } catch (failure) {
      if (isActive && generation === began) onFailure(failure);
      return undefined;
    } finally {
      // Released even when the page was left or the work is outdated, or no action could ever run
      // again.
      isActing = false;
      // Also lowers the saving flags, so an action that fails halfway can't leave them up.
      if (isActive) store.setState({ busy: false, appearanceSaving: false, designSaving: false });
    }
  };

  const load: UCardCore['load'] = async (work) => {
    const own = Symbol('load');
    loading = own;
    store.setState({ loading: true });
    const began = generation;
    try {
      await work(openScope());
      return true;
    } catch (failure) {
      if (isActive && generation === began) report(failure);
      return false;
    } finally {
      // If a newer load has begun, `loading` holds its symbol, and the flag stays up until that
      // one ends.
      if (loading === own) {
        loading = null;
        store.setState({ loading: false });
      }
    }
  };

  return {
    store,
    ports: () => ports,
    // Work in progress sees the new ports too, since they are read through the variable; that is
    // how open scopes detect a changed session.
    connect: (next) => {
      ports = next;
    },
    openScope,
    run,
    load,
    report,
    // The order is merged into the list in the same update, so list and page don't show different
    // versions; clearing leaves the list untouched.
    showOrder: (order) =>
      store.setState(({ orders }) => ({
        order,
        orderCleared: order === null,
        orders: order ? mergeOrder(orders, order) : orders,
      })),
    isActive: () => isActive,
    setActive: (next) => {
      isActive = next;
      // An action may have outlived the last visit, and its end or start would have gone
      // unrecorded, so `busy` is set from the actual state.
      if (next) store.setState({ busy: isActing });
    },
    invalidate: () => {
      // Nothing is aborted here: running work stops when it next calls `requireCurrent`, as its
      // scope carries the older number.
      generation += 1;
    },
  };
}
