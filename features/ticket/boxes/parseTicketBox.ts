/*
 * Turns answers about boxes into typed pages and lookups, and throws when an answer contradicts
 * itself or the question. Both ways lead through parseTicketBox, which has each Ticket checked
 * against the status of the box around it. Duplicates are looked for one level above the item:
 * Tickets within their box, boxes within their page.
 */
import BigNumber from 'bignumber.js';
import {
  boxRequestId,
  isWholeNumber,
  readBoxPage,
  requireBoxPage,
  ticketBoxNo,
  ticketBoxTime,
} from '../shared/boxValues';
import { ticketAmount, ticketId, ticketRecord } from '../ticketValues';
import type {
  BoxTicket,
  BoxTicketTier,
  TicketBox,
  TicketBoxFilter,
  TicketBoxLookup,
  TicketBoxPage,
} from './boxRecords';

const INVALID = 'Invalid Ticket Box data';
/**
 * Typed as unknown so that includes accepts an unchecked value. The comparison is strict: the
 * number 3 passes, the text '3' doesn't.
 */
const TICKET_COUNTS: readonly unknown[] = [3, 5];
/**
 * A tier without an entry becomes null. In an opened box that makes the Ticket invalid, so a new
 * tier of the service needs an entry here first.
 */
const TIERS: ReadonlyMap<unknown, BoxTicketTier> = new Map([
  ['PREVIEW', 'T1'],
  ['PREMIERE', 'T2'],
  ['PRESTIGE', 'T3'],
]);

/** A box holds so many Tickets, and no other number. */
export function isBoxTicketCount(value: unknown): value is number {
  return TICKET_COUNTS.includes(value);
}

export function parseTicketBoxPage(
  value: unknown,
  page: number,
  filter: TicketBoxFilter,
): TicketBoxPage {
  requireBoxPage(page, filter);
  const { answer, list, nextPage } = readBoxPage(value, page, INVALID);
  const { status: sentFilter, total, canOpenBox, serverTime } = answer;
  // The service repeats the filter it has applied; another one means that the list answers a
  // different question. canOpenBox is checked for its type but not handed on.
  const isAsked = sentFilter === filter && typeof canOpenBox === 'boolean';
  if (!isAsked || !isWholeNumber(total, 0)) throw invalidBoxData();
  ticketBoxTime(serverTime);
  const items = list.map(parseTicketBox);
  // One unfitting box spoils the page: with the filter 'opened', a single sealed box in the list
  // makes it throw.
  const isFitting =
    areDistinct(items.map(({ boxNo }) => boxNo)) &&
    items.every(({ status }) => filter === '' || status === filter);
  if (!isFitting) throw invalidBoxData();
  return { page, nextPage, total, items };
}

export function parseTicketBoxLookup(value: unknown, boxNo: string): TicketBoxLookup {
  const { box: sent, canOpen, openRequestId, serverTime } = ticketRecord(value);
  const box = parseTicketBox(sent);
  const isSealed = box.status === 'sealed';
  // An opened box that claims canOpen is refused. A sealed box may have canOpen false, so callers
  // can't work out canOpen from the status.
  const isSound =
    box.boxNo === boxNo &&
    typeof canOpen === 'boolean' &&
    (isSealed ? openRequestId === '' : !canOpen);
  if (!isSound) throw invalidBoxData();
  if (openRequestId !== '') boxRequestId(openRequestId);
  ticketBoxTime(serverTime);
  return { box, canOpen };
}

function parseTicketBox(value: unknown): TicketBox {
  const { boxNo, orderNo, channel, status, createdAt, openedAt, tickets } = ticketRecord(value);
  const isKnown =
    (status === 'sealed' || status === 'opened') && (channel === 'app' || channel === 'dapp');
  // The number of Tickets is checked before they are parsed: four entries throw here, however
  // sound each of them is.
  if (!isKnown || !Array.isArray(tickets) || !isBoxTicketCount(tickets.length)) {
    throw invalidBoxData();
  }
  const box: TicketBox = {
    boxNo: ticketBoxNo(boxNo),
    orderNo: ticketBoxNo(orderNo),
    channel,
    status,
    createdAt: ticketBoxTime(createdAt),
    openedAt: openedAt == null ? null : ticketBoxTime(openedAt),
    tickets: tickets.map((ticket) => parseTicket(ticket, status)),
  };
  // Serials not yet told are left out first. Five nulls would make a set of one against a length
  // of five, and the box would be refused for duplicates.
  const serials = box.tickets.map(({ serialNo }) => serialNo).filter((serial) => serial !== null);
  // Status and opening time must agree: a sealed box with a time is refused, and so is an opened
  // one without.
  const isSound =
    (status === 'sealed') === (box.openedAt === null) &&
    areDistinct(box.tickets.map(({ id }) => id)) &&
    areDistinct(serials);
  if (!isSound) throw invalidBoxData();
  return box;
}

/** A sealed box tells nothing of its Tickets but that they are there; an opened one tells all. */
function parseTicket(value: unknown, boxStatus: TicketBox['status']): BoxTicket {
  // The default makes a missing serialNo the same as null, so only one case is left to handle
  // below.
  const { id, status, owned, serialNo = null, tier, dailyRate, revealedAt } = ticketRecord(value);
  const ticket = {
    id: ticketId(id, INVALID),
    serialNo: serialNo === null ? null : parseSerial(serialNo),
    tier: TIERS.get(tier) ?? null,
    dailyRate: ticketAmount(dailyRate),
  };
  // Compared as a number, not as text, so that '0' and '0.00' are both zero.
  const rate = BigNumber(ticket.dailyRate);
  if (boxStatus === 'sealed') {
    const isUntold = (tier == null || tier === '') && revealedAt == null && rate.isZero();
    if (status !== 'sealed' || owned !== true || !isUntold) throw invalidBoxData();
    return { ...ticket, status, owned };
  }
  // The rate must lie above 0 and may reach 1: 0.015 and 1 pass, 0 and 1.2 throw.
  const isRevealed = ticket.serialNo !== null && ticket.tier !== null && rate.gt(0) && rate.lte(1);
  const isKnown = status === 'revealed' || status === 'consumed';
  // Here owned may be false, whereas a Ticket in a sealed box must still be owned.
  if (!isKnown || !isRevealed || typeof owned !== 'boolean') throw invalidBoxData();
  ticketBoxTime(revealedAt);
  return { ...ticket, status, owned };
}

function parseSerial(value: unknown): number {
  if (!isWholeNumber(value, 1)) throw invalidBoxData();
  return value;
}

function areDistinct(values: readonly unknown[]): boolean {
  return new Set(values).size === values.length;
}

function invalidBoxData(): Error {
  return new Error(INVALID);
}
