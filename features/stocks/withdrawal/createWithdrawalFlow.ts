/*
 * Keeps the state of a stock withdrawal in a vanilla zustand store and moves it from estimate to
 * review, signature, sending and follow-up. `load` opens a client, then either resumes the
 * withdrawal that is still marked or fetches an estimate to fill the form. `openReview` fixes the
 * terms, `confirm` has them signed and sent, and `poll` asks how they stand until `startAnother`
 * can clear them. These three user steps share the `busy` lock in `run`, while `load` and `poll`
 * have guards of their own. The ports can be exchanged by `connect`, so actions read them when
 * they run.
 */
import { createStore, type StoreApi } from 'zustand/vanilla';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import type { WalletAuthorization } from '@/wallet/signing/walletAuthorization';
import type { PelvastraWithdrawalRequest } from '../session/types';
import {
  openPelvastraWithdrawalClient,
  type WithdrawalClient,
} from './openPelvastraWithdrawalClient';
import type { WithdrawalEstimate, WithdrawalNetwork } from './readWithdrawalEstimate';
import { isMoreThanAvailable, isValidAmountText, readPayout } from './withdrawalAmounts';
import { matchesStockWithdrawalNetwork } from './withdrawalNetworks';
import {
  stockWithdrawalOutcome,
  type WithdrawalOrder,
  type WithdrawalTerms,
} from './withdrawalRecords';

export interface WithdrawalPorts {
  request: PelvastraWithdrawalRequest;
  baseUrl: string;
  authorization: Pick<WalletAuthorization, 'scopeForCurrent' | 'authenticate'>;
}

/** What the user is asked to confirm. */
export interface WithdrawalReview {
  terms: WithdrawalTerms;
  network: WithdrawalNetwork;
  /** Of the pledge amount. */
  unit: string;
}

export interface WithdrawalState {
  client: WithdrawalClient | null;
  /**
   * Stays null while a marked withdrawal is resumed, because `load` returns before it asks for an
   * estimate.
   */
  quote: WithdrawalEstimate | null;
  /** Of the chosen network; "" for none. */
  blockchain: string;
  /**
   * Text as typed. `changeAmount` stores it unchecked, and `openReview` tests it before use.
   */
  amount: string;
  review: WithdrawalReview | null;
  /** Of the withdrawal that is under way, or has just ended. */
  activeTerms: WithdrawalTerms | null;
  /**
   * Null beside a set `activeTerms` means that the withdrawal is followed but its status isn't
   * known yet.
   */
  order: WithdrawalOrder | null;
  error: MessageKey | null;
  isHistoryShown: boolean;
  /**
   * Set by `run` alone; a running `load` or `poll` doesn't show here.
   */
  busy: boolean;
}

export interface WithdrawalFlow {
  store: StoreApi<WithdrawalState>;
  connect: (ports: WithdrawalPorts) => void;
  load: () => Promise<void>;
  /** Whatever is running changes nothing any more. */
  leave: () => void;
  /** Asks how the withdrawal stands. */
  poll: () => Promise<void>;
  chooseNetwork: (blockchain: string) => void;
  changeAmount: (amount: string) => void;
  openReview: () => Promise<void>;
  dropReview: () => void;
  confirm: () => Promise<void>;
  startAnother: () => Promise<void>;
  showHistory: (isShown: boolean) => void;
  /** The history has learned something new of a withdrawal. */
  takeOrder: (order: WithdrawalOrder) => void;
}

const EMPTY_FORM = { quote: null, amount: '', activeTerms: null, order: null } as const;

