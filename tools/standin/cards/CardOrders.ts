/*
 * Keeps the reservations of cards from their opening until they are reserved or closed. reserve,
 * claim and changeNetwork first look for an order with the same request id and otherwise open a
 * new one. bind hands the hash of a payment to OrderPayments, whose outcome comes back through
 * settle. Time limits and payments are noticed when advance runs, so it has to be called again and
 * again. Orders are changed in place and never leave the list.
 */
import { getAddress, type Hex, parseUnits } from 'viem';
import { PaymentKind } from '@/wallet/order-payments/paymentData';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { OrderPayments, type PaidOrder, type PaymentOutcome } from '../ticket/OrderPayments';
import type { TicketAccount } from '../ticket/TicketAccount';
import { toTicketTime } from '../ticket/ticketTime';
import { ApiCode, ApiRefusal } from '../wallet-core/envelope';
import type { CardDesign } from './cardDesign';
import { cardRefusal } from './cardRefusal';
import {
  agreements,
  CARD_TYPES,
  type CardType,
  type PaymentOption,
  paymentOptions,
} from './cardTerms';

const TIME_TO_PAY = 15 * 60_000;

type Texts = Record<string, string | undefined>;

export type CardOrder = PaidOrder & {
  account: TicketAccount;
  requestId: string;
  cardType: CardType;
  finish: string | null;
  /** Null for a free card. */
  option: PaymentOption | null;
  agreement: (typeof agreements)[number];
  referralCode: string;
  status: 'pending_payment' | 'payment_submitted' | 'payment_review' | 'reserved' | 'closed';
  createdAt: number;
  expiresAt: number;
  /**
   * Filled while the status is 'reserved' and null otherwise; settle keeps the two together.
   */
  reservedAt: number | null;
  design: CardDesign | null;
};

const OUTCOMES = {
  paid: 'reserved',
  failed: 'closed',
  cancelled: 'closed',
  mismatch: 'payment_review',
} as const satisfies Record<PaymentOutcome, CardOrder['status']>;

/** Reservations of cards, each paid by one transfer that names it. */
export class CardOrders {
  /** The oldest first. */
  private readonly orders: CardOrder[] = [];
  private readonly payments: OrderPayments<CardOrder>;

  constructor(
    private readonly conditions: Conditions,
    chains: EvmChains,
  ) {
    this.payments = new OrderPayments({
      chains,
      kind: PaymentKind.Card,
      numberName: 'orderNo',
      // A payment that does not match leads to 'payment_review' and not to 'closed', so it still
      // needs a decision.
      onMined: (order, outcome) => this.settle(order, OUTCOMES[outcome]),
    });
  }

  /** The newest first. */
  listOf(account: TicketAccount): CardOrder[] {
    // filter makes a new array, so reverse leaves the shared list in its order.
    return this.orders.filter((order) => order.account === account).reverse();
  }

  /**
   * The list itself and not a copy: orders opened later show up in it.
   */
  list(): readonly CardOrder[] {
    return this.orders;
  }

  get(account: TicketAccount, number: string): CardOrder {
    // Searches the account's own orders, so the number of somebody else's order is answered like
    // one that does not exist.
    const found = this.listOf(account).find((order) => order.number === number);
    if (!found) throw new ApiRefusal(404, ApiCode.missing, 'No such order');
    return found;
  }

  findByRequest(account: TicketAccount, requestId: string): CardOrder | null {
    return this.listOf(account).find((order) => order.requestId === requestId) ?? null;
  }

  /** A repeated request brings back the order that it made. */
  reserve(account: TicketAccount, request: Texts): CardOrder {
    const { requestId = '', cardType } = request;
    const known = this.findByRequest(account, requestId);
    // Comes before the checks on the sale, so that a retry still finds its order after sales have
    // closed or the cards have run out.
    if (known) return known;
    const { salesOpen, launchCardsLeft } = this.conditions.cards;
    if (!salesOpen) throw cardRefusal('UCARD_NOT_OPEN');
    if (cardType !== 'virtual' && cardType !== 'physical') throw cardRefusal('UCARD_CARD_INVALID');
    if (cardType === 'virtual' && !launchCardsLeft) throw cardRefusal('UCARD_LAUNCH_SOLD_OUT');
    // An unpaid physical order counts too; closing it makes room for another. Virtual cards have
    // no such limit.
    const owned = this.listOf(account).find(
      (order) => order.cardType === 'physical' && order.status !== 'closed',
    );
    if (cardType === 'physical' && owned) {
      throw cardRefusal('UCARD_PHYSICAL_LIMIT', { orderNo: owned.number });
    }
    // findOption runs before open, so a refused way of paying leaves no order behind.
    return this.open(account, request, cardType, findOption(request));
  }

  claim(account: TicketAccount, request: Texts): CardOrder {
    const known = this.findByRequest(account, request.requestId ?? '');
    // Must come before the check on earlier claims, which would otherwise refuse the retry of a
    // claim that succeeded.
    if (known) return known;
    if (this.claimedBy(account)) throw cardRefusal('UCARD_FREE_ALREADY_CLAIMED');
    if (this.conditions.cards.freeCard !== 'eligible') throw cardRefusal('UCARD_FREE_INELIGIBLE');
    // Without an option the order has amount 0 and no token. Nothing will be mined for it, so it
    // is settled right here.
    const order = this.open(account, request, 'virtual', null);
    this.settle(order, 'reserved');
    return order;
  }

