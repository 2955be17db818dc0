/*
 * Builds the state and actions behind the card screen of one holder. A shared core holds the store
 * and the ports, and consent, design reads and payment are set up around it. While the screen is
 * in front, an active app means a fresh start and any other app status means a stop; both go
 * through the same closures, so the interrupted flag survives from one visit to the next. Because
 * a payment may outlast the visit that began it, the set of payments being sent is followed as
 * well, and the end of the shown order's payment leads to another load.
 */
import type { StoreApi } from 'zustand/vanilla';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { appState } from '@/platform/app-state/appState';
import { paymentsBeingSent } from '@/wallet/order-payments/carryOutPayment';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { createBrowseActions } from './browseActions';
import { createPaymentConsent } from './createPaymentConsent';
import { createUCardCore, type UCardPorts } from './createUCardCore';
import { createDesignActions } from './designActions';
import { followDesign } from './followDesign';
import { loadUCard } from './loadUCard';
import { changePaymentNetwork } from './networkChange';
import { startNewReservation } from './newReservation';
import { createPaymentActions } from './paymentActions';
import { reservationActions } from './reservationActions';
import { watchSignature } from './signaturePresence';
import type { UCardActions } from './ucardController';
import type { UCardState } from './ucardState';
import { watchStanding } from './watchStanding';

export interface UCardStore {
  state: StoreApi<UCardState>;
  actions: UCardActions;
  /** Takes over what the screen is connected with now. */
  connect: (ports: UCardPorts) => void;
  /** Another wallet, account or network is selected. */
  selectionChanged: () => void;
  /** The screen comes to the front; gives what has to run when it goes. */
  enterScreen: () => () => void;
}

/** One holder's cards, for as long as the screen shows this holder. */
export function createUCardStore(initial: UCardPorts): UCardStore {
  const core = createUCardCore(initial);
  const { store } = core;
  const consent = createPaymentConsent(store);
  const design = followDesign(core);
  const payment = createPaymentActions(core, consent);
  /** A payment was running when the screen or the app was left. */
  let isPaymentInterrupted = false;
  watchSignature(core);
  watchStanding(core);

  const load = () => core.load((scope) => loadUCard(core, scope));

  const stop = () => {
    // Asked before anything is given up, because refusing the consent below may itself end the
    // payment. The flag is only ever raised here; loadAfterPayment lowers it.
    if (payment.isPaying()) isPaymentInterrupted = true;
    core.setActive(false);
    core.invalidate();
    consent.refuse('UCARD_SCOPE_CHANGED');
    design.stop();
    store.setState({
      busy: false,
      appearanceSaving: false,
      designSaving: false,
      reviewError: null,
    });
  };

  const start = async () => {
    // Clears what an earlier visit left behind, and marks a payment that still runs as interrupted
    // before the new visit begins.
    stop();
    core.setActive(true);
    // This has to follow setActive: the state change runs the design reads, which return at once
    // while the core is inactive. The higher reviewVersion makes a held review out of date, so it
    // is read again.
    store.setState(({ reviewVersion }) => ({
      error: null,
      fundingIssue: null,
      reviewVersion: reviewVersion + 1,
    }));
    await loadAfterPayment();
  };

  /** What was signed before the page was left goes on without it: only an unpaid order was interrupted. */
  const loadAfterPayment = async () => {
    const isLoaded = await load();
    const isOver = isLoaded && core.isActive() && !payment.isPaying();
    // The flag stays raised when the load failed, the page is gone or the payment still runs, so
    // that a later load can judge the order instead.
    if (!isOver || !isPaymentInterrupted) return;
    isPaymentInterrupted = false;
    // An order that has moved on, say to payment_submitted, gives no message: the payment got
    // through although the page was left.
    const isUnpaid = store.getState().order?.status === 'pending_payment';
    if (isUnpaid) store.setState({ error: 'UCARD_PAYMENT_RECHECK' });
  };

  /** A payment that an earlier visit has begun changes the order when it is done. */
  const followPayments = () =>
    paymentsBeingSent.subscribe((now, before) => {
      const { orderNo = '' } = store.getState().order ?? {};
      // A payment of the present visit is left out. Once stop has marked it as interrupted, it
      // counts as one of an earlier visit and its end is followed here.
      const isOwn = payment.isPaying() && !isPaymentInterrupted;
      // With order A on the screen, a change from {A, B} to {B} counts as the end, while one from
      // {A, B} to {A} does not.
      const hasEnded = before.has(orderNo) && !now.has(orderNo);
      if (hasEnded && core.isActive() && !isOwn) void loadAfterPayment();
    });

  return {
    state: store,
    connect: (ports) => {
      core.connect(ports);
      // The reads take the session from the ports but run by themselves only on state changes, so
      // new ports need this call.
      design.follow();
    },

    selectionChanged: () => {
      const { orderNo = '' } = store.getState().order ?? {};
      // Worked out before the invalidation. A payment whose order is already being sent goes on
      // and gets no message; one that has not come that far is told as stopped by the change.
      const isStopped = payment.isPaying() && !paymentsBeingSent.getState().has(orderNo);
      core.invalidate();
      consent.refuse('UCARD_SCOPE_CHANGED');
      const { recovery } = core.ports();
      recovery.cancel();
      recovery.dismissError();
      // When nothing was stopped the spread adds no key, so an error that is already shown stays.
      store.setState({ fundingIssue: null, ...(isStopped && { error: 'UCARD_CONTEXT_CHANGED' }) });
      if (core.isActive()) void load();
    },

    enterScreen: () => {
      const follow = (status: string) => (status === 'active' ? void start() : stop());
      if (appState.current() === 'active') void start();
      const endFollowing = appState.subscribe(follow);
      const leavePayments = followPayments();
      // The followers leave before stop runs, so a late app status or payment end cannot start
      // work for a page that is gone.
      return () => {
        endFollowing();
        leavePayments();
        stop();
      };
    },

    actions: {
      ...reservationActions(core),
      ...createBrowseActions(core),
      ...createDesignActions(core, design),
      pay: payment.pay,
      resume: payment.resume,
      newReservation: () => core.run((scope) => startNewReservation(core, scope)),
      changeNetwork: (chainId, paymentOptionId) =>
        core.run((scope) => changePaymentNetwork(core, scope, { chainId, paymentOptionId })),
      refresh: () => core.run(async () => void (await load())),
      switchWalletNetwork: (chainId) => {
        const { busy, config, order } = store.getState();
        const network = networkIdToNetwork(Number(chainId));
        // The order's own snapshot counts too, so a network that the config does not list can
        // still be chosen for an order that was made on it. Anything else is ignored without an
        // error.
        const offered = [
          ...(config?.paymentOptions ?? []),
          ...(config?.chains ?? []),
          order?.paymentSnapshot,
        ];
        if (busy || !network || !offered.some((option) => option?.chainId === chainId)) return;
        getWalletSessionActions().setSelectedNetwork(network);
        store.setState({ error: null, fundingIssue: null });
      },
      authorize: consent.authorize,
      submitCredential: consent.submitCredential,
      cancelPayment: () => consent.refuse('UCARD_AUTH_CANCELLED'),
      dismissError: () => store.setState({ error: null, fundingIssue: null }),
      reloadDesignReview: () =>
        store.setState(({ reviewVersion }) => ({
          reviewError: null,
          reviewVersion: reviewVersion + 1,
        })),
      // The number is part of the picture job's key, so raising it has the pictures without a uri
      // read again; those already there are kept.
      reloadDesignMedia: () =>
        store.setState(({ mediaVersion }) => ({ mediaVersion: mediaVersion + 1 })),
    },
  };
}
