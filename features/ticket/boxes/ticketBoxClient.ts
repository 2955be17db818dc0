/*
 * Asks the box service for a page of boxes or a single box, and tells it to open one. Both reads
 * give the parser what was asked along with the answer, so that the two can be compared. Opening
 * returns nothing, so its outcome has to be read separately.
 */
import { type BoxServiceAccess, requestBoxService } from '../shared/boxService';
import { BOX_PAGE_SIZE, boxRequestId, requireBoxPage, ticketBoxNo } from '../shared/boxValues';
import type { TicketBoxFilter, TicketBoxLookup, TicketBoxPage } from './boxRecords';
import { parseTicketBoxLookup, parseTicketBoxPage } from './parseTicketBox';

export async function fetchTicketBoxes(
  access: BoxServiceAccess,
  page: number,
  filter: TicketBoxFilter,
): Promise<TicketBoxPage> {
  // Runs first because page and filter go into the query unescaped.
  requireBoxPage(page, filter);
  const query = `page=${page}&pageSize=${BOX_PAGE_SIZE}&status=${filter}`;
  return parseTicketBoxPage(await requestBoxService(access, `/units?${query}`), page, filter);
}

export async function fetchTicketBox(
  access: BoxServiceAccess,
  boxNo: string,
): Promise<TicketBoxLookup> {
  const answer = await requestBoxService(access, `/units/${ticketBoxNo(boxNo)}`);
  return parseTicketBoxLookup(answer, boxNo);
}

/** The service opens a box once, however often it gets the same request. */
export async function openTicketBox(
  access: BoxServiceAccess,
  boxNo: string,
  requestId: string,
): Promise<void> {
  // The id comes from the caller, who must send the same one when trying again.
  const body = { requestId: boxRequestId(requestId) };
  await requestBoxService(access, `/units/${ticketBoxNo(boxNo)}/open`, body);
}
