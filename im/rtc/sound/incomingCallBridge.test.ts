/*
 * Tests the bridge to the system's screen for incoming calls with a screen that notes what it is
 * told. The bridge keeps its queue and the latest identity in the module, so the order of the
 * calls within a test matters.
 */
import { setIncomingCall } from '@/platform/incoming-call/incomingCall.node';
import type { IncomingCall, IncomingCallPresentation } from '@/platform/incoming-call/types';
import {
  configureIncomingCallIdentity,
  dismissIncomingCall,
  getPendingIncomingCallActions,
  presentIncomingCall,
} from './incomingCallBridge';

const presentation: IncomingCallPresentation = {
  reservationId: 'call-1',
  recipientUserId: 'me',
  callerUserId: 'ann',
  callerName: 'Ann',
  mediaType: 'audio',
  expiresAt: 60_000,
};
/**
 * An answer that passes every check; the refused lists below each spoil one thing about it.
 */
const answer = {
  actionId: 'a-1',
  reservationId: 'call-1',
  recipientUserId: 'me',
  callerUserId: 'ann',
  action: 'accept',
  expiresAt: 60_000,
};

function startScreen(pending: unknown = []) {
  const told: string[] = [];
  const screen: IncomingCall = {
    configureIdentity: async (userId) => {
      // Noted before the failure, so a refused user shows up in the list too.
      told.push(`configure ${userId}`);
      if (userId === 'broken') throw new Error('No identity');
    },
    present: async () => told.push('present') > 0,
    dismiss: async () => {
      told.push('dismiss');
    },
    pendingActions: async () => pending,
  };
  setIncomingCall(screen);
  return told;
}

afterEach(() => setIncomingCall(null));

test('nothing rings for a user whom the screen couldn’t be told of, until it can', async () => {
  const told = startScreen();
  await expect(configureIncomingCallIdentity('broken')).rejects.toThrow('No identity');
  // Not awaited, so that the dismissal is queued behind it. It holds on to the failed identity and
  // never reaches the screen, while a dismissal doesn't ask for the identity.
  const refused = presentIncomingCall(presentation);
  const dismissed = dismissIncomingCall('call-1');
  await expect(refused).rejects.toThrow('No identity');
  await dismissed;
  // Needs no await: the presentation that follows waits for this newer identity.
  void configureIncomingCallIdentity('me');
  expect(await presentIncomingCall(presentation)).toBe(true);
  expect(told).toEqual(['configure broken', 'dismiss', 'configure me', 'present']);
});

test('answers for somebody else are left out', async () => {
  startScreen([answer, { ...answer, recipientUserId: 'bob' }]);
  expect(await getPendingIncomingCallActions('me')).toEqual([answer]);
});

// The limits are 16 answers, ids of 128 characters and safe integers, so 17, 129 and 2 ** 53 each
// lie just beyond. In the second row a good answer is lost along with the bad one.
test.each([
  ['too many', Array.from({ length: 17 }, () => answer)],
  ['an id that starts with a dash', [answer, { ...answer, actionId: '-a' }]],
  ['an endless id', [{ ...answer, reservationId: 'a'.repeat(129) }]],
  ['half a millisecond', [{ ...answer, expiresAt: 1.5 }]],
  ['a number that has lost its last digits', [{ ...answer, expiresAt: 2 ** 53 }]],
  ['another answer', [{ ...answer, action: 'wait' }]],
])('answers that make no sense are all refused: %s', async (_, pending) => {
  startScreen(pending);
  await expect(getPendingIncomingCallActions('me')).rejects.toThrow(
    'INCOMING_CALL_ACTIONS_INVALID',
  );
});

// The clean-up after each test has left no screen, so each call has to cope without one.
test('a build without the screen shows nothing and knows of no answers', async () => {
  await configureIncomingCallIdentity('me');
  expect(await presentIncomingCall(presentation)).toBe(false);
  expect(await getPendingIncomingCallActions('me')).toEqual([]);
});
