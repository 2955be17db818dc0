/*
 * Loads the record of one topic through a shared resource hook. The key holds group, topic and
 * access revision, so a change of any of them asks under another key. A listener on the app's
 * state refreshes the resource when the app turns active.
 */
import { useEffect, useEffectEvent } from 'react';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { getGroupTopic } from '@/im/requests/groups/topics';
import {
  type CommunityResource,
  useCommunityResource,
} from '@/im/session/topics/useCommunityResource';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';
import { appState } from '@/platform/app-state/appState';

/** What the service tells of the topic that is shown, read anew whenever the user comes back to it. */
export function useSelectedTopic(
  topicId: string,
  access: GroupTopicAccess,
): CommunityResource<GroupTopic> {
  const { groupId, revision } = access;
  const topic = useCommunityResource(
    `group-topic-tab-selected:${groupId}:${topicId}:${revision}`,
    async (signal) => {
      access.requireCurrent();
      const record = await getGroupTopic(groupId, topicId, signal);
      // Access may have ended during the request; a throw here keeps the record from being
      // returned.
      access.requireCurrent();
      return record;
    },
  );
  const refresh = useEffectEvent(topic.refresh);
  useEffect(
    () =>
      appState.subscribe(() => {
        if (appState.current() === 'active') void refresh();
      }),
    [],
  );
  return topic;
}
