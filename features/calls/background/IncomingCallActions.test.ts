/*
 * Checks how answers from the system's call screen are collected, handed over and acknowledged. A
 * fake bridge keeps the pending answers in a list and counts how often it is read. Each test fills
 * that list before `start`, because the constructor already begins the first pass.
 */
import type { ZantIncomingCallAction } from '@/im/rtc/sound/incomingCallBridge';
import type { NativeImSessionRefs } from '@/im/session/sessionCapture';
import { setAppStatus } from '@/platform/app-state/appState.node';
import {
  setIncomingCall,
  tellIncomingCallAction,
} from '@/platform/incoming-call/incomingCall.node';
import { IncomingCallActions } from './IncomingCallActions';

/**
 * A timer fires after the promise chains queued so far, so a pass over these immediate fakes has
 * run to its end.
 */
const settle = () => new Promise<void>((resolve) => setTimeout(resolve));
/**
 * The user must be the one given to the constructor, or a pass stops before it reads anything.
 */
const refs = {
  payloadRef: { current: { userId: 'me' } },
  generationRef: { current: 1 },
} as NativeImSessionRefs;

/**
 * By default a refusal that is valid for another minute; tests change only what matters to them.
 */
function answer(actionId: string, changes: Partial<ZantIncomingCallAction> = {}) {
  return {
    actionId,
    reservationId: `call-${actionId}`,
    recipientUserId: 'me',
    callerUserId: 'ann',
    action: 'decline',
    expiresAt: Date.now() + 60_000,
    ...changes,
  } as const;
}

let pending: ZantIncomingCallAction[] = [];
let readings = 0;
let actions: IncomingCallActions;

/**
 * Gives the list of ids handed over. It keeps growing in later passes.
 */
async function start(handle: (id: string) => Promise<boolean>) {
  const handled: string[] = [];
  actions = new IncomingCallActions('me', refs, async ({ actionId }) => {
    handled.push(actionId);
    return handle(actionId);
  });
  await settle();
  return handled;
}

beforeEach(() => {
  readings = 0;
  setIncomingCall({
    configureIdentity: async () => {},
    present: async () => true,
    dismiss: async () => {},
    pendingActions: async () => {
      readings += 1;
      return [...pending];
    },
    acknowledgeAction: async (_, actionId) => {
      pending = pending.filter((action) => action.actionId !== actionId);
    },
  });
});

// Ends the subscriptions, so that one test's instance doesn't react to the next test's changes.
afterEach(() => {
  actions.end();
  setIncomingCall(null);
});

// In the background "decline" is handed over, "old" is acknowledged without being handed over, and
// "accept" waits. Coming to the front starts the pass that takes it.
test('a refusal is dealt with at once, an answer once the app is in front', async () => {
  setAppStatus('background');
  pending = [
    answer('accept', { action: 'accept' }),
    answer('decline'),
    answer('old', { expiresAt: 1 }),
  ];
  const handled = await start(async () => true);
  expect([handled, pending.map(({ actionId }) => actionId)]).toEqual([['decline'], ['accept']]);
  setAppStatus('active');
  await settle();
  expect([handled, pending]).toEqual([['decline', 'accept'], []]);
});

// "later" gives false and stays, "broken" throws and ends the pass before "last". The second pass
// clears both of these.
test('what isn’t dealt with stays, and a failure leaves the rest for the next time', async () => {
  pending = [answer('later'), answer('broken'), answer('last')];
  let isBroken = true;
  const handled = await start(async (id) => {
    if (id === 'broken' && isBroken) throw new Error('No network');
    return id !== 'later';
  });
  expect(handled).toEqual(['later', 'broken']);
  isBroken = false;
  tellIncomingCallAction();
  await settle();
  expect(pending).toEqual([expect.objectContaining({ actionId: 'later' })]);
});

// Three signals during the first pass set the same flag, so the count is 2 and not 4.
test('however much comes in meanwhile is read in one more pass', async () => {
  pending = [answer('first')];
  await start(async () => {
    for (let count = 0; count < 3; count += 1) tellIncomingCallAction();
    return true;
  });
  expect(readings).toBe(2);
});
