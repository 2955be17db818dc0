/*
 * Joins the reservation form, the tabs, the payment sheet and the receipt into one page state, and
 * turns the holder's actions into controller calls. A receipt shows when `receiptOrigin` is set
 * and the controller has an order; the origin also decides where going back leads. Payment runs
 * from `openPayment` through `checkout` to either `payReceipt` or `reserveAndPay`, and both end in
 * `payFor`.
 */
import { useState } from 'react';
import { isAppLanguage } from '@/config/preferences';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useLanguage } from '@/ui/i18n/t';
import type { UCardController } from '../controller/ucardController';
import type { UCardLocale } from '../records/cardValues';
import type { UCardOrder } from '../records/order';
import type { UCardPaymentOption } from '../records/paymentOptions';
import type { ReservationPath } from './reservationOffer';
import { useReservation } from './useReservation';

export const UCARD_TABS = ['reserve', 'cards', 'orders', 'referrals'] as const;
export type UCardTab = (typeof UCARD_TABS)[number];

/** Where the shown receipt was opened. */
type ReceiptOrigin = 'checkout' | 'orders' | 'cards';

/** Where the holder is on the page, and the steps that lead on. */
export function useUCardPage(funds: TicketFundsController, controller: UCardController) {
  const language = useLanguage();
  const locale: UCardLocale = isAppLanguage(language) ? language : 'en';
  const reservation = useReservation(controller, locale);
  const [tab, setTab] = useState<UCardTab>('reserve');
  const [receiptOrigin, setReceiptOrigin] = useState<ReceiptOrigin | null>(null);
  /** What the payment sheet is open for. */
  const [paymentFor, setPaymentFor] = useState<'receipt' | 'reservation' | null>(null);

  const { order, config, pendingRequest } = controller;
  const isIdle = !controller.busy && !controller.loading;
  // Both are needed: the origin is set before a new order exists, and the controller can be
  // without an order while the origin still stands.
  const isReceiptShown = receiptOrigin !== null && order !== null;

  // Clears the receipt and the reservation along with the move, so callers that want a receipt on
  // the new tab have to set its origin afterwards.
  const showTab = (next: UCardTab) => {
    setReceiptOrigin(null);
    reservation.leave();
    setTab(next);
  };

  // For tabs that the holder picks; moves made by the page itself use `showTab` and don't load
  // referrals.
  const selectTab = (next: UCardTab) => {
    showTab(next);
    if (next === 'referrals' && funds.session) void controller.loadReferrals();
  };

  const startReservation = async (kind: ReservationPath) => {
    if (!funds.session || !isIdle) return;
    // An open order or pending request has to be put aside by the controller first. If that
    // doesn't succeed, the holder is taken to the orders, with the receipt open if there is an
    // order.
    if ((order || pendingRequest) && !(await controller.newReservation())) {
      showTab('orders');
      if (order) setReceiptOrigin('orders');
      return;
    }
    showTab('reserve');
    reservation.begin(kind);
  };

  // Takes undefined because creating an order or changing its network may yield none; then nothing
  // is paid.
  const payFor = async (paid: UCardOrder | undefined) => {
    if (paid) await controller.pay(paid);
  };

  const payReceipt = async (option: UCardPaymentOption, paymentOptionId?: typeof option.id) => {
    if (order?.receiptType !== 'paid_reservation') return;
    // The order can be paid as it stands only with the option it was made for. Any other option
    // first changes the network, and the order that comes back is the one paid.
    const isSame = order.paymentSnapshot.paymentOptionId === option.id;
    await payFor(isSame ? order : await controller.changeNetwork(option.chainId, paymentOptionId));
  };

  const reserveAndPay = async (option: UCardPaymentOption, paymentOptionId?: typeof option.id) => {
    const { agreement, canReserve, path, isAccepted, cardType, finish } = reservation;
    const isReady = canReserve && path === 'paid' && isAccepted && controller.identity;
    if (!agreement || !isReady || order || pendingRequest) return;
    // Set before the request, so the receipt appears as soon as the controller has the order,
    // while the payment is still to come.
    setReceiptOrigin('checkout');
    const created = await controller.create({
      cardType,
      cardFinish: finish,
      chainId: option.chainId,
      ...(paymentOptionId && { paymentOptionId }),
      customName: '',
      referralCode: reservation.referralCode.trim(),
      agreementRef: agreement.ref,
      locale,
    });
    await payFor(created);
  };

  return {
    locale,
    reservation,
    tab,
    paymentFor,
    isReceiptShown,
    /** Nothing leads out of these but a step back. */
    isSubFlow: isReceiptShown || (tab === 'reserve' && reservation.step !== 'choose'),
    /** Nothing that fails while cards are only looked at concerns the holder. */
    showsErrors: isReceiptShown || tab !== 'reserve' || reservation.step !== 'choose',
    selectTab,
    startReservation,
    openPayment: setPaymentFor,
    closePayment: () => setPaymentFor(null),

    checkout: async (option: UCardPaymentOption) => {
      if (!isIdle || !paymentFor) return;
      // The sheet closes before the work starts. `paymentFor` keeps its value within this call, so
      // the choice below still sees what the sheet was open for.
      setPaymentFor(null);
      // Without support for option ids the field is left out of the new order, and the chain alone
      // names the option.
      const optionId = config?.paymentOptionsSupported ? option.id : undefined;
      await (paymentFor === 'receipt' ? payReceipt : reserveAndPay)(option, optionId);
    },

    claimFree: async () => {
      const { agreement, canReserve, isAccepted, finish } = reservation;
      if (!isIdle || !agreement || !canReserve || !isAccepted) return;
      setReceiptOrigin('checkout');
      await controller.claimFree({
        cardFinish: finish,
        customName: '',
        agreementRef: agreement.ref,
        locale,
      });
    },

    openOrder: async (listed: UCardOrder) => {
      // The origin changes only after the order could be viewed; otherwise the page stays as it
      // is.
      if (await controller.viewOrder(listed))
        setReceiptOrigin(tab === 'cards' ? 'cards' : 'orders');
    },

    viewBenefit: async () => {
      if (await controller.viewBenefit()) setReceiptOrigin('cards');
    },

    /** Finishes a request that an earlier visit has left. */
    recoverRequest: async () => {
      // A network change is settled by a refresh alone; no order is created or claimed for it.
      if (controller.networkChange) {
        if (order) setReceiptOrigin('orders');
        await controller.refresh();
        return;
      }
      const { pendingFreeRequest, claimFree, create } = controller;
      // Called without details, unlike the calls above; the controller's pending request decides
      // which of the two it is.
      const found = await (pendingFreeRequest ? claimFree() : create());
      if (found) setReceiptOrigin(tab === 'reserve' ? 'checkout' : 'orders');
    },

    goBack: () => {
      if (controller.busy) return;
      if (!isReceiptShown) {
        // Drops an origin whose order never came, so that an order arriving later doesn't open a
        // receipt by surprise.
        setReceiptOrigin(null);
        reservation.goBack();
        return;
      }
      // A checkout that ended in a reserved card leads to the cards, as does a receipt opened from
      // there. An order from checkout in any other status leads to the orders.
      const isNewCard = receiptOrigin === 'checkout' && order.status === 'reserved';
      showTab(receiptOrigin === 'cards' || isNewCard ? 'cards' : 'orders');
    },
  };
}

export type UCardPage = ReturnType<typeof useUCardPage>;
