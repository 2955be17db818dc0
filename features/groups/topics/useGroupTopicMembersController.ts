/*
 * Reads the members of a topic page by page and joins them into one growing page for the screen.
 * What was read is held for the task's owner, and another owner starts again from the first page.
 * An answer is kept only if access still holds when it arrives, and a refusal drops everything
 * read so far.
 */
import '@/ui/i18n/messages/communityErrors';
import { router } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { GENERAL_TOPIC, type GroupTopic } from '@/im/model/groups/groupTopics';
import { joinPages } from '@/im/model/topics/joinPages';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import {
  type ImGroupMemberCursorPage,
  listImGroupMemberCursorPage,
  listImGroupTopicMemberPage,
} from '@/im/requests/groups/members';
import { useCommunityTask } from '@/im/session/topics/useCommunityTask';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useScopedState } from '@/im/session/useScopedState';
import type { MessageKey } from '@/ui/i18n/messageKeys';

/** After these, nothing that was read may be shown any more. */
const REFUSALS: readonly (MessageKey | null)[] = [
  'community.unavailable',
  'community.conflict',
  'community.invalidInput',
];

export type GroupTopicMembersController = ReturnType<typeof useGroupTopicMembersController>;

/** The members of a topic, page by page. Those of the group's own chat are the group's. */
export function useGroupTopicMembersController(
  { groupId, topicId }: Pick<GroupTopic, 'groupId' | 'topicId'>,
  access: GroupTopicAccess,
  onClose: () => void,
) {
  const currentUserId = useNativeImSelector(({ payload }) => payload?.userId);
  // The access revision is part of the key, so changed access counts as another task.
  const task = useCommunityTask(`topic-members:${groupId}:${topicId}:${access.revision}`);
  const { owner, busy, error } = task;
  const [held, hold] = useScopedState<ImGroupMemberCursorPage | null>(owner, null);
  const isRefused = REFUSALS.includes(error);
  // Set during rendering, which is fine only because of the check for `held`: once that is null,
  // it isn't set again.
  if (isRefused && held) hold(null);
  // Hides the members in this very render, before the cleared state takes effect.
  const page = isRefused ? null : held;

  const read = (cursor?: string) =>
    task.run((signal) => {
      const scope = { signal, requireCurrent: access.requireCurrent, view: 'directory' };
      return topicId === GENERAL_TOPIC
        ? listImGroupMemberCursorPage(groupId, cursor, undefined, scope)
        : listImGroupTopicMemberPage(groupId, topicId, cursor, scope);
    });
  const load = async () => {
    const first = await read();
    // Access may have changed while the request was under way, so it is asked again after the
    // wait.
    if (first && access.current()) hold(first);
  };
  const loadMore = async () => {
    const cursor = page?.nextCursor;
    // Without a cursor, either nothing is held or the last page has been reached.
    if (!cursor || busy) return;
    const next = await read(cursor);
    if (!next || !access.current()) return;
    hold((latest) => {
      // The held page may have been replaced meanwhile. The answer is added only if the page still
      // ends at the cursor it was read from, or members would be skipped or mixed.
      if (latest?.nextCursor !== cursor) return latest;
      // The new page brings the next cursor, and the user ids tell the members apart when the two
      // lists are joined.
      return { ...next, members: joinPages(latest.members, next.members, ({ userId }) => userId) };
    });
  };
  // Lets the effect call the latest `load` without running again each time that function is made
  // anew.
  const start = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another owner reads anew
  useEffect(() => void start(), [owner]);

  // Retrying goes on from the cursor where there is one, and otherwise reads the first page.
  return {
    page,
    busy,
    error,
    currentUserId,
    loadMore,
    retry: page?.nextCursor ? loadMore : load,
    openProfile: ({ userId, canViewProfile }: ImGroupMember) => {
      // The permission must be exactly true, so a missing one opens nothing. A row left from an
      // earlier owner or access is stopped here too.
      if (canViewProfile !== true || !task.isCurrent() || !access.current()) return;
      onClose();
      router.push({ pathname: '/im/social/user/[userId]', params: { userId, groupId, topicId } });
    },
  };
}
