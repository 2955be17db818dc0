/*
 * Checks transfer data of the box service and turns it into typed records, throwing when something
 * doesn't fit. The records build on each other: a history row is a receipt with an id and a
 * direction, and a receipt is an intent with a channel, an amount and a time, so a rule added to
 * the intent parser binds all three. Previews and lookups are also held against what was asked, so
 * an answer about another box or recipient is refused.
 */
import { type Address, getAddress, isAddress, zeroAddress } from 'viem';
import { boxRequestId, readBoxPage, ticketBoxNo, ticketBoxTime } from '../shared/boxValues';
import { ticketAmount, ticketId, ticketRecord } from '../ticketValues';
import {
  BOX_TRANSFER_OBSTACLES,
  type BoxTransferIntent,
  type BoxTransferPage,
  type BoxTransferPreview,
  type BoxTransferReceipt,
  type BoxTransferRecord,
} from './boxTransferRecords';
import { isBoxTicketCount } from './parseTicketBox';

const INVALID = 'Invalid Ticket Box transfer data';

/**
 * Whom a typed text names, in checksum form; null if nobody. An address in mixed case must have its
 * checksum right.
 */
export function readBoxRecipient(text: string): Address | null {
  const address = text.trim();
  // An address all in lower case passes and gets its capitals here, so later comparisons can be
  // plain string equality. The zero address counts as nobody.
  return isAddress(address) && address !== zeroAddress ? getAddress(address) : null;
}

export function parseBoxTransferIntent(value: unknown, boxNo: string): BoxTransferIntent {
  const record = ticketRecord(value);
  const { ticketCount } = record;
  // The given number is compared as it stands, so it must already have the form that ticketBoxNo
  // returns.
  if (ticketBoxNo(record.boxNo) !== boxNo || !isBoxTicketCount(ticketCount)) {
    throw invalidTransfer();
  }
  return {
    boxNo,
    requestId: boxRequestId(record.requestId),
    recipientAddress: parseRecipient(record.recipientAddress),
    ticketCount,
  };
}

export function parseBoxTransferPreview(
  value: unknown,
  boxNo: string,
  recipient: Address,
): BoxTransferPreview {
  const { ticketCount, canTransfer, reason, serverTime, ...asked } = ticketRecord(value);
  // The answer is brought into checksum form but the recipient asked for is not: a caller that
  // passes it in lower case gets an error even when both name the same address.
  const recipientAddress = parseRecipient(asked.recipientAddress);
  // A reason that isn't listed turns into null, which would read as no obstacle. The test below
  // therefore throws when canTransfer is false and nothing was found in the list.
  const obstacle = BOX_TRANSFER_OBSTACLES.find((known) => known === reason) ?? null;
  const isSound =
    asked.boxNo === boxNo &&
    recipientAddress === recipient &&
    isBoxTicketCount(ticketCount) &&
    (canTransfer === true ? reason === '' : canTransfer === false && obstacle !== null);
  if (!isSound) throw invalidTransfer();
  // The time is not part of the result, so this call matters only when it throws.
  ticketBoxTime(serverTime);
  return { boxNo, recipientAddress, ticketCount, obstacle };
}

/** Null when the service has done no transfer for the request. */
export function parseBoxTransferLookup(
  value: unknown,
  intent: BoxTransferIntent,
): BoxTransferReceipt | null {
  const { found, transfer } = ticketRecord(value);
  // Null can make createTicketBoxTransfer drop a refused intent, so both fields must agree. An
  // answer with found false and a transfer filled in falls through to the throw below.
  if (found === false && transfer === null) return null;
  if (found !== true) throw invalidTransfer();
  const receipt = parseReceipt(transfer);
  const isAsked =
    receipt.boxNo === intent.boxNo &&
    receipt.requestId === intent.requestId &&
    receipt.recipientAddress === intent.recipientAddress &&
    receipt.ticketCount === intent.ticketCount;
  if (!isAsked) throw invalidTransfer();
  return receipt;
}

export function parseBoxTransferHistory(value: unknown, page: number): BoxTransferPage {
  const { list, nextPage } = readBoxPage(value, page, INVALID);
  const items = list.map(parseRecord);
  // Rows with the ids 7, 8 and 7 make a set of two against three items, and the whole page is
  // refused.
  if (new Set(items.map(({ id }) => id)).size !== items.length) throw invalidTransfer();
  return { page, nextPage, items };
}

function parseRecord(value: unknown): BoxTransferRecord {
  const { id, direction } = ticketRecord(value);
  if (direction !== 'sent' && direction !== 'received') throw invalidTransfer();
  return { ...parseReceipt(value), id: ticketId(id, INVALID), direction };
}

function parseReceipt(value: unknown): BoxTransferReceipt {
  const { boxNo, channel, ptsAmount, transferredAt } = ticketRecord(value);
  if (channel !== 'app' && channel !== 'dapp') throw invalidTransfer();
  // Nobody has named a box at this point, so the record's own number serves as the expected one.
  // Callers that asked for a certain box compare it themselves.
  return {
    ...parseBoxTransferIntent(value, ticketBoxNo(boxNo)),
    ptsAmount: ticketAmount(ptsAmount),
    transferredAt: ticketBoxTime(transferredAt),
  };
}

function parseRecipient(value: unknown): Address {
  const recipient = typeof value === 'string' ? readBoxRecipient(value) : null;
  if (!recipient) throw invalidTransfer();
  return recipient;
}

function invalidTransfer(): Error {
  return new Error(INVALID);
}
