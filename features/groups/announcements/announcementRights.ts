import type { NativeImState } from '@/im/session/nativeImState';
import { recordText } from '../../messaging-kit/recordText';

type Account = Pick<NativeImState, 'groups' | 'payload'>;

/** Whether the user writes the group's announcements, and so sees those that others don't. */
export function maySeeDrafts({ groups, payload }: Account, groupId: string): boolean {
  const group = groups.find(({ id }) => id === groupId);
  const isRunBy = group?.role === 'owner' || group?.role === 'admin';
  return group !== undefined && (isRunBy || payload?.permissions.isAdmin === true);
}

/** The one text that a group had before it had a list of them; empty for none. */
export function legacyAnnouncementOf({ groups }: Account, groupId: string): string {
  return recordText(
    groups.find(({ id }) => id === groupId),
    'announcement',
  );
}
