/*
 * Turns the transfer calls of the box service into typed functions: preview, lookup, transfer and
 * history. Each builds a path and sends it through requestBoxService; the three that read pass the
 * answer to a parser along with what was asked for, so that an answer about something else can be
 * rejected. No state is kept here.
 */
import type { Address } from 'viem';
import { type BoxServiceAccess, requestBoxService } from '../shared/boxService';
import { BOX_PAGE_SIZE, requireBoxPage, ticketBoxNo } from '../shared/boxValues';
import type {
  BoxTransferIntent,
  BoxTransferPage,
  BoxTransferPreview,
  BoxTransferReceipt,
} from './boxTransferRecords';
import {
  parseBoxTransferHistory,
  parseBoxTransferLookup,
  parseBoxTransferPreview,
} from './parseBoxTransfer';

/** Whether the box may go to this address; changes nothing. */
export async function previewTicketBoxTransfer(
  access: BoxServiceAccess,
  boxNo: string,
  recipient: Address,
): Promise<BoxTransferPreview> {
  // The recipient needs no encoding, as an address consists of 0x and hex digits.
  const path = `/units/${ticketBoxNo(boxNo)}/transfer-preview?recipientAddress=${recipient}`;
  return parseBoxTransferPreview(await requestBoxService(access, path), boxNo, recipient);
}

export async function lookupTicketBoxTransfer(
  access: BoxServiceAccess,
  intent: BoxTransferIntent,
): Promise<BoxTransferReceipt | null> {
  const path = `/transfers/${encodeURIComponent(intent.requestId)}`;
  return parseBoxTransferLookup(await requestBoxService(access, path), intent);
}

/** The service gives a box away once, however often it gets the same request. */
export async function transferTicketBox(
  access: BoxServiceAccess,
  { boxNo, requestId, recipientAddress }: BoxTransferIntent,
): Promise<void> {
  // The Ticket count of the intent isn't sent. The answer is dropped, so callers learn the outcome
  // from lookupTicketBoxTransfer.
  const body = { requestId, recipientAddress };
  await requestBoxService(access, `/units/${ticketBoxNo(boxNo)}/transfer`, body);
}

export async function fetchTicketBoxTransfers(
  access: BoxServiceAccess,
  page: number,
): Promise<BoxTransferPage> {
  // Checks the page number before anything is sent.
  requireBoxPage(page, '');
  const path = `/transfers?page=${page}&pageSize=${BOX_PAGE_SIZE}`;
  return parseBoxTransferHistory(await requestBoxService(access, path), page);
}
