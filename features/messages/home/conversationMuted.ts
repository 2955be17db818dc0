/*
 * Keeps the muted flag of conversations in a shared cache, so that a caller can look at it without
 * waiting and ask the service only when needed. A read goes to the service, stores the answer and
 * returns it; a peek sees only what an earlier read or write has left.
 */
import { captureError } from '@/api/log/captureError';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import {
  conversationMutedCache,
  conversationMutedCacheKey,
} from '@/im/session/caches/chatAccessCaches';
import type { NativeImScope } from '@/im/session/sessionScope';
import { getImConversationMuted } from '@/im/transport/conversationOperations';

type Target = Pick<NativeImConversation, 'kind' | 'targetId'>;

/** Undefined while nobody has asked lately. */
export function peekConversationMuted(scope: NativeImScope, target: Target): boolean | undefined {
  return conversationMutedCache.peek(keyOf(scope, target));
}

export function rememberConversationMuted(
  scope: NativeImScope,
  target: Target,
  muted: boolean,
): void {
  // An answer that arrives after its session has ended must not be written.
  if (scope.isLive()) conversationMutedCache.write(keyOf(scope, target), muted);
}

/** Undefined when that couldn't be read. */
export async function readConversationMuted(
  scope: NativeImScope,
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

/**
 * With the session's generation and user in the key, one account's answer isn't found under
 * another.
 */
function keyOf({ owner }: NativeImScope, { kind, targetId }: Target): string {
  return conversationMutedCacheKey(owner.generation, owner.userId, kind, targetId);
}
