import '@/tools/standin/startStandinForApp';
import { getAppApiBaseUrl } from '@/config/environment';
import { redPacketApi } from '@/im/requests/money/redPackets';
import { redPacketDrafts } from '@/im/session/money/redPacketDrafts';
import { authorizeRedPacket, authorizeWalletOpening } from '@/im/session/money/socialWalletSigning';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { connectWallet } from '@/tools/standin/messaging/testing/connectWallet';
import {
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import { createWalletAuthorization } from '@/wallet/signing/walletAuthorization';
import { createRedPackets } from './createRedPackets';
import type { RedPacketForm } from './imRedPacketsController';
import { type RedPacketSurroundings, resolveRedPacketAccess } from './redPacketSurroundings';

// Jest lifts this above the imports, so the modules loaded there already get the replaced switch;
// the other switches keep their real values.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

const CREATE = '*/im/red-packets';
/**
 * Passes the review as it stands. Amount and count are text, as they would be typed; 10 USDT in
 * two equal parts is 5 each.
 */
const FORM: RedPacketForm = {
  amount: '10',
  count: '2',
  mode: 'equal',
  blessing: 'Luck',
  policy: 'open',
  password: '',
};

/** Somebody with 100 USDT in the social wallet, in a group with the service's second user. */
async function startWorld() {
  // What an earlier test stored would otherwise turn up in this one, for example as a pending
  // request.
  resetKeyValue();
  const { standin, first } = await startIdentityWorld();
  const { messaging } = standin;
  const { money, people, groups, friend, desk } = messaging;
  const userId = await connectWallet(first);
  const person = people.list().find(({ socialUid }) => socialUid === userId);
  if (!person) throw new Error('Nobody has signed in');
  const { address } = first.account;
  const group = groups.create(friend.person);
  desk.join(person, group);
  money.wallets.give(person, 'USDT', '100.00');

  // One authorization serves all controllers of a world, so a single enterPin answers whichever of
  // them has asked.
  const authorization = createWalletAuthorization({
    userId,
    selection: { selectedWallet: first.wallet, selectedAccount: first.account },
    requireCurrent: () => undefined,
  });
  // May be called before the question is there, as it waits for it. Awaiting it before the asking
  // action has been started would wait in vain.
  const enterPin = async () => {
    await until(() => authorization.state.getState().credentialOpen);
    await authorization.submitCredential(PIN);
  };

  /** The controller of the group's chat as it starts, with nothing but what was stored. */
  const openChat = () => {
    const surroundings: RedPacketSurroundings = {
      ...resolveRedPacketAccess({}, { wallet: true, redPackets: true }),
      scopeKey: 'mine',
      userId,
      address: address.toLowerCase(),
      kind: 'group',
      targetId: group.id,
      securityEpoch: 1,
      isVisible: true,
      // Lets everything pass on the phone, so a refusal in these tests comes from the service.
      requireAction: () => undefined,
    };
    const packets = createRedPackets({
      openApi: redPacketApi,
      baseUrl: getAppApiBaseUrl,
      drafts: redPacketDrafts,
      authorize: (request) => authorizeRedPacket(authorization, request),
      authorizeOpen: () => authorizeWalletOpening(authorization),
      cancelAuthorization: authorization.cancel,
      newRequestId: () => crypto.randomUUID(),
      refreshSecurity,
      // Errors are checked through the view's error key instead.
      onError: () => undefined,
      deposits: {
        authorization: { ...authorization, resolveWalletAddressId: async () => 1 },
        // No test here makes a deposit; these members just complete the options.
        beforeSend: async () => undefined,
        enqueueTask: () => '',
      },
    });
    packets.follow(surroundings);
    // Kept for afterEach, because a controller goes on beside the one that plays its restart.
    ends.push(packets.end);
    const { operations, store } = packets;
    return {
      ...operations,
      view: store.getState,
      // Changes are laid over the first surroundings, not over the last ones: change({}) undoes
      // all earlier changes, and change({ securityEpoch: 3 }) also makes the app visible again.
      change: (changes: Partial<RedPacketSurroundings>) =>
        packets.follow({ ...surroundings, ...changes }),
      /** Until the form can be filled in. */
      async showForm() {
        // The form is opened once the config is there, and is usable once draft and wallet are
        // too: reviewPacket refuses a form while one of the three is missing.
        await until(() => store.getState().config);
        operations.showCreate();
        await until(() => store.getState().draftReady && store.getState().wallet);
      },
      async send(form: Partial<RedPacketForm> = {}) {
        operations.prepare({ ...FORM, ...form });
        // Not awaited yet: submit goes on only after the PIN, which the next line enters.
        const sent = operations.submit();
        await enterPin();
        await sent;
      },
    };
  };

  // Opens the social wallet in advance. Without a spending address reviewPacket finds no payer and
  // refuses the form.
  const wallet = openChat();
  const opening = wallet.openWallet();
  await enterPin();
  await opening;
  return { standin, money, person, friend, group, authorization, enterPin, openChat };
}

/**
 * Emptied by splice in afterEach, so no controller is ended again after a later test.
 */
const ends: (() => void)[] = [];
/**
 * Shared by all tests, so whoever counts its calls has to clear it first.
 */
const refreshSecurity = jest.fn();
let world: Awaited<ReturnType<typeof startWorld>>;
beforeEach(async () => {
  world = await startWorld();
});
afterEach(() => {
  setAppStatus('active');
  for (const end of ends.splice(0)) end();
  return world.standin.close();
});

/**
 * In hundredths of a USDT: an amount of "12" is found here as 1200n.
 */
const amounts = () => world.money.packets.list.map(({ terms }) => terms.units);

test('who closes the PIN’s sheet can still correct the amount', async () => {
  const chat = world.openChat();
  await chat.showForm();
  chat.prepare(FORM);
  const first = chat.submit();
  await until(() => world.authorization.state.getState().credentialOpen);
  // Closing the sheet settles submit without an error and leaves the review, so the form can be
  // sent again with 12. The list then holds 1200n alone, which shows that the first attempt sent
  // nothing.
  world.authorization.cancel();
  await first;
  expect(chat.view()).toMatchObject({ pending: null, review: { amount: '10' } });

  await chat.send({ amount: '12' });
  expect(amounts()).toEqual([1200n]);
  expect(chat.view()).toMatchObject({ error: null, review: null, detail: { amount: '12.00' } });
});

test('a packet whose answer is lost is found after a restart, and not made twice', async () => {
  const chat = world.openChat();
  await chat.showForm();
  // The service makes the packet, but its answer doesn't get through; the controller can't tell
  // this from a request that was lost on its way.
  world.standin.faults.add({ path: CREATE, method: 'POST', loseAnswer: true });
  await chat.send({ policy: 'password', password: 'moon' });
  expect(chat.view()).toMatchObject({ error: null, review: null, pending: {} });
  // 100.00 less the 10 of the packet: the money has gone although the request still counts as
  // pending.
  await until(() => chat.view().wallet?.balances[0]?.available === '90.00');

  const restarted = world.openChat();
  await restarted.showForm();
  // While a request is pending a new form is refused, as it could pay a second time for the same
  // packet.
  restarted.prepare(FORM);
  expect(restarted.view()).toMatchObject({ error: 'social.redPacketInvalid', review: null });
  await restarted.recover();
  expect(restarted.view()).toMatchObject({ pending: null, detail: { amount: '10.00' } });
  // One entry of 1000n: recover has found the packet by its request and made no other.
  expect(amounts()).toEqual([1000n]);
});

test('a request that never arrived is sent again under its id, with its password', async () => {
  const chat = world.openChat();
  await chat.showForm();
  // Status 0 stands for a connection that fails before the service is reached; `times: 1` lets the
  // retry through.
  world.standin.faults.add({ path: CREATE, method: 'POST', status: 0, times: 1 });
  await chat.send({ policy: 'password', password: 'moon' });
  const { requestId } = chat.view().pending?.input ?? {};
  await chat.recover();
  // Too early to discard: the request might still arrive.
  expect(chat.view()).toMatchObject({ canRetry: true, canDiscard: false });

  // The password has to be given anew. Without it, retry ends with an error and asks for no PIN,
  // which is why this call can simply be awaited.
  await chat.retry();
  expect(chat.view().error).toBe('social.redPacketInvalid');
  const retried = chat.retry('moon');
  await world.enterPin();
  await retried;
  expect(chat.view()).toMatchObject({ error: null, pending: null, canRetry: false });
  // The same request id as at first, so that the service could recognize the packet if both
  // requests arrived.
  expect(world.money.packets.list).toMatchObject([{ terms: { requestId, password: 'moon' } }]);
});

test.each([
  ['is given up once it can’t arrive any more', false],
  ['that arrived late after all is shown', true],
])('a refused packet %s', async (_case, isLate) => {
  const { money, person } = world;
  const chat = world.openChat();
  await chat.showForm();
  // The service now turns new packets down, yet the request stays pending after the refusal.
  money.packets.isOpen = false;
  await chat.send();
  await chat.recover();
  expect(chat.view()).toMatchObject({ canRetry: true, canDiscard: false });
  // A minute later the request counts as unable to arrive. Before this step canDiscard is false,
  // after it true.
  advanceClock(60_000);
  await chat.recover();
  expect(chat.view()).toMatchObject({ canRetry: true, canDiscard: true });

  money.packets.isOpen = true;
  const { requestId = '' } = chat.view().pending?.input ?? {};
  // Plays the late arrival: a packet under the very id that is about to be discarded. discard has
  // to notice it and show it instead of forgetting it.
  if (isLate) money.packets.give(person, world.group.id, { requestId });
  await chat.discard();
  const detail = isLate ? { requestId } : null;
  expect(chat.view()).toMatchObject({ pending: null, error: null, detail });
  await chat.send({ amount: '20' });
  // In the late case the list holds two packets; the newest, of 20 USDT, stands first.
  expect(amounts()[0]).toBe(2000n);
});

test('nothing is sent beside a request of the same chat that is found only then', async () => {
  const [first, second] = [world.openChat(), world.openChat()];
  await first.showForm();
  await second.showForm();
  // Reviewed while nothing is pending yet, so the second chat knows nothing of the request that
  // the first is about to lose.
  second.prepare(FORM);
  world.standin.faults.add({ path: CREATE, method: 'POST', status: 0, times: 1 });
  await first.send();
  second.setOpen(false);
  second.setOpen(true);
  // The one fault has been used up by the first chat, so a request from here would reach the
  // service and appear in amounts(). An empty list shows that submit found the other's pending
  // request after the PIN and held back.
  const sent = second.submit();
  await world.enterPin();
  await sent;
  expect(amounts()).toEqual([]);
  expect(second.view().pending).toEqual(first.view().pending);
});

test('a gateway that finds nothing doesn’t make a packet unmade', async () => {
  const chat = world.openChat();
  await chat.showForm();
  world.standin.faults.add({ path: CREATE, method: 'POST', loseAnswer: true, times: 1 });
  await chat.send();
  advanceClock(60_000);
  // A plain 404 page, not an answer in the service's own form. Were it taken as proof that no
  // packet exists, discard would drop one that has been paid for.
  world.standin.faults.add({ path: '*/red-packets/requests/*', status: 404, body: 'Not found' });
  await chat.recover();
  await chat.discard();
  expect(chat.view()).toMatchObject({ pending: null, detail: { amount: '10.00' } });
});

test('a repeated request counts from its own start, wherever its sender went meanwhile', async () => {
  const chat = world.openChat();
  await chat.showForm();
  world.standin.faults.add({ path: CREATE, method: 'POST', status: 0, times: 1 });
  await chat.send();
  // Makes the first request old enough to be discarded. The retry below has to start this minute
  // anew.
  advanceClock(60_000);
  await chat.recover();
  expect(chat.view()).toMatchObject({ canRetry: true, canDiscard: true });

  world.standin.faults.add({ path: CREATE, method: 'POST', status: 0, times: 1 });
  const retried = chat.retry();
  await until(() => world.authorization.state.getState().credentialOpen);
  const entered = world.enterPin();
  // The chat is left only when the retry is under way, which shows in canRetry going off.
  await until(() => !chat.view().canRetry);
  chat.change({ scopeKey: 'another' });
  await Promise.all([retried, entered]);
  // Back in the first scope. canDiscard is false again, so the retry's start was noted although
  // its sender had moved on.
  chat.change({});
  await chat.showForm();
  await chat.recover();
  expect(chat.view()).toMatchObject({ canRetry: true, canDiscard: false });
});

test('the ledger goes on after its first page though something has happened meanwhile', async () => {
  const { money, person } = world;
  for (let id = 0; id < 25; id += 1) money.wallets.give(person, 'USDT', '1.00');
  const wallet = world.openChat();
  await wallet.loadActivities();
  // The first 100.00 and 25 times 1.00 make 26 entries. This 27th comes between the two pages; the
  // expected count stays 26, so it neither stops the second page nor makes an entry appear twice.
  money.wallets.give(person, 'USDT', '2.00');
  await wallet.loadActivities(2);
  expect(wallet.view()).toMatchObject({ error: null, activityPage: 2 });
  expect(wallet.view().activities?.activities).toHaveLength(26);
});

test('a lost answer to the wallet’s opening is no failure', async () => {
  const { money, person, standin, enterPin } = world;
  // Takes back the opening that startWorld did, so that there is something to open.
  money.wallets.of(person).spender = null;
  standin.faults.add({ path: '*/wallet/open', loseAnswer: true });
  const wallet = world.openChat();
  const opening = wallet.openWallet();
  await enterPin();
  await opening;
  expect(wallet.view()).toMatchObject({
    error: null,
    wallet: { spendAddress: expect.any(String) },
  });
});

test('a right that the phone believed in is looked up again once the service refuses', async () => {
  const chat = world.openChat();
  await chat.showForm();
  // The phone's own check lets the sending pass, and the service refuses it.
  world.standin.messaging.security.refusals.set('send', { reason: 'already_frozen' });
  // Calls made since the start or by earlier tests would spoil the count.
  refreshSecurity.mockClear();
  await chat.send();
  expect(refreshSecurity).toHaveBeenCalledTimes(1);
});

test('whoever comes too late sees what became of the packet', async () => {
  const { money, friend, group } = world;
  const packet = money.packets.give(friend.person, group.id);
  const chat = world.openChat();
  chat.openPacket(packet.id);
  await until(() => chat.view().detail && !chat.view().busy);
  // The friend takes the packet after this chat has read it, so the view still offers a claim that
  // can't succeed.
  money.packets.claim(friend.person, packet);
  await chat.claim();
  expect(chat.view()).toMatchObject({ error: null, detail: { status: 'claimed', myClaim: null } });
});

test('a packet that was opened while the app was left shows what came of it, not a failure', async () => {
  const { money, friend, group } = world;
  const { id } = money.packets.give(friend.person, group.id);
  const chat = world.openChat();
  chat.openPacket(id);
  await until(() => chat.view().detail && !chat.view().busy);
  // Bound before the spy replaces it; the mock would otherwise call itself.
  const claim = money.packets.claim.bind(money.packets);
  // Leaves the app just as the service handles the claim: the packet is opened, but the answer
  // meets a controller whose surroundings have changed.
  jest.spyOn(money.packets, 'claim').mockImplementation((...packet) => {
    setAppStatus('background');
    chat.change({ securityEpoch: 2, isVisible: false });
    claim(...packet);
  });
  await chat.claim();
  // The answer isn't taken over, so the old detail stays, without an error. Only the return to the
  // app brings the new state.
  expect(chat.view()).toMatchObject({ error: null, detail: { canClaim: true } });
  setAppStatus('active');
  chat.change({ securityEpoch: 3 });
  await until(() => !chat.view().busy);
  expect(chat.view()).toMatchObject({ error: null, detail: { canClaim: false } });
});

test('whoever has selected another account is told what to do', async () => {
  const chat = world.openChat();
  await chat.showForm();
  // An empty address is that of an account that can't sign. It differs from the wallet's payer,
  // hence the error of the wrong wallet and not the general one.
  chat.change({ address: '' });
  chat.prepare(FORM);
  expect(chat.view()).toMatchObject({ error: 'social.redPacketWrongWallet', review: null });
  await chat.openWallet();
  expect(chat.view().error).toBe('social.redPacketCannotSign');
});

test('a lost answer to a claim or a cancellation is no failure', async () => {
  const { money, friend, person, group, standin } = world;
  const given = money.packets.give(friend.person, group.id);
  const chat = world.openChat();
  await until(() => chat.view().config);
  const ended = { claim: 'claimed', cancel: 'cancelled' } as const;
  for (const act of ['claim', 'cancel'] as const) {
    // Claiming needs somebody else's packet, cancelling one's own.
    const { id } = act === 'claim' ? given : money.packets.give(person, group.id);
    chat.openPacket(id);
    await until(() => chat.view().detail && !chat.view().busy);
    standin.faults.add({ path: `*/${act}`, loseAnswer: true });
    await chat[act]();
    // The status shows that the act is looked up after its lost answer: "claimed" for the first
    // round, "cancelled" for the second.
    expect(chat.view()).toMatchObject({ error: null, detail: { id, status: ended[act] } });
  }
});

test('a packet that was opened as the connection went is found opened later', async () => {
  const { money, friend, group, standin } = world;
  const { id } = money.packets.give(friend.person, group.id);
  const chat = world.openChat();
  chat.openPacket(id);
  await until(() => chat.view().detail && !chat.view().busy);
  standin.faults.add({ path: '*/claim', loseAnswer: true });
  // The look at the packet fails as well, so nothing can tell what became of the claim. An error
  // is then due, and canClaim stays as it was.
  standin.faults.add({ path: `*/red-packets/${id}`, status: 0 });
  await chat.claim();
  const before = chat.view();
  expect(before).toMatchObject({ error: 'social.redPacketError', detail: { canClaim: true } });
  await expect(chat.lookAtPacket()).rejects.toThrow();
  // The very same object: a failed look changes nothing in the view, not even for a moment's
  // result.
  expect(chat.view()).toBe(before);
  standin.faults.clear();
  await chat.lookAtPacket();
  expect(chat.view()).toMatchObject({ error: null, detail: { canClaim: false } });
});

test('wrong passwords are told, and close the packet for a while', async () => {
  const { money, friend, group } = world;
  // The second wrong password locks: "sun" is merely wrong, "star" closes the packet.
  money.packets.guesses = 2;
  const { id } = money.packets.give(friend.person, group.id, { password: 'moon' });
  const chat = world.openChat();
  chat.openPacket(id);
  await until(() => chat.view().detail);
  await chat.claim('sun');
  expect(chat.view()).toMatchObject({
    error: 'social.redPacketPasswordWrong',
    passwordLocked: false,
  });
  await chat.claim('star');
  expect(chat.view()).toMatchObject({
    error: 'social.redPacketPasswordLocked',
    passwordLocked: true,
  });
});

test('a lock is told, too, when the packet can no longer be opened', async () => {
  const { money, friend, group, standin } = world;
  const packet = money.packets.give(friend.person, group.id, { password: 'moon' });
  const chat = world.openChat();
  chat.openPacket(packet.id);
  await until(() => chat.view().detail);
  // Cancelled by its sender, while the answer below still speaks of the lock. Both have to reach
  // the view: the lock as error, the end through canClaim.
  money.packets.cancel(friend.person, packet);
  const body = { success: false, error: { code: 40005, message: 'RED_PACKET_PASSWORD_LOCKED' } };
  standin.faults.add({ path: '*/claim', status: 400, body });
  await chat.claim('sun');
  expect(chat.view()).toMatchObject({
    error: 'social.redPacketPasswordLocked',
    detail: { canClaim: false },
  });
});

test('nothing is sent for an account that went away while its owner was asked', async () => {
  const chat = world.openChat();
  await chat.showForm();
  chat.prepare(FORM);
  const sent = chat.submit();
  await until(() => world.authorization.state.getState().credentialOpen);
  // The sheet is open and no PIN is entered; the change of scope alone has to end submit.
  chat.change({ scopeKey: 'another' });
  await sent;
  expect(amounts()).toEqual([]);
  expect(chat.view()).toMatchObject({ open: false, error: null, busy: false });
  chat.change({});
  await chat.showForm();
  // Nothing was left behind as pending either, so the user can start afresh on returning.
  expect(chat.view().pending).toBeNull();
});

test('a look at another app ends questions, and brings the list back that was open', async () => {
  const { money, person, group } = world;
  // One more than a page of 20, so `more` has something to fetch.
  for (let count = 0; count < 21; count += 1) money.packets.give(person, group.id);
  const chat = world.openChat();
  await until(() => chat.view().config);
  await chat.loadHistory('sent');
  await chat.more();
  expect(chat.view()).toMatchObject({ records: { length: 21 }, hasMore: false });
  chat.change({ securityEpoch: 2, isVisible: false });
  expect(chat.view().records).toEqual([]);
  chat.change({ securityEpoch: 3 });
  await until(() => !chat.view().busy);
  // The list comes back from its first page: 20 of the 21 records, with more to load.
  expect(chat.view()).toMatchObject({ records: { length: 20 }, hasMore: true, history: 'sent' });
});
