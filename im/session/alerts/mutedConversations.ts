import { conversationKind, type ImConversationKind } from '@/im/model/conversationKey';
import { getImConversations } from '@/im/transport/conversations';
import { conversationMutedCache, conversationMutedCacheKey } from '../caches/chatAccessCaches';
import type { NativeImSessionCapture } from '../sessionCapture';

const MUTED = 1;

/** By who asks. */
const reads = new Map<string, Promise<void>>();

/** What is known is fresh for a minute; else one look at the list of conversations tells all who wait. */
export async function isNativeImConversationMuted(
  { generation, userId }: NativeImSessionCapture,
  kind: ImConversationKind,
  targetId: string,
): Promise<boolean> {
  const keyOf = (...chat: [ImConversationKind, string]) =>
    conversationMutedCacheKey(generation, userId, ...chat);
  const key = keyOf(kind, targetId);
  const known = conversationMutedCache.read(key);
  if (known !== undefined) return known;

  const reader = `${generation}:${userId}`;
  const reading = reads.get(reader) ?? readAll(keyOf).finally(() => reads.delete(reader));
  reads.set(reader, reading);
  await reading;
  const found = conversationMutedCache.read(key);
  // The list names no conversation that has no settings.
  if (found === undefined) conversationMutedCache.write(key, false);
  return found ?? false;
}

async function readAll(
  keyOf: (kind: ImConversationKind, targetId: string) => string,
): Promise<void> {
  for (const { conversationType, targetId, notificationLevel } of await getImConversations()) {
    const kind = conversationKind(conversationType);
    if (!kind || !targetId) continue;
    const key = keyOf(kind, targetId);
    // The user may have changed it while the list was on its way.
    if (conversationMutedCache.read(key) === undefined) {
      conversationMutedCache.write(key, notificationLevel === MUTED);
    }
  }
}
