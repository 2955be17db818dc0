import { type MessageKeys, messageKeys } from './messageKeys';
import {
  inOrderOfTime,
  type NativeImWindowDirection,
  retainNativeImMessageWindow,
} from './messageWindow';
import type { NativeImMessage } from './nativeImMessage';

export { nativeImCallSummaryDedupeKey, nativeImRedPacketDedupeKey } from './messageKeys';

/**
 * One list of both, each message once, in order of time. Of two copies the later one stays, but a recall is
 * final, and what was sent never counts as unsent again. Gives the existing list when nothing is new.
 */
export function mergeNativeImMessages(
  existing: readonly NativeImMessage[],
  incoming: readonly NativeImMessage[],
  direction: NativeImWindowDirection = 'latest',
): readonly NativeImMessage[] {
  const merge = new MessageMerge();
  for (const message of existing) merge.add(message);
  for (const message of incoming) merge.add(message);
  const merged = inOrderOfTime(merge.messages());
  const isUnchanged =
    merged.length === existing.length &&
    merged.every((message, index) => message === existing[index]);
  return retainNativeImMessageWindow(isUnchanged ? existing : merged, direction);
}

class MessageMerge {
  readonly #messages = new Map<string, NativeImMessage>();
  readonly #idsByKey = new Map<string, string>();
  /** Numbers of this device may stand for several messages. */
  readonly #idsByLocalId = new Map<string, readonly string[]>();
  /** Ids of the server that dropped copies told of messages without one. */
  readonly #learnedServerIds = new Map<string, string>();

  messages(): readonly NativeImMessage[] {
    return [...this.#messages.values()];
  }

  add(message: NativeImMessage): void {
    if (this.#messages.get(message.id) === message) return;
    const keys = messageKeys(message);
    const localMatch = this.#findByLocalId(message, keys.localId);
    if (localMatch && message.messageUId) {
      this.#learnedServerIds.set(localMatch.id, message.messageUId);
    }
    const copies = this.#findCopies(message, keys, localMatch);
    const winner = copies.find((copy) => outranks(copy, message));
    // What the message proves to be one may have been held as several.
    for (const copy of copies) {
      const isBeaten = winner ? copy !== winner && outranks(winner, copy) : copy.id !== message.id;
      if (isBeaten) this.#messages.delete(copy.id);
    }
    if (!winner) this.#file(inPlaceOf(copies[0], message), keys, localMatch);
  }

  #findCopies(
    message: NativeImMessage,
    { exact }: MessageKeys,
    localMatch: NativeImMessage | undefined,
  ): readonly NativeImMessage[] {
    const copies: NativeImMessage[] = [];
    const add = (copy: NativeImMessage | undefined) => {
      if (copy && !copies.includes(copy)) copies.push(copy);
    };
    add(this.#messages.get(message.id));
    for (const key of exact) add(this.#messages.get(this.#idsByKey.get(key) ?? ''));
    add(localMatch);
    return copies;
  }

  /** Only when there is no doubt which one is meant. */
  #findByLocalId(message: NativeImMessage, key: string | undefined): NativeImMessage | undefined {
    const ids = key === undefined ? undefined : this.#idsByLocalId.get(key);
    const candidates = ids?.flatMap((id) => {
      const held = this.#messages.get(id);
      const serverId = held?.messageUId || this.#learnedServerIds.get(id);
      const mayBeSame = !serverId || !message.messageUId || serverId === message.messageUId;
      return held && mayBeSame ? [held] : [];
    });
    return candidates?.length === 1 ? candidates[0] : undefined;
  }

  #file(
    message: NativeImMessage,
    { exact, localId }: MessageKeys,
    localMatch: NativeImMessage | undefined,
  ): void {
    this.#messages.set(message.id, message);
    for (const key of exact) this.#idsByKey.set(key, message.id);
    if (localId === undefined) return;
    const others = this.#idsByLocalId.get(localId) ?? [];
    const isOther = (id: string) => id !== localMatch?.id && id !== message.id;
    this.#idsByLocalId.set(localId, [...others.filter(isOther), message.id]);
  }
}

/** Whether the held copy stays when the other one arrives. */
function outranks(held: NativeImMessage, arriving: NativeImMessage): boolean {
  if (isOthersRecall(arriving, held)) return true;
  if (isOthersRecall(held, arriving)) return false;
  if (held.recalled === 'hidden') return true;
  if (arriving.recalled) return false;
  return held.recalled === 'visible' || (held.delivery === 'sent' && arriving.delivery !== 'sent');
}

/** In a private chat the other person can't take back what the user wrote. */
function isOthersRecall(recall: NativeImMessage, message: NativeImMessage): boolean {
  const { recalled, conversationKind, senderUserId, targetId } = recall;
  const isOfOther = conversationKind === 'private' && senderUserId === targetId;
  return recalled !== undefined && isOfOther && message.outgoing;
}

/** The notice of a recall stands where the message stood. */
function inPlaceOf(
  replaced: NativeImMessage | undefined,
  message: NativeImMessage,
): NativeImMessage {
  if (!replaced || !message.recalled) return message;
  const { sentTime, raw } = replaced;
  const { messageSeq } = raw;
  // A copy that tells only when it was recalled doesn't know the place.
  if (messageSeq === undefined && message.raw.messageSeq !== undefined) return message;
  const isInPlace = sentTime === message.sentTime && messageSeq === message.raw.messageSeq;
  return isInPlace ? message : { ...message, sentTime, raw: { ...message.raw, messageSeq } };
}

/** Whether two records, perhaps from different lists, stand for one message. */
export function isSameNativeImMessage(one: NativeImMessage, other: NativeImMessage): boolean {
  const isOneChat =
    one.historySource === other.historySource &&
    one.conversationKind === other.conversationKind &&
    one.targetId === other.targetId;
  if (!isOneChat) return false;
  if (one.id === other.id) return true;
  if (one.messageUId && one.messageUId === other.messageUId) return true;
  if (one.clientMessageId && one.clientMessageId === other.clientMessageId) return true;
  const isNumbered = !one.messageUId && !other.messageUId && Boolean(one.sdkMessageId);
  return isNumbered && one.sdkMessageId === other.sdkMessageId;
}
