/*
 * Shapes purchases, boxes and box transfers into the records of the box service, and wraps lists
 * of them into its pages. Times that may still be missing go through toTime(), which lets null
 * pass. Addresses go through getAddress(), which gives them their checksum spelling and throws on
 * a malformed one.
 */
import { getAddress } from 'viem';
import type { BoxOrder } from './BoxSale';
import { PAYMENT_TOKEN } from './OrderPayments';
import { pageOf } from './orderRecords';
import type { TicketAccount } from './TicketAccount';
import type { BoxTransfer, TicketBox } from './TicketBoxes';
import { toTicketTime } from './ticketTime';

/**
 * Only reported to the client: pageOf() does the cutting and isn't given this number.
 */
const PAGE_SIZE = 20;
/**
 * The daily rates repeat those of TIERS in assetRecords.ts, so a change has to be made in both
 * places.
 */
const TIERS = {
  T1: { tier: 'PREVIEW', dailyRate: '0.005' },
  T2: { tier: 'PREMIERE', dailyRate: '0.006' },
  T3: { tier: 'PRESTIGE', dailyRate: '0.007' },
} as const;

/** The box service's own kind of page; `items` begin with the newest. */
export function boxPageOf<Item>(
  query: URLSearchParams,
  items: readonly Item[],
  toRecord: (item: Item) => unknown,
  now: number,
) {
  // The page's `items` are renamed to `list`, and `total` counts the whole list: 45 items give 45
  // on whichever page is asked for.
  const { items: list, ...page } = pageOf(query, items, toRecord);
  const serverTime = toTicketTime(now);
  return { ...page, list, pageSize: PAGE_SIZE, channel: '', total: items.length, serverTime };
}

/**
 * A verified payment shows in paymentVerifiedAt at once, but in paidAt only when the order is
 * completed. Until a transaction is bound, txHash carries a placeholder made from the order's
 * number. Three units of 10 Tickets at a price of 50 give a ticketCount of 30 and a paymentAmount
 * of '150'.
 */
export function toPurchaseRecord(order: BoxOrder) {
  const { number, requestId, terms, quantity, status, payer, receiver, txHash } = order;
  const { chainId, address, decimals } = PAYMENT_TOKEN;
  return {
    orderNo: number,
    requestId,
    saleTier: terms.tier,
    status,
    paymentSnapshot: {
      chainId: String(chainId),
      tokenAddress: address,
      tokenDecimals: decimals,
      payerAddress: getAddress(payer),
    },
    paidAt: status === 'completed' ? toTime(order.verifiedAt) : null,
    paymentVerifiedAt: toTime(order.verifiedAt),
    reservationExpiresAt: toTime(order.reservedUntil),
    txHash: txHash ?? `intent:${number}`,
    channel: 'app',
    productType: terms.productType,
    paymentAsset: 'USDT',
    quantity,
    ticketCount: quantity * terms.ticketsPerUnit,
    paymentAmount: String(quantity * terms.unitPrice),
    ptsTotal: '0',
    createdAt: toTicketTime(order.createdAt),
    receiverAddress: getAddress(receiver),
  };
}

/**
 * openedAt decides about the box and its Tickets alike. While it is null, Tickets show neither
 * tier nor serial number and a rate of '0', so a sealed box doesn't give away what is inside.
 */
export function toBoxRecord(box: TicketBox) {
  const { number, orderNo, createdAt, openedAt, tickets } = box;
  const revealedAt = toTime(openedAt);
  return {
    boxNo: number,
    orderNo,
    channel: 'app',
    status: openedAt === null ? 'sealed' : 'opened',
    createdAt: toTicketTime(createdAt),
    openedAt: revealedAt,
    tickets: tickets.map(({ id, tier }) =>
      openedAt === null
        ? { id: String(id), status: 'sealed', owned: true, dailyRate: '0' }
        : {
            id: String(id),
            serialNo: id,
            status: 'revealed',
            owned: true,
            ...TIERS[tier],
            revealedAt,
          },
    ),
  };
}

/**
 * The direction depends on who reads. Accounts are compared as objects, so the reader has to be
 * the very instance that the transfer holds.
 */
export function toBoxTransferRecord(transfer: BoxTransfer, reader: TicketAccount) {
  const { id, requestId, box, sender, recipient, time } = transfer;
  return {
    id: String(id),
    direction: sender === reader ? 'sent' : 'received',
    boxNo: box.number,
    requestId,
    recipientAddress: getAddress(recipient.address),
    ticketCount: box.tickets.length,
    channel: 'app',
    ptsAmount: '0',
    transferredAt: toTicketTime(time),
  };
}

function toTime(time: number | null): string | null {
  return time === null ? null : toTicketTime(time);
}
