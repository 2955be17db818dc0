/*
 * Supplies the handlers behind each press on a search result: open a user, chat, group or message,
 * join a group, follow or unfollow, and copy. Joining, following and copying go through one
 * `SearchActions`, so while one of them runs a press that would start another is dropped. Opening
 * something saves the typed text to the history first and then navigates. The operation scope is
 * named after the query, and its checks decide whether late answers may still touch the page.
 */
import '@/ui/i18n/messages/groupJoining';
import '@/ui/i18n/messages/messageSearch';
import '@/ui/i18n/messages/personalValues';
import '@/ui/i18n/messages/relationships';
import { router } from 'expo-router';
import { useSyncExternalStore } from 'react';
import type { MessageSearchGroup, MessageSearchUser } from '@/im/model/contacts/searchRecords';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { followImSocialUser, unfollowImSocialUser } from '@/im/requests/relationships';
import { invalidateNativeImPrivateAccess } from '@/im/session/caches/privateCaches';
import type { MessageSearchMode } from '@/im/session/contacts/directorySearch';
import type { NativeImSearchRelations } from '@/im/session/contacts/useNativeImSearchRelations';
import { requestNativeImGroupJoin } from '@/im/session/groups/joinGroup';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImFocusedOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { appState } from '@/platform/app-state/appState';
import { clipboard } from '@/platform/clipboard/clipboard';
import { useT } from '@/ui/i18n/t';
import { useNativeImConfirmation } from '../../messaging-kit/useNativeImConfirmation';
import { SearchActions } from './SearchActions';
import { useGroupStatuses } from './useGroupStatuses';

interface SearchActionsOptions {
  mode: MessageSearchMode;
  /** As the user has typed it. */
  text: string;
  groups: readonly MessageSearchGroup[];
  relations: NativeImSearchRelations;
  saveHistory: (entry: string) => void;
}

