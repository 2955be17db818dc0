/*
 * Keeps the boxes of Tickets that accounts own: it adds them sealed, opens them and passes them
 * from one account to another. Each of these steps is booked on the accounts as a change of the
 * 'sealed' asset, and opening turns the sealed Tickets into T1, T2 and T3 balances. All boxes stay
 * in one shared list, where the owner and openedAt of a box say who has it now and whether it is
 * still sealed. Opening and sending carry a request id, so repeating the recorded request changes
 * nothing.
 */
import { getAddress, isAddress } from 'viem';
import type { Conditions } from '../conditions';
import { ApiCode, ApiRefusal, invalidRequest, refusal } from '../wallet-core/envelope';
import { readTexts } from './orderRequests';
import type { TicketAccount } from './TicketAccount';
import { DAY } from './ticketTime';

/** Has a funds account, so boxes can be given to it. */
export const FRIEND = '0x9a8B7c6D5E4F3a2b1C0d9E8f7a6B5c4D3e2F1A0b'.toLowerCase();

/**
 * Has to equal the length of each row in CONTENTS: this number is booked as sealed, while the
 * opened amounts are counted from the row.
 */
export const TICKETS_PER_BOX = 5;
/** What the boxes hold, in turns. */
const CONTENTS = [
  ['T1', 'T2', 'T1', 'T1', 'T3'],
  ['T1', 'T1', 'T2', 'T1', 'T1'],
] as const;
const FIRST_SERIAL = 80_001;

export type TicketBox = {
  number: string;
  orderNo: string;
  owner: TicketAccount;
  createdAt: number;
  openedAt: number | null;
  /**
   * Empty until the box is opened, then the id that open() compares with a repeated request.
   */
  openRequestId: string;
  tickets: { id: number; tier: 'T1' | 'T2' | 'T3' }[];
};

export type BoxTransfer = {
  id: number;
  requestId: string;
  box: TicketBox;
  sender: TicketAccount;
  recipient: TicketAccount;
  time: number;
};

/** The Ticket boxes of everybody, and how they changed hands. */
export class TicketBoxes {
  /** Both lists begin with the oldest. */
  private readonly boxes: TicketBox[] = [];
  private readonly transfers: BoxTransfer[] = [];

  constructor(private readonly conditions: Conditions) {}

  /** A newcomer has bought one box before. */
  recallPast(account: TicketAccount): void {
    this.add(account, `BX${account.userId}`, this.conditions.now() - 2 * DAY);
  }

  add(owner: TicketAccount, orderNo: string, time: number): void {
    // The place in the list decides the number, the contents and the Ticket ids, so a box must
    // never be removed. Index 1 gives TB000002, the second row of contents and the ids 80006 to
    // 80010.
    const index = this.boxes.length;
    owner.book('box', time, [{ asset: 'sealed', available: TICKETS_PER_BOX }]);
    const contents = CONTENTS[index % CONTENTS.length] ?? [];
    this.boxes.push({
      number: `TB${String(index + 1).padStart(6, '0')}`,
      orderNo,
      owner,
      createdAt: time,
      openedAt: null,
      openRequestId: '',
      tickets: contents.map((tier, place) => ({
        id: FIRST_SERIAL + index * TICKETS_PER_BOX + place,
        tier,
      })),
    });
  }

  /** The newest first. */
  listOf(account: TicketAccount): TicketBox[] {
    // filter() makes a new array, so reverse() leaves the shared list in its order.
    return this.boxes.filter(({ owner }) => owner === account).reverse();
  }

  get(account: TicketAccount, number: string): TicketBox {
    // Looks only among the boxes that the account owns now, so a sender no longer finds a box
    // after giving it away.
    const found = this.listOf(account).find((box) => box.number === number);
    if (!found) throw new ApiRefusal(404, ApiCode.missing, 'No such box');
    return found;
  }

  /** The Tickets go into the owner's account. */
  open(box: TicketBox, body: unknown): void {
    const { requestId = '' } = readTexts(body);
    if (!/^bo-[\da-f]{32}$/.test(requestId)) throw invalidRequest('Invalid request id');
    // Stands before the check of openedAt, so a repeat of the request that opened the box passes
    // quietly, while a different id is refused.
    if (box.openRequestId === requestId) return;
    if (box.openedAt !== null) throw refusal('The box is open already');
    const time = this.conditions.now();
    box.openedAt = time;
    box.openRequestId = requestId;
    const entries = (['T1', 'T2', 'T3'] as const).map((asset) => ({
      asset,
      available: box.tickets.filter(({ tier }) => tier === asset).length,
    }));
    // The whole box leaves the sealed balance in the booking that adds its Tickets. The first row
    // of contents gives sealed -5, T1 3, T2 1 and T3 1.
    const sealed = { asset: 'sealed', available: -TICKETS_PER_BOX } as const;
    box.owner.book('box_open', time, [sealed, ...entries]);
  }

  /** `findAccount` knows who has a funds account. */
  preview(box: TicketBox, address: string, findAccount: (address: string) => TicketAccount | null) {
    // Accepts an address without a valid checksum; the lookup uses lower case and the answer the
    // checksummed form.
    if (!isAddress(address, { strict: false })) throw invalidRequest('Invalid recipient');
    const recipient = findAccount(address.toLowerCase());
    const isOwn = recipient === box.owner;
    // The first reason that applies wins: an opened box offered to its own owner is reported as
    // 'opened', not 'self'.
    const reason =
      (box.openedAt !== null && 'opened') ||
      (isOwn && 'self') ||
      (recipient === null && 'recipient_unregistered') ||
      '';
    return {
      boxNo: box.number,
      recipientAddress: getAddress(address),
      ticketCount: box.tickets.length,
      canTransfer: reason === '',
      reason,
    };
  }

  transfer(sender: TicketAccount, number: string, requestId: string, recipient: TicketAccount) {
    if (!/^bt-[\da-f]{32}$/.test(requestId)) throw invalidRequest('Invalid request id');
    // Has to come before get(): after the first transfer the box belongs to the recipient, and a
    // repeat would end as a missing box.
    if (this.findTransfer(sender, requestId)) return;
    const box = this.get(sender, number);
    if (box.openedAt !== null || recipient === sender) throw refusal('This box cannot go there');
    const id = this.transfers.length + 1;
    const time = this.conditions.now();
    sender.book('box_sent', time, [{ asset: 'sealed', available: -TICKETS_PER_BOX }]);
    recipient.book('box_received', time, [{ asset: 'sealed', available: TICKETS_PER_BOX }]);
    this.transfers.push({ id, requestId, box, sender, recipient, time });
    // The transfer record points to this same box object, so its box shows the latest owner, while
    // sender and recipient keep what was true at the time.
    box.owner = recipient;
  }

  /** The newest first. */
  transfersOf(account: TicketAccount): BoxTransfer[] {
    return this.transfers
      .filter(({ sender, recipient }) => sender === account || recipient === account)
      .reverse();
  }

  findTransfer(sender: TicketAccount, requestId: string): BoxTransfer | null {
    // Request ids count for each sender separately, so two senders may use the same one.
    const isAsked = (item: BoxTransfer) => item.sender === sender && item.requestId === requestId;
    return this.transfers.find(isAsked) ?? null;
  }
}
