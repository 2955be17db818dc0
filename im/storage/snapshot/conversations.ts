/*
 * Turns conversations into stored records and back. On the way out the live fields are dropped and
 * the latest message goes through `persistMessage`. On the way in a value is checked first, then
 * its latest message is rebuilt or taken from the restored messages, which therefore have to be
 * ready before.
 */
import { isRecord } from '@/api/isRecord';
import { conversationKey } from '@/im/model/conversationKey';
import { isOneOf } from '@/im/model/fieldChecks';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { type PersistedNativeImMessage, persistMessage } from './persistMessage';
import { restoreMessage } from './restoreMessage';

type LiveState =
  | 'raw'
  | 'unreadMentions'
  | 'visibleRead'
  | 'hasLegacyHistory'
  | 'topicsCount'
  | 'topicsUnreadCount'
  | 'topicsUnreadUnknown'
  | 'latestTopic';

/** A conversation without what the service tells anew. */
export interface PersistedNativeImConversation
  extends Omit<NativeImConversation, LiveState | 'latest'> {
  readonly latest?: PersistedNativeImMessage;
}

/**
 * Relies on conversations being replaced, not changed in place: one that was changed would still
 * get its old record. The weak keys let a record go with its conversation.
 */
const known = new WeakMap<NativeImConversation, PersistedNativeImConversation>();

/** The same record for the same conversation, which most saves hold unchanged. */
export function persistConversation(
  conversation: NativeImConversation,
): PersistedNativeImConversation {
  const persisted = known.get(conversation) ?? withoutLiveState(conversation);
  known.set(conversation, persisted);
  return persisted;
}

function withoutLiveState(conversation: NativeImConversation): PersistedNativeImConversation {
  // Named here just to stay out of `persisted`. A new live field has to be added both here and to
  // `LiveState`, or it gets stored.
  const {
    raw,
    latest,
    unreadMentions,
    visibleRead,
    hasLegacyHistory,
    topicsCount,
    topicsUnreadCount,
    topicsUnreadUnknown,
    latestTopic,
    ...persisted
  } = conversation;
  const isKept = latest && latest.historySource !== 'rongcloud';
  return isKept ? { ...persisted, latest: persistMessage(latest) } : persisted;
}

/** Undefined for what is no conversation. `messages` are the restored ones of all conversations. */
export function restoreConversation(
  value: unknown,
  messages: ReadonlyMap<string, readonly NativeImMessage[]>,
): NativeImConversation | undefined {
  if (!isConversation(value)) return undefined;
  // Earlier versions stored the topics, too.
  const { topicsCount, topicsUnreadCount, topicsUnreadUnknown, latestTopic, ...stored } = value;
  // A stored latest message that fails its checks counts as missing, and the last of the chat's
  // restored list takes its place; without such a list it is undefined.
  const latest = restoreMessage(stored.latest) ?? messages.get(stored.key)?.at(-1);
  return { ...stored, latest };
}

function isConversation(value: unknown): value is NativeImConversation {
  // The key has to follow from kind and target, because messages are looked up by it.
  return (
    isRecord(value) &&
    typeof value.targetId === 'string' &&
    isOneOf(value.kind, ['group', 'private'] as const) &&
    value.key === conversationKey(value.kind, value.targetId) &&
    typeof value.unreadCount === 'number' &&
    typeof value.mentionCount === 'number' &&
    typeof value.pinned === 'boolean'
  );
}
