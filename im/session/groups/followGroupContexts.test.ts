/*
 * Checks which changes of a listed group have the whole list read again. The real change functions
 * publish to one follower, and fake timers run out the wait in which it gathers changes.
 */
import type { ImGroupRecord } from '@/im/requests/groups/groups';
import { firstNativeImState } from '../firstNativeImState';
import { createNativeImStore } from '../nativeImStore';
import { createNativeImWriter } from '../nativeImWriter';
import { messagingPayload } from '../testing/signIn';
import { followGroupContexts } from './followGroupContexts';
import {
  groupMembershipScope,
  invalidateGroupData,
  invalidateGroupMembership,
} from './groupChanges';

jest.useFakeTimers();

test('the groups are read anew, once for many changes, after those that the list shows', () => {
  const writer = createNativeImWriter(createNativeImStore(firstNativeImState()));
  const groups: ImGroupRecord[] = [{ id: 'g1', name: 'Hikers' }];
  writer.write({ payload: messagingPayload('me'), groups });
  const refreshGroups = jest.fn(async () => {});
  const end = followGroupContexts(writer, refreshGroups);
  // Must equal the scope that the follower builds from the writer's state, or no change would be
  // matched to a listed group and the counts would stay at 0.
  const scope = groupMembershipScope(0, 'me', 'g1');
  const countReads = (change: () => void) => {
    // The count starts from nothing for each kind of change. The change then runs twice before the
    // timers do, so a result of 1 shows that both were gathered into one read.
    refreshGroups.mockClear();
    change();
    change();
    jest.runAllTimers();
    return refreshGroups.mock.calls.length;
  };
  expect(countReads(() => invalidateGroupMembership(scope, ['you']))).toBe(0);
  expect(countReads(() => invalidateGroupData(scope, ['info', 'announcements']))).toBe(0);
  expect(countReads(() => invalidateGroupMembership(scope, ['me', 'you']))).toBe(1);
  expect(countReads(() => invalidateGroupData(scope, ['info']))).toBe(1);
  end();
});
