/*
 * Sends controls through `applyPrivateCacheControl` and watches the revision and one cached
 * relationship: five altered controls must change nothing, and the valid one counts once.
 */
import { startBackend, success } from '@/api/wallet-core/testing/backend';
import { ImConversationType } from '@/im/model/imEnums';
import {
  applyPrivateCacheControl,
  getPrivateCacheRevision,
  privateRelationshipCache,
} from './privateCaches';

startBackend().on('/wallet-app/v2/im/social/blocks', () => success({ userIds: [] }));

const EVENT_ID = `private-cache:${'a1'.repeat(16)}`;

const STRANGER = {
  socialUid: 's1',
  blocked: false,
  following: false,
  follower: false,
  friend: false,
  canSend: true,
  remainingMessages: 3,
};

/**
 * Builds a control that is accepted when 'me' is the user. `change` replaces whole fields, so a
 * new `rawData` must bring its own version and event id.
 */
function control(eventId: string, change = {}) {
  return {
    conversationType: ImConversationType.SYSTEM,
    objectName: 'ZANT:PrivateCacheChanged',
    senderUserId: 'me',
    targetId: 'me',
    rawData: JSON.stringify({ version: 1, eventId }),
    ...change,
  };
}

test('a control of the service empties what is known of private chats, once', () => {
  // Only the difference from this start is checked, so the test doesn't depend on earlier
  // revisions.
  const start = getPrivateCacheRevision();
  privateRelationshipCache.write('k', STRANGER);
  for (const message of [
    control(EVENT_ID.toUpperCase()),
    control(EVENT_ID, { senderUserId: 'you' }),
    control(EVENT_ID, { targetId: 'you' }),
    control(EVENT_ID, { conversationType: ImConversationType.GROUP }),
    control(EVENT_ID, { rawData: JSON.stringify({ version: 2, eventId: EVENT_ID }) }),
  ]) {
    applyPrivateCacheControl(message, 'me');
  }
  expect(privateRelationshipCache.peek('k')).toBeDefined();
  applyPrivateCacheControl(control(EVENT_ID), 'me');
  expect(privateRelationshipCache.peek('k')).toBeUndefined();
  // The same event id again: the revision stays at `start + 1`, so the repeat was ignored.
  applyPrivateCacheControl(control(EVENT_ID), 'me');
  expect(getPrivateCacheRevision()).toBe(start + 1);
});
