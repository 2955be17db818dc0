/*
 * Checks how long a list of messages is held after it was left, and what makes it go sooner: lost
 * rights or too many newer lists. Time moves through the test clock, so the limits are met to the
 * millisecond.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import {
  readCommunityMessageHistory,
  rememberCommunityMessageHistory,
} from './communityMessageHistory';
import { invalidateGroupTopicAccess } from './topicAccess';

const leave = (key: string, groupId = 'g1') =>
  rememberCommunityMessageHistory(key, groupId, {
    messages: [],
    capped: false,
    historical: false,
    hasEarlier: false,
    clearSequence: '0',
    readSequence: '0',
    lastSyncedAt: clock.now(),
  });
/**
 * Asking is also a use: it moves the list to the end of the queue.
 */
const isHeld = (key: string) => readCommunityMessageHistory(key) !== undefined;

test('a list that was left is fresh for a moment, of use for two minutes, and gone with the rights to it', () => {
  leave('one');
  advanceClock(15_000);
  expect(readCommunityMessageHistory('one')?.freshUntil).toBeLessThanOrEqual(clock.now());
  // 15 and 105 seconds make 120, and a list whose time is just up is already dropped.
  advanceClock(105_000);
  expect(isHeld('one')).toBe(false);

  setImRequestIdentity('u1', getWalletCoreSessionScope());
  leave('one');
  leave('other', 'g2');
  invalidateGroupTopicAccess('g1');
  expect([isHeld('one'), isHeld('other')]).toEqual([false, true]);
});

test('the list that was looked at longest ago gives way', () => {
  for (let number = 1; number <= 24; number += 1) leave(`${number}`);
  // Moves '1' behind '24', so '2' is now the oldest and gives way to '25'.
  readCommunityMessageHistory('1');
  leave('25');
  expect([isHeld('1'), isHeld('2'), isHeld('25')]).toEqual([true, false, true]);
});
