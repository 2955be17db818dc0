import { useScopedObject } from '@/im/session/useScopedObject';

/** What the user has begun to write, by group and topic. Another user finds none of it. */
export type TopicDrafts = Map<string, string>;

/** A topic can be opened in another chat screen, to mention somebody for one: the text goes along. */
let held: { readonly userId?: string; readonly drafts: TopicDrafts } = { drafts: new Map() };

export function useTopicDrafts(userId: string | undefined): TopicDrafts {
  return useScopedObject(userId, () => {
    // While the session is renewed, there is no user for a moment.
    if (!userId) return new Map();
    if (held.userId !== userId) held = { userId, drafts: new Map() };
    return held.drafts;
  });
}
