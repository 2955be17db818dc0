/*
 * Joins a group's members, permissions, announcement and live room into one view for its chat.
 * Messages near the anchor, and later those in sight, go to a SenderSelection, whose user ids
 * decide which member records are asked for. The user's own record among them feeds the
 * permission, which decides on reading, writing and managing. The announcement and live room come
 * from separate sources and are merged at the end.
 */
import { useEffect, useSyncExternalStore } from 'react';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { type NativeImTimelineItem, nativeImViewportMessageSample } from '@/im/model/timeline';
import type { ImRecord } from '@/im/requests/answers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import {
  getGroupMembershipRevision,
  subscribeGroupMembership,
} from '@/im/session/groups/groupRevisions';
import { useGroupMembership } from '@/im/session/groups/useGroupMembership';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useScopedObject } from '@/im/session/useScopedObject';
import { recordText } from '../messaging-kit/recordText';
import type { GroupSendRestriction } from './access/decideGroupAccess';
import { mapMembers } from './access/memberMaps';
import { SenderSelection } from './access/SenderSelection';
import { useGroupPermission } from './access/useGroupPermission';
import { useNativeImGroupMemberSnapshot } from './useNativeImGroupMemberSnapshot';
import { isOnAir, useNativeImLiveStatus } from './useNativeImLiveStatus';

export type { GroupSendRestriction };

export type GroupRoleBadge = 'owner' | 'admin';

export interface GroupChatInfo {
  /** Of the senders that are or were in sight, and of the user. */
  readonly membersById: ReadonlyMap<string, ImGroupMember>;
  readonly memberNames: ReadonlyMap<string, string>;
  readonly membersLoaded: boolean;
  readonly membersError: boolean;
  readonly roleFor: (userId: string) => GroupRoleBadge | undefined;
  /** Goes to the list. */
  readonly onViewableItemsChanged: (change: {
    readonly viewableItems: readonly { readonly item: NativeImTimelineItem }[];
  }) => void;
  readonly canRead: boolean;
  readonly canCompose: boolean;
  readonly canManage: boolean;
  /** Why the user can't write. */
  readonly sendRestriction?: GroupSendRestriction;
  /** Rises when the user's membership may have changed: what they could read must then be read anew. */
  readonly readAccessRevision: number;
  readonly announcement?: string;
  /** ISO 8601. */
  readonly announcementExpiresAt?: string;
  /** Of the group, while somebody is on air. */
  readonly liveRoom?: ImRecord;
  readonly reload: () => Promise<void>;
}

const NO_MESSAGES: readonly NativeImMessage[] = [];

/**
 * What an open group tells and allows, and who its senders are. The chat was opened at the anchor. An empty id
 * is no group.
 */
export function useNativeImGroupChatInfo(
  groupId: string,
  messages: readonly NativeImMessage[] = NO_MESSAGES,
  anchorMessageId?: string,
): GroupChatInfo {
  const { userId, scope, owner } = useGroupMembership(groupId);
  // Without a group the shared empty array is used, whatever messages were passed.
  const sample = groupId ? nativeImViewportMessageSample(messages, anchorMessageId) : NO_MESSAGES;
  // The first sample is given at creation, since the effect that passes on later samples runs only
  // after the render.
  const senders = useScopedObject(owner, () => new SenderSelection(userId, sample));
  const { userIds } = useSyncExternalStore(senders.subscribe, senders.getState);
  useEffect(() => senders.expect(sample), [senders, sample]);
  // This is kept apart from the effect above, so that stop runs when the selection is replaced or
  // the chat closes, and not with each new sample.
  useEffect(() => () => senders.stop(), [senders]);

  const snapshot = useNativeImGroupMemberSnapshot(groupId, userIds);
  const { membersById, memberNames } = mapMembers(snapshot.members);
  // The user's own record is undefined for as long as the snapshot doesn't hold it.
  const permission = useGroupPermission(groupId, membersById.get(userId));
  const readAccessRevision = useSyncExternalStore(
    (listener) => subscribeGroupMembership(scope, listener),
    () => getGroupMembershipRevision(scope),
  );
  const group = useNativeImSelector(({ groups }) => groups.find(({ id }) => id === groupId));
  const { rooms } = useNativeImLiveStatus(groupId !== '');

  const { info } = permission;
  // Once the announcement is loaded, its value counts even when undefined, so that a text in an
  // older group record can't reappear. Until then the permission's group is read, or else the one
  // in the store. If access is denied, neither is shown.
  const announcement = info?.announcementLoaded
    ? info.announcement
    : recordText(permission.group ?? group, 'announcement');
  return {
    membersById,
    memberNames,
    membersLoaded: snapshot.loaded,
    membersError: snapshot.error,
    roleFor: (id) => {
      // A badge needs the group to be in the store as well as a member record. Plain members and
      // unknown users get undefined.
      const role = group && membersById.get(id)?.role;
      return role === 'owner' || role === 'admin' ? role : undefined;
    },
    onViewableItemsChanged: ({ viewableItems }) =>
      senders.see(viewableItems.map(({ item }) => item.message)),
    canRead: permission.canRead,
    canCompose: permission.canCompose,
    canManage: permission.canManage,
    sendRestriction: permission.restriction,
    readAccessRevision,
    announcement: info?.denied ? undefined : announcement,
    announcementExpiresAt: info?.announcementExpiresAt,
    liveRoom: rooms.find((room) => isOnAir(room) && isOfGroup(room, groupId)),
    reload: async () => {
      // Both reloads start together, and the promise rejects as soon as either fails.
      await Promise.all([permission.reload(), snapshot.reload()]);
    },
  };
}

function isOfGroup({ sourceGroupId, sourceGroupIds }: ImRecord, groupId: string): boolean {
  // A room may name its group alone or in a list. The list is searched only if it really is an
  // array, so a record without one gives false.
  return (
    sourceGroupId === groupId || (Array.isArray(sourceGroupIds) && sourceGroupIds.includes(groupId))
  );
}
