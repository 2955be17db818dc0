import { useScopedObject } from '../../chat-kit/useScopedObject';

/** What the user has begun to write in the topics of an open group, by topic. Another user finds none of it. */
export type TopicDrafts = Map<string, string>;

export function useTopicDrafts(userId: string | undefined): TopicDrafts {
  return useScopedObject(userId, () => new Map<string, string>());
}