/** One withdrawal at a time: agreed to, signed for, sent once, and followed to its end. */
export function createWithdrawalFlow(initial: WithdrawalPorts): WithdrawalFlow {
  const store = createStore<WithdrawalState>(() => ({
    ...EMPTY_FORM,
    client: null,
    blockchain: '',
    review: null,
    error: null,
    isHistoryShown: false,
    busy: false,
  }));
  const { getState, setState } = store;
  let ports = initial;
  // The token of the newest load. It stays set after that load has finished, because the client it
  // opened compares against it on later requests too; clearing it shuts that client.
  let loading: symbol | null = null;
  let isQuerying = false;

  // Reads the selected network anew at each call, since the user can switch it between two steps
  // of one action.
  const requireNetwork = ({ chainId }: WithdrawalNetwork) => {
    const { selectedNetwork } = getWalletSessionSnapshot();
    if (!matchesStockWithdrawalNetwork(selectedNetwork, chainId)) {
      throw new Error('PELVASTRA_WITHDRAWAL_NETWORK_MISMATCH');
    }
  };

  /** One action at a time; what it fails with is told by its own text. */
  const run = async (failureKey: MessageKey, action: () => Promise<void>) => {
    // A second action during a running one is dropped, not queued.
    if (getState().busy) return;
    setState({ busy: true, error: null });
    try {
      await action();
    } catch {
      // The error text is set only while the request still holds; otherwise the request is closed
      // instead.
      if (stillHolds(ports.request.requireCurrent)) setState({ error: failureKey });
      else ports.request.close();
    } finally {
      setState({ busy: false });
    }
  };

  const load = async () => {
    const own = Symbol('load');
    loading = own;
    setState({ error: null });
    try {
      const { request, baseUrl } = ports;
      // Handed to the client as its check. It fails once a newer load or `leave` has replaced the
      // token, and it stays bound to the request this load began with, even if `connect` brings
      // another.
      const requireCurrent = () => {
        if (loading !== own) throw new Error('PELVASTRA_WITHDRAWAL_CLOSED');
        request.requireCurrent();
      };
      const client = openPelvastraWithdrawalClient({
        baseUrl,
        wallet: request.wallet,
        requireCurrent,
      });
      setState({ client });
      // Looked up before any estimate: a withdrawal that is still marked has to be followed to its
      // end before the form is offered again.
      const pending = await client.pending();
      if (pending) {
        setState({ activeTerms: pending.terms, order: pending.order ?? null });
        return;
      }
      const quote = await client.estimate(request.hint);
      const payable = quote.networks.filter(({ decimals }) => decimals !== undefined);
      // Prefers the network already selected in the wallet, then the first payable one. With
      // payable networks A and B and the wallet on B, B is chosen; with the wallet on neither, A;
      // with none payable, "".
      const chosen =
        payable.find(({ chainId }) =>
          matchesStockWithdrawalNetwork(request.selectedNetwork, chainId),
        ) ?? payable[0];
      setState({ quote, blockchain: chosen?.blockchain ?? '' });
    } catch {
      // A load that was replaced or left stays silent, or its failure would cover the state of the
      // newer one.
      if (loading === own) setState({ error: 'pelvastra.withdrawal.loadFailed' });
    }
  };

  return {
    store,
    connect: (next) => {
      ports = next;
    },
    load,
    leave: () => {
      loading = null;
    },

    poll: async () => {
      const { client, activeTerms } = getState();
      // Overlapping polls are dropped, so a slow answer can't be followed by a second failure
      // handling of the same withdrawal.
      if (!client || !activeTerms || isQuerying) return;
      isQuerying = true;
      try {
        const order = await client.query(activeTerms.partnerRequestNo);
        setState({ order, error: null });
      } catch {
        if (loading === null) return;
        // The withdrawal is marked: the next sheet follows it.
        if (!stillHolds(ports.request.requireCurrent)) return ports.request.close();
        // A marker that can't be read may stand for money that moves.
        const isMarked = await client.pending().then(Boolean, () => true);
        // The marker is looked at again because the client's `query` removes it when the service
        // doesn't know the request and its challenge has expired. While it is there, `activeTerms`
        // stays, so the next poll can ask again.
        if (isMarked) {
          setState({ error: 'pelvastra.withdrawal.queryUnknown' });
          return;
        }
        // The service never got the request: it can be made again.
        setState({ activeTerms: null, order: null, isHistoryShown: false });
        // A resumed withdrawal left the form without an estimate, so one is fetched now. `load`
        // clears the error, which is why the failure text is set after it, and only if the load
        // worked; otherwise its own text stands.
        if (!getState().quote) await load();
        if (getState().quote) setState({ error: 'pelvastra.withdrawal.submitFailed' });
      } finally {
        isQuerying = false;
      }
    },

    chooseNetwork: (blockchain) => setState({ blockchain }),
    changeAmount: (amount) => setState({ amount }),

    openReview: () =>
      run('pelvastra.withdrawal.reviewFailed', async () => {
        const { client, quote: held, blockchain, amount } = getState();
        const { request } = ports;
        const { hint, wallet } = request;
        const chosen = held?.networks.find((network) => network.blockchain === blockchain);
        // Missing pieces or an invalid amount end quietly without a review. The checks after this
        // one throw and so lead to the failure text.
        if (!client || !held || !chosen || !isValidAmountText(amount)) return;
        if (isMoreThanAvailable(amount, held.available)) return;
        request.requireCurrent();
        requireNetwork(chosen);
        const isContract = hint.source === 'CONTRACT';
        // For a CONTRACT source the typed amount is the pledge: '10' goes to a new estimate as
        // `pledgeAmount`, and `readPayout` gets null in its place. For other sources the held
        // estimate serves, and '10' itself goes to `readPayout`.
        const quote = isContract
          ? await client.estimate(hint, { pledgeAmount: amount, blockchain })
          : held;
        const { network, payout } = readPayout(quote, blockchain, isContract ? null : amount);
        // Checked a second time, as the request or the network may have changed while the estimate
        // was awaited.
        request.requireCurrent();
        requireNetwork(network);
        // The request number is made once per review and travels with the terms through signing,
        // sending and every later query. Opening the review again makes a new one.
        const terms: WithdrawalTerms = {
          ...hint,
          destinationAddressId: wallet.id,
          partnerRequestNo: crypto.randomUUID(),
          userCode: quote.userCode,
          amount: payout,
          assetId: network.assetId,
          blockchain: network.blockchain,
          ...(isContract && { pledgeAmount: amount }),
        };
        setState({ review: { terms, network, unit: quote.unit } });
      }),
    dropReview: () => setState({ review: null }),

    confirm: async () => {
      const { client, review } = getState();
      if (!client || !review) return;
      // Taken from the state before `run` starts, since the action clears the review first.
      const { terms, network } = review;
      await run('pelvastra.withdrawal.submitFailed', async () => {
        setState({ review: null });
        const { authorization, request } = ports;
        const scope = authorization.scopeForCurrent();
        // Run by the client and the signing step as well as here, so that account, network and
        // address are still those the user agreed to at each stage.
        const requireSigningScope = () => {
          scope.requireCurrent();
          requireNetwork(network);
          if (scope.address !== request.wallet.address) {
            throw new Error('PELVASTRA_WITHDRAWAL_SCOPE_CHANGED');
          }
        };
        // Decides what an unreadable marker means. Before `create` is called it counts as no
        // withdrawal, and the failure is passed on; afterwards the terms are followed as if sent.
        let isCreating = false;
        try {
          const prepared = await client.prepare(terms, requireSigningScope);
          const signature = await authorization.authenticate((authentication) =>
            signWalletOwnershipChallenge({
              accountId: scope.accountId,
              walletId: scope.walletId,
              expectedAddress: request.wallet.address,
              message: prepared.message,
              authentication,
              requireCurrent: requireSigningScope,
            }),
          );
          // Authentication may have kept the user busy for a while, so the scope is checked once
          // more before anything is sent.
          requireSigningScope();
          isCreating = true;
          const order = await prepared.create(signature);
          setState({ order, activeTerms: terms, isHistoryShown: true });
        } catch (failure) {
          // Once the request may have left, money may be moving, even if its marker can't be read.
          const unknown = () => (isCreating ? { terms, order: undefined } : null);
          const pending = await client.pending().catch(unknown);
          // Without a marker nothing is under way, and `run` shows the failed submission. With
          // one, its own terms are followed, which may be those of an earlier withdrawal that kept
          // this one from starting.
          if (!pending) throw failure;
          setState({
            activeTerms: pending.terms,
            order: pending.order ?? null,
            error: 'pelvastra.withdrawal.queryUnknown',
            isHistoryShown: true,
          });
        }
      });
    },

    startAnother: () =>
      run('pelvastra.withdrawal.queryUnknown', async () => {
        const { client, order } = getState();
        if (!client || !order || stockWithdrawalOutcome(order) === 'pending') return;
        // Must succeed before the form is emptied: were the marker still there, the `load` below
        // would resume the old withdrawal.
        await client.clearTerminal(order);
        setState(EMPTY_FORM);
        await load();
      }),

    showHistory: (isHistoryShown) => setState({ isHistoryShown }),
    takeOrder: (order) => {
      // The history also checks older withdrawals; their orders must not replace the status of the
      // active one.
      const isActive = getState().activeTerms?.partnerRequestNo === order.partnerRequestNo;
      if (isActive) setState({ order, error: null });
    },
  };
}
