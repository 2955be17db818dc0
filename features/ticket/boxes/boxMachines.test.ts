import '../../../tools/standin/startStandinForApp';
import { getAddress } from 'viem';
import { getAppApiBaseUrl } from '@/config/environment';
import { signIn } from '@/payments/funds/testing/signIn';
import { keyValue } from '@/platform/key-value/keyValue';
import type { Standin } from '../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../tools/standin/startStandinForApp';
import { FRIEND } from '../../../tools/standin/ticket/TicketBoxes';
import { ApiCode, ApiRefusal, refusalReply } from '../../../tools/standin/wallet-core/envelope';
import { createTicketBoxOpening } from './createTicketBoxOpening';
import { createTicketBoxTransfer, type TicketBoxTransfer } from './createTicketBoxTransfer';

const baseUrl = getAppApiBaseUrl();
const friend = getAddress(FRIEND);
const refused = refusalReply(new ApiRefusal(400, ApiCode.refused, 'No'));

let standin: Standin;
let accessToken: string;
let boxNo: string;

beforeAll(async () => {
  standin = await startStandinForApp();
  accessToken = (await signIn()).accessToken;
});
beforeEach(takeNewBox);
// A fault that wasn't used up would otherwise hit a request of the next test.
afterEach(() => standin.faults.clear());
afterAll(() => standin.close());

/**
 * Clears the kept intents and takes the first box in the books as the new one. The loops below
 * call it again for each round, since a box can be opened or given away only once.
 */
function takeNewBox() {
  for (const key of keyValue.keys()) keyValue.remove(key);
  standin.ticket.addBoxes(1);
  boxNo = books()?.boxes[0]?.boxNo ?? '';
}

const books = () => standin.ticket.read().accounts[0];
/**
 * The books go on across rounds and tests, so callers compare the count before and after.
 */
const countMovements = (kind: string) =>
  books()?.movements.filter((movement) => movement.kind === kind && movement.asset === 'sealed')
    .length ?? 0;

/** What a machine works with until its `endsAt`-th look at the scope: then the user has left. */
function context(endsAt = Number.POSITIVE_INFINITY) {
  let checks = 0;
  const requireCurrent = () => {
    checks += 1;
    // Once the limit is reached, each later check throws as well: the user doesn't come back to
    // this machine.
    if (checks >= endsAt) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
  };
  return {
    owner: 'me',
    baseUrl,
    accessToken,
    scopeForCurrent: () => ({ baseUrl, address: '', requireCurrent }),
    onError: () => {},
    hasEnded: () => checks >= endsAt,
  };
}

/**
 * Submits only if the check left a preview, so for a box that can't be given away it stops after
 * prepare.
 */
async function give(transfer: TicketBoxTransfer) {
  await transfer.prepare(friend);
  const { preview } = transfer.store.getState();
  if (preview) await transfer.submit(preview);
}

// Round 1 breaks off at the first check, round 2 at the second, and so on until a run gets through
// without reaching its limit. If a run made 12 checks, round 13 would be the last.
test('a box is opened once, whenever its owner leaves and comes back', async () => {
  let endsAt = 0;
  let hasEnded: boolean;
  do {
    endsAt += 1;
    takeNewBox();
    const before = countMovements('box_open');
    const left = context(endsAt);
    await createTicketBoxOpening(left, boxNo).submit();
    hasEnded = left.hasEnded();
    const opening = createTicketBoxOpening(context(), boxNo);
    // The second machine reads the id that the first one kept. If the box is open by now, it only
    // clears the id; if it is still sealed, it sends the same id again. Either way there is one
    // movement and nothing is left in the store.
    await opening.submit();
    const { phase, result } = opening.store.getState();
    expect([phase, result?.box.tickets[0]?.tier]).toEqual(['opened', expect.stringMatching(/^T/)]);
    expect([countMovements('box_open') - before, keyValue.keys()]).toEqual([1, []]);
  } while (hasEnded);
  // Guards against a loop that ends early and so proves little.
  expect(endsAt).toBeGreaterThan(10);
});

test('a box is given away once, whenever its owner leaves and comes back', async () => {
  let endsAt = 0;
  let hasEnded: boolean;
  do {
    endsAt += 1;
    takeNewBox();
    const before = countMovements('box_sent');
    const left = context(endsAt);
    await give(createTicketBoxTransfer(left, boxNo));
    hasEnded = left.hasEnded();
    const transfer = createTicketBoxTransfer(context(), boxNo);
    // Restoring comes first, so that a kept intent is settled before anything new is asked for.
    await transfer.restore();
    if (transfer.store.getState().phase !== 'completed') {
      // Without an intent the box may be gone already, and its owner has seen that.
      await give(transfer);
    }
    expect([countMovements('box_sent') - before, keyValue.keys()]).toEqual([1, []]);
  } while (hasEnded);
  expect(endsAt).toBeGreaterThan(10);
});

test('a box whose opening or transfer is under way is left alone by the other', async () => {
  standin.faults.add({ path: '*/open', status: 0, times: 1 });
  const opening = createTicketBoxOpening(context(), boxNo);
  await opening.submit();
  // The box is still sealed and could be opened, yet the kept id alone is enough to bar the
  // transfer.
  expect(opening.store.getState()).toMatchObject({ phase: 'unknown', result: { canOpen: true } });
  const transfer = createTicketBoxTransfer(context(), boxNo);
  await give(transfer);
  expect(transfer.store.getState().phase).toBe('openingPending');

  takeNewBox();
  standin.faults.add({ path: '*/transfer', status: 0, times: 1 });
  const other = createTicketBoxTransfer(context(), boxNo);
  await give(other);
  expect(other.store.getState()).toMatchObject({ phase: 'unknown', intent: { boxNo } });
  const barred = createTicketBoxOpening(context(), boxNo);
  await barred.submit();
  expect(barred.store.getState().phase).toBe('transferPending');
});

test('a transfer that is refused at once is over; a repeated one may have got through', async () => {
  standin.faults.add({ path: '*/transfer', times: 1, ...refused });
  const transfer = createTicketBoxTransfer(context(), boxNo);
  await give(transfer);
  expect(transfer.store.getState()).toMatchObject({ phase: 'editing', ended: 'refused' });
  // With the store empty, the next attempt is a new transfer and not a repeat of the refused one.
  expect(keyValue.keys()).toEqual([]);

  standin.faults.add({ path: '*/transfer', times: 1, status: 0 });
  await give(transfer);
  standin.faults.add({ path: '*/transfer', times: 1, ...refused });
  await give(transfer);
  // The attempt before had no known outcome, so this refusal doesn't settle it and the intent is
  // kept.
  expect(transfer.store.getState()).toMatchObject({ phase: 'unknown', intent: { boxNo } });
});

test('a transfer of a box that was opened elsewhere is over', async () => {
  standin.faults.add({ path: '*/transfer', times: 1, status: 0 });
  const transfer = createTicketBoxTransfer(context(), boxNo);
  await give(transfer);
  // Intents are kept per owner, so another owner name acts like a second device: this machine
  // doesn't see the pending transfer and isn't barred by it.
  await createTicketBoxOpening({ ...context(), owner: 'me elsewhere' }, boxNo).submit();
  await transfer.prepare(friend);
  expect(transfer.store.getState()).toMatchObject({ phase: 'editing', ended: 'opened' });
  const opening = createTicketBoxOpening(context(), boxNo);
  await opening.restore();
  // The opening machine reads the transfer intent before it looks up the box, so "opened" also
  // shows that the intent is gone.
  expect(opening.store.getState().phase).toBe('opened');
});