/** What a press on a result does. Another query ends what is still under way, as far as it shows. */
export function useSearchActions(options: SearchActionsOptions) {
  const { mode, text, groups, relations, saveHistory } = options;
  const t = useT();
  const readState = useNativeImStateReader();
  // The name holds the trimmed text: "bob" and "bob " share a scope, while "bobb" gets another.
  // Without the trim, a trailing space would be enough to cut off a running join.
  const { isCurrent, isActive } = useNativeImFocusedOperationScope(
    `search-actions:${mode}:${text.trim()}`,
  );
  const actions = useScopedObject(isCurrent, () => new SearchActions());
  const { busyKey, notice } = useSyncExternalStore(actions.subscribe, actions.getState);
  const { statuses, setStatus, pause } = useGroupStatuses(groups, isCurrent, actions);
  const { showNativeImConfirmation, confirmationDialog } = useNativeImConfirmation();

  // The group id becomes the `busyKey`, by which a list can mark the row at work.
  const join = ({ groupId, joinStatus }: MessageSearchGroup) =>
    actions.run(groupId, isActive, 'social.groupJoinFailed', async () => {
      // Throws instead of returning false, so that the request which receives it is broken off at
      // the point where it checks. The error ends in the catch of `run`, which stays silent once
      // `isActive` is false and otherwise reports a failed join.
      const requireCurrent = () => {
        if (!isActive() || appState.current() !== 'active') {
          throw new Error('NATIVE_IM_GROUP_JOIN_STALE');
        }
      };
      pause();
      const status = await requestNativeImGroupJoin(
        groupId,
        joinStatus,
        { requireCurrent },
        () => setStatus(groupId, 'syncing'),
        (group) => void readState().recordJoinedGroup(group),
      );
      // Checked again after the wait: the page or the app may have been left meanwhile, and
      // neither the status nor the navigation below may happen then.
      requireCurrent();
      setStatus(groupId, status);
      // Any other status is shown in the list, and the user stays on the search page.
      if (status !== 'joined') return;
      // The status holder writes its failures into the same notice, so one may have appeared
      // during the join although `run` cleared it at the start.
      actions.tell(null);
      openGroup(groupId);
    });

  // `isFollowing` is the state before the change: true unfollows, false follows.
  const changeFollow = ({ userId, socialUid }: MessageSearchUser, isFollowing: boolean) =>
    actions.run(userId, isActive, 'social.followUpdateFailed', async () => {
      const change = isFollowing ? unfollowImSocialUser : followImSocialUser;
      try {
        const relationship = await change(socialUid);
        // The server's answer replaces the relationship in the list, provided that the scope still
        // stands. The cache below is invalidated in either case, even if the request failed.
        if (isCurrent()) relations.updateRelationship(socialUid, relationship);
      } finally {
        // Whoever looks on: the service may have made the change.
        invalidateNativeImPrivateAccess();
      }
    });

  return {
    busyKey,
    notice,
    clearNotice: () => actions.tell(null),
    statuses,
    confirmationDialog,
    openUser: ({ userId, socialUid }: MessageSearchUser) => {
      // Saved as typed, not trimmed as in the scope name.
      saveHistory(text);
      relations.visit(socialUid);
      router.push({ pathname: '/im/social/user/[userId]', params: { userId } });
    },
    openChat: ({ userId, socialUid }: MessageSearchUser) => {
      saveHistory(text);
      relations.visit(socialUid);
      router.push({ pathname: '/im/private/[userId]', params: { userId } });
    },
    openGroup: (group: MessageSearchGroup) => {
      saveHistory(text);
      // Calls the function at the end of the module, not this property: names in an object literal
      // aren't in scope inside its functions. A 'pending' group is saved to the history and
      // otherwise left alone.
      if (group.joinStatus === 'joined') openGroup(group.groupId);
      else if (group.joinStatus !== 'pending') void join(group);
    },
    openMessage: (message: NativeImMessage) => {
      saveHistory(text);
      openMessage(message);
    },
    follow: (user: MessageSearchUser, name: string) => {
      // Three cases: without a known relationship the press asks for it again, an existing follow
      // is ended after confirmation, and anything else follows at once.
      const relationship = relations.relations.get(user.socialUid);
      if (!relationship) {
        relations.retryRelationship(user.socialUid);
      } else if (relationship.following) {
        showNativeImConfirmation({
          title: t('social.unfollowTitle', { name }),
          message: t('social.unfollowConfirm'),
          cancelLabel: t('common.cancel'),
          confirmLabel: t('social.confirmUnfollow'),
          // `true` is fixed here because this branch is reached just for somebody who is followed.
          onConfirm: () => void changeFollow(user, true),
        });
      } else {
        void changeFollow(user, false);
      }
    },
    // Shares the lock with joining and following under the fixed key 'copy', so a copy pressed
    // during a join does nothing.
    copy: (value: string) =>
      void actions.run('copy', isActive, 'social.contactsUpgradeCopyFailed', async () => {
        await clipboard.write(value);
        if (isCurrent()) actions.tell(t('social.messageUpgradeCopied'));
      }),
  };
}

function openGroup(groupId: string): void {
  router.push({ pathname: '/im/groups/[groupId]', params: { groupId } });
}

/** The chat opens where the message stands. */
function openMessage(message: NativeImMessage): void {
  const { conversationKind, targetId, messageUId, sdkMessageId, id, sentTime } = message;
  // Takes the first id at hand: `messageUId`, else the SDK's id with a prefix, else `id`. Without
  // a `messageUId`, an `sdkMessageId` of 42 gives "local:42"; the prefix keeps it apart from the
  // other ids.
  const messageId = messageUId ?? (sdkMessageId ? `local:${sdkMessageId}` : id);
  // The time is turned into text because route parameters travel as strings.
  const place = { messageId, messageSentTime: String(sentTime) };
  if (conversationKind === 'group') {
    const params = { groupId: targetId, ...place };
    router.push({ pathname: '/im/groups/[groupId]', params });
  } else {
    // Every kind but 'group' is opened as a private chat, with `targetId` as the other user.
    router.push({ pathname: '/im/private/[userId]', params: { userId: targetId, ...place } });
  }
}
