import { sortNativeImConversations } from '@/im/model/conversationList';
import { clearNativeImTopicProjection } from '@/im/model/topicProjection';
import type { NativeImWriter } from '../nativeImWriter';
import { subscribeAllGroupTopicAccess } from './topicAccess';

/** Forgets what is known of a group's topics whenever the user may see others. Gives the function that ends it. */
export function watchTopicAccess(writer: NativeImWriter): () => void {
  return subscribeAllGroupTopicAccess((groupId) => {
    if (!writer.getState().payload) return;
    writer.setSdkConversations((held) => {
      const isOfGroup = held.some(({ kind, targetId }) => kind === 'group' && targetId === groupId);
      if (!isOfGroup) return held;
      return sortNativeImConversations(
        held.map((one) => (one.targetId === groupId ? clearNativeImTopicProjection(one) : one)),
      );
    });
  });
}
