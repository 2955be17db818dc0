/*
 * Joins the announcements of a group to what the current user may see of them. The holder belongs
 * to the operation scope and is opened while the scene has focus; its items feed the clock, and
 * the clock's time feeds the filter. Those who can manage get the drafts and all items with status
 * active, while others get what isActiveGroupAnnouncement accepts at that time.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { isActiveGroupAnnouncement } from '@/im/model/groups/announcements';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImSelector, useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { legacyAnnouncementOf, maySeeDrafts } from './announcementRights';
import { GroupAnnouncements } from './GroupAnnouncements';
import { useAnnouncementClock } from './useAnnouncementClock';

/** The announcements of a group, as far as the user may see them. */
export function useNativeImGroupAnnouncements(groupId: string) {
  const { scope: membershipScope } = useGroupMembership(groupId);
  const readAccount = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope(`group-announcements:${groupId}`);
  const isFocused = useNativeImSceneFocus();
  const holder = useScopedObject(
    isCurrent,
    () => new GroupAnnouncements({ groupId, membershipScope, isCurrent, readAccount }),
  );
  // What open() returns serves as the effect's cleanup, so it runs when focus is lost or another
  // holder takes over.
  useEffect(() => (isFocused ? holder.open() : undefined), [holder, isFocused]);
  const { items, loading, busy, error } = useSyncExternalStore(holder.subscribe, holder.getState);
  const canManage = useNativeImSelector((state) => maySeeDrafts(state, groupId));
  // It gets the unfiltered items, but drafts don't set its timer; a new time renders this hook
  // again and so drops what has expired for readers.
  const now = useAnnouncementClock(items);
  return {
    holder,
    canManage,
    published: items.filter((item) =>
      canManage ? item.status === 'active' : isActiveGroupAnnouncement(item, now),
    ),
    drafts: canManage ? items.filter(({ status }) => status === 'draft') : [],
    /** Whether there are any, also such as the user doesn't see. */
    hasItems: items.length > 0,
    legacy: useNativeImSelector((state) => legacyAnnouncementOf(state, groupId)),
    now,
    loading,
    busy,
    error: error ? messagingErrorText(error, 'social.unableToLoad') : null,
  };
}

export type GroupAnnouncementsView = ReturnType<typeof useNativeImGroupAnnouncements>;
