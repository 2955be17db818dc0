import { captureError } from '@/api/log/captureError';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { isImSocialScopeCurrent } from '@/im/requests/scopedImRequest';
import {
  conversationMutedCache,
  conversationMutedCacheKey,
} from '@/im/session/caches/chatAccessCaches';
import { getImConversationMuted } from '@/im/transport/conversationOperations';
import type { ConversationScope } from './conversationScope';

type Target = Pick<NativeImConversation, 'kind' | 'targetId'>;

/** Undefined while nobody has asked lately. */
export function peekConversationMuted(
  scope: ConversationScope,
  target: Target,
): boolean | undefined {
  return conversationMutedCache.peek(keyOf(scope, target));
}

export function rememberConversationMuted(
  scope: ConversationScope,
  target: Target,
  muted: boolean,
): void {
  if (isImSocialScopeCurrent(scope)) conversationMutedCache.write(keyOf(scope, target), muted);
}

/** Undefined when that couldn't be read. */
export async function readConversationMuted(
  scope: ConversationScope,
  target: Target,
): Promise<boolean | undefined> {
  try {
    const muted = await getImConversationMuted(target.kind, target.targetId, scope);
    rememberConversationMuted(scope, target, muted);
    return muted;
  } catch (error) {
    captureError(error, { operation: 'native_im_home_conversation_muted' });
    return undefined;
  }
}

function keyOf({ owner }: ConversationScope, { kind, targetId }: Target): string {
  return conversationMutedCacheKey(owner.generation, owner.userId, kind, targetId);
}
