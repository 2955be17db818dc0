import type { ImGroupRecord } from '@/im/requests/groups/groups';

/** What the user may do in an open group. Everybody may write: the service refuses what it must. */
export function useNativeImGroupChatInfo(group: ImGroupRecord | undefined) {
  return { canCompose: true, canManage: group?.role === 'owner' || group?.role === 'admin' };
}
