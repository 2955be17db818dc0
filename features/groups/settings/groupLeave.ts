import { leaveImGroup } from '@/im/requests/groups/groups';
import { isDefiniteRefusal } from '@/im/requests/groups/isDefiniteRefusal';
import { imRequestFailureStatus } from '@/im/requests/requestRecovery';
import { invalidateGroupMembership } from '@/im/session/groups/groupChanges';
import { groupMemberReadFailure } from '@/im/session/groups/groupReadFailure';
import { readGroupNow } from '@/im/session/groups/readGroupNow';
import type { GroupSettings } from './GroupSettings';

const UNAUTHORIZED = 401;

/** The way out of a group; its function gives false for a group that the user is still in. */
export function createGroupLeave(page: GroupSettings) {
  const { groupId, membershipScope, readState, isCurrent } = page.ports;
  const { requireCurrent } = page;

  async function leave(): Promise<void> {
    try {
      await leaveImGroup(groupId);
    } catch (error) {
      // Whoever is outside after a lost answer has left.
      if (isDefiniteRefusal(error) || !(await isOutside())) throw error;
    }
  }

  async function isOutside(): Promise<boolean> {
    try {
      await readGroupNow(groupId, membershipScope, { requireCurrent });
      return false;
    } catch (error) {
      // An ended login closes the group, too, and says nothing about who is in it.
      const isRefused = isDefiniteRefusal(error) && imRequestFailureStatus(error) !== UNAUTHORIZED;
      return isRefused && groupMemberReadFailure(error) === 'denied';
    }
  }

  return async (clearHistory: () => Promise<void>) => {
    const { group } = page.getState();
    if (!group || group.official === true || group.role === 'owner') return false;
    let hasLeft = false;
    let historyCleared = false;
    await page.write('native_im_group_leave', async () => {
      await leave();
      requireCurrent();
      hasLeft = true;
      page.leave();
      invalidateGroupMembership(membershipScope);
      try {
        await clearHistory();
        historyCleared = true;
      } catch (error) {
        page.fail(error, 'native_im_group_leave_clear_history');
      }
      requireCurrent();
      await readState().refresh({ background: true });
    });
    return hasLeft && isCurrent() ? { historyCleared } : false;
  };
}