  claimedBy(account: TicketAccount): CardOrder | undefined {
    // A missing option is the mark of a free card. The status is not asked, so a closed one still
    // counts as claimed.
    return this.listOf(account).find((order) => order.option === null);
  }

  /** An order that is paid in another way is another order. */
  changeNetwork(order: CardOrder, request: Texts): CardOrder {
    const known = this.findByRequest(order.account, request.requestId ?? '');
    if (known) return known;
    const option = findOption(request);
    // Once a hash is bound, a payment may be under way, and closing the order would orphan it.
    if (order.status !== 'pending_payment' || order.txHash)
      throw cardRefusal('UCARD_NETWORK_LOCKED');
    if (option.id === order.option?.id) throw cardRefusal('UCARD_NETWORK_UNCHANGED');
    order.status = 'closed';
    const { agreement, referralCode, finish } = order;
    const terms = { agreementRef: agreement.ref, referralCode, cardFinish: finish ?? undefined };
    // What the request names wins over the terms taken from the old order. The request id comes
    // from the request, so a retry finds the new order.
    const next = this.open(order.account, { ...terms, ...request }, order.cardType, option);
    // Another way of paying gives no more time.
    next.expiresAt = order.expiresAt;
    return next;
  }

  /** The transaction that pays the order. */
  preflight(order: CardOrder) {
    // A free card has no option and therefore nothing to pay.
    if (order.status !== 'pending_payment' || !order.option)
      throw cardRefusal('UCARD_PAYMENT_CLOSED');
    return {
      chainId: order.option.chainId,
      from: getAddress(order.payer),
      to: order.option.tokenAddress,
      data: this.payments.dataFor(order),
      value: '0x0',
    };
  }

  /** An order keeps the first hash that it is given. */
  bind(order: CardOrder, txHash: string): void {
    // Telling the same hash again is no error, even after the order has been settled.
    if (order.txHash === txHash) return;
    if (order.txHash) throw cardRefusal('UCARD_HASH_CONFLICT');
    if (order.status !== 'pending_payment') throw cardRefusal('UCARD_PAYMENT_CLOSED');
    order.status = 'payment_submitted';
    this.payments.expect(order, txHash as Hex);
  }

  /** Ends what nobody paid in time, and looks for payments on the chain. */
  async advance(): Promise<void> {
    for (const order of this.orders) {
      // The moment of expiry itself is already late. An order whose payment was submitted is left
      // alone, however long the chain takes.
      const isLate = order.expiresAt <= this.conditions.now();
      if (order.status === 'pending_payment' && isLate) order.status = 'closed';
    }
    await this.payments.advance();
  }

  /** As if somebody at the service had decided so; concerns the newest order. */
  decide(status: string): void {
    const order = this.orders.at(-1);
    // Without orders nothing happens. The status is taken as given; the cast checks nothing.
    if (order) this.settle(order, status as CardOrder['status']);
  }

  private open(
    account: TicketAccount,
    request: Texts,
    cardType: CardType,
    option: PaymentOption | null,
  ): CardOrder {
    // The reference names one language version, such as ucard-1-en, and the order keeps that very
    // agreement.
    const agreement = agreements.find(({ ref }) => ref === request.agreementRef);
    if (!agreement) throw cardRefusal('UCARD_AGREEMENT_CHANGED');
    const now = this.conditions.now();
    // The number ends in the count of orders so far, at least three digits: the third order gets
    // 002. As orders are never removed, two made at the same moment still differ. The amount is in
    // the token's smallest units: a price of 10 with 6 decimals becomes 10000000.
    const order: CardOrder = {
      number: `UC${toTicketTime(now).replace(/\D/g, '')}${String(this.orders.length).padStart(3, '0')}`,
      payer: account.address,
      receiver: (option?.receiverAddress ?? '0x') as Hex,
      amount: option ? parseUnits(CARD_TYPES[cardType].price, option.tokenDecimals) : 0n,
      ...(option && { token: { chainId: Number(option.chainId), address: option.tokenAddress } }),
      txHash: null,
      account,
      requestId: request.requestId ?? '',
      cardType,
      finish: request.cardFinish ?? null,
      option,
      agreement,
      referralCode: request.referralCode ?? '',
      status: 'pending_payment',
      createdAt: now,
      expiresAt: now + TIME_TO_PAY,
      reservedAt: null,
      design: null,
    };
    this.orders.push(order);
    return order;
  }

  private settle(order: CardOrder, status: CardOrder['status']): void {
    order.status = status;
    order.reservedAt = status === 'reserved' ? this.conditions.now() : null;
  }
}

/**
 * A request with chain 56 alone means 56:USDT. One that names 56:USDC together with chain 1 is
 * refused, and so is one without a chain.
 */
function findOption({ chainId, paymentOptionId = `${chainId}:USDT` }: Texts): PaymentOption {
  const option = paymentOptions.find(({ id }) => id === paymentOptionId);
  if (!option || option.chainId !== chainId) throw cardRefusal('UCARD_PAYMENT_OPTION_UNAVAILABLE');
  return option;
}
