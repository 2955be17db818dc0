import { GENERAL_TOPIC } from '@/im/model/groups/groupTopics';
import { getGroupTopic } from '@/im/requests/groups/topics';
import { isReadingRefused } from '@/im/session/topics/isReadingRefused';
import type { GroupTopicAccess } from '@/im/session/topics/useGroupTopicAccess';

/** Once a topic is gone: whether the group's own conversation is left. Null when nobody can tell. */
export async function findLostAccess(
  { groupId, current }: GroupTopicAccess,
  signal: AbortSignal,
): Promise<'channel' | 'group' | null> {
  const isWanted = () => !signal.aborted && current();
  try {
    const { canRead } = await getGroupTopic(groupId, GENERAL_TOPIC, signal);
    return canRead && isWanted() ? 'channel' : null;
  } catch (error) {
    return isWanted() && isReadingRefused(error) ? 'group' : null;
  }
}
