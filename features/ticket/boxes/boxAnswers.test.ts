/*
 * Pins down which answers of the service the box parsers accept. The helpers build a valid answer
 * for a sealed or an opened box, and each case spoils one thing in it, so a failure points at a
 * single rule. The parsers throw on a bad answer as a whole and don't repair it, while
 * readBoxRecipient returns null for text that names no recipient.
 */
import { parseBoxTransferPreview, readBoxRecipient } from './parseBoxTransfer';
import { parseTicketBoxLookup } from './parseTicketBox';

const TIME = '2026-01-02T03:04:05Z';
const FRIEND = '0x52908400098527886E0F7030069857D2E4169EE7';

/**
 * Has no serial number, tier or time of revealing, which a sealed Ticket may leave out.
 */
const sealedTicket = (id: number) => ({
  id: String(id),
  owned: true,
  status: 'sealed',
  dailyRate: '0',
});
const revealed = { status: 'revealed', tier: 'PREVIEW', dailyRate: '1', revealedAt: TIME };
const openedTicket = (id: number) => ({ ...sealedTicket(id), ...revealed, serialNo: id });

function lookup(status: 'sealed' | 'opened', changes: { box?: object; ticket?: object } = {}) {
  const isSealed = status === 'sealed';
  const tickets: object[] = [1, 2, 3].map(isSealed ? sealedTicket : openedTicket);
  // Only the first Ticket is changed. That is how duplicates arise: the id "2" or the serial
  // number 2 on it collides with the second Ticket.
  tickets[0] = { ...tickets[0], ...changes.ticket };
  // The changes are spread last, so they also override the tickets and the opening time.
  const box = {
    ...{ boxNo: 'B-1', orderNo: 'O-1', channel: 'app', status, createdAt: TIME, tickets },
    ...(isSealed ? {} : { openedAt: TIME }),
    ...changes.box,
  };
  return { box, canOpen: isSealed, openRequestId: '', serverTime: TIME };
}

test('a box shows what it is allowed to show', () => {
  // A serial number is kept if the service sends one and is null if it doesn't, even in a sealed
  // box.
  expect(parseTicketBoxLookup(lookup('sealed', { ticket: { serialNo: 7 } }), 'B-1')).toMatchObject({
    canOpen: true,
    box: { openedAt: null, tickets: [{ serialNo: 7, tier: null }, { serialNo: null }, {}] },
  });
  const { box } = parseTicketBoxLookup(lookup('opened'), 'B-1');
  // The answer says PREVIEW and the parser makes T1 of it, which is why T1 itself is an unknown
  // tier in the cases below. A daily rate of exactly 1 still passes, 1.01 doesn't.
  expect(box.tickets[1]).toMatchObject({ serialNo: 2, tier: 'T1', dailyRate: '1' });
});

test.each([
  ['a sealed box that was opened', lookup('sealed', { box: { openedAt: TIME } })],
  ['four Tickets', lookup('sealed', { box: { tickets: [1, 2, 3, 4].map(sealedTicket) } })],
  ['one Ticket twice', lookup('sealed', { ticket: { id: '2' } })],
  ['a tier in a sealed box', lookup('sealed', { ticket: { tier: 'PREVIEW' } })],
  ['a rate in a sealed box', lookup('sealed', { ticket: { dailyRate: '0.01' } })],
  ['a sealed Ticket of somebody else', lookup('sealed', { ticket: { owned: false } })],
  ['an opened box without its time', lookup('opened', { box: { openedAt: null } })],
  ['one serial number twice', lookup('opened', { ticket: { serialNo: 2 } })],
  ['an unknown tier', lookup('opened', { ticket: { tier: 'T1' } })],
  ['more than all of it each day', lookup('opened', { ticket: { dailyRate: '1.01' } })],
  ['another box', lookup('sealed', { box: { boxNo: 'B-2' } })],
  ['an open box to open', { ...lookup('opened'), canOpen: true }],
])('no box has %s', (_name, answer) => {
  expect(() => parseTicketBoxLookup(answer, 'B-1')).toThrow('Invalid Ticket Box data');
});

// Surrounding white space is cut off and lower case is brought to checksum form. Mixed case has to
// match the checksum, so a lone "e7" spoils the address; an "0X" prefix, 39 digits and the zero
// address are turned down too.
test.each([
  [` ${FRIEND.toLowerCase()}\n`, FRIEND],
  [FRIEND, FRIEND],
  [FRIEND.replace('E7', 'e7'), null],
  [FRIEND.replace('0x', '0X'), null],
  [FRIEND.slice(0, -1), null],
  [`0x${'0'.repeat(40)}`, null],
])('%j names the recipient %s', (text, recipient) => {
  expect(readBoxRecipient(text)).toBe(recipient);
});

test.each([
  ['for another recipient', { recipientAddress: `0x${'1'.repeat(40)}` }],
  ['that agrees and objects', { reason: 'self' }],
  ['that objects for no known reason', { canTransfer: false, reason: 'mood' }],
])('a preview %s is none', (_name, changes) => {
  const allowed = { canTransfer: true, reason: '' };
  const answer = { boxNo: 'B-1', recipientAddress: FRIEND, ticketCount: 5, serverTime: TIME };
  const parse = (value: object) => parseBoxTransferPreview(value, 'B-1', FRIEND);
  // The unchanged answer must parse first, so that the throw below can only come from the changes.
  expect(parse({ ...answer, ...allowed }).obstacle).toBeNull();
  expect(() => parse({ ...answer, ...allowed, ...changes })).toThrow('Invalid Ticket Box transfer');
});
