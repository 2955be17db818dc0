import { transportContentBytes } from '@/im/model/contentBudget';
import { ImMessageType, ImSentStatus } from '@/im/model/imEnums';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { clock } from '@/platform/clock/clock';

export const IM_MESSAGE_INDEX_BUDGET = {
  messages: 2000,
  perConversation: 200,
  bytes: 16 * 1024 * 1024,
  /** Unsent messages. */
  pending: 64,
};

const MAX_MESSAGE_BYTES = 512 * 1024;
const MAX_DEPTH = 12;
const MAX_NODES = 8192;

interface Entry {
  readonly message: ImTransportMessage;
  readonly bytes: number;
  readonly conversationKey: string;
  /** Empty for a message that came without the id of the phone that wrote it. */
  readonly clientKey: string;
}

/**
 * The messages that this run of the app has seen. The copies of one message that come by several roads
 * become one here, with one local id.
 */
export class ImMessageIndex {
  /** The oldest comes first. */
  private readonly entries = new Map<string, Entry>();
  private readonly keysByClientKey = new Map<string, string>();
  private readonly keysByLocalId = new Map<number, string>();
  private readonly counts = new Map<string, number>();
  private bytes = 0;
  /** Unsent messages keep their id over a restart, so this run's ids lie above those of earlier ones. */
  private nextLocalId = clock.phoneNow();

  constructor(private readonly budget = IM_MESSAGE_INDEX_BUDGET) {}

  /** By the server's id, or what `messageIndexKey` gives. */
  get(key: string): ImTransportMessage | undefined {
    return this.entries.get(key)?.message;
  }

  getByLocalId(localId: number): ImTransportMessage | undefined {
    return this.get(this.keysByLocalId.get(localId) ?? '');
  }

  values(): ImTransportMessage[] {
    return Array.from(this.entries.values(), (entry) => entry.message);
  }

  clear(): void {
    this.entries.clear();
    this.keysByClientKey.clear();
    this.keysByLocalId.clear();
    this.counts.clear();
    this.bytes = 0;
  }

  delete(key: string): void {
    const entry = this.entries.get(key);
    if (!entry) return;
    const { message, bytes, conversationKey, clientKey } = entry;
    this.entries.delete(key);
    if (this.keysByClientKey.get(clientKey) === key) this.keysByClientKey.delete(clientKey);
    this.keysByLocalId.delete(message.messageId ?? 0);
    this.bytes -= bytes;
    const count = (this.counts.get(conversationKey) ?? 0) - 1;
    if (count > 0) this.counts.set(conversationKey, count);
    else this.counts.delete(conversationKey);
  }

  /** Gives the copy that counts from now on: the new one joined with the known one, or the known one. */
  remember(copy: ImTransportMessage): ImTransportMessage {
    const key = messageIndexKey(copy);
    if (!key) return copy;
    const conversationKey = indexedConversation(copy);
    const clientKey = indexedClientId(copy);

    const knownKey = this.entries.has(key) ? key : (this.keysByClientKey.get(clientKey) ?? '');
    const known = this.entries.get(knownKey);
    if (known) {
      requireSameIdentity(known.message, copy);
      if (isOutdated(copy, known.message)) return known.message;
    }

    const message = this.merge(known?.message, copy);
    const bytes = transportContentBytes(message, MAX_MESSAGE_BYTES, MAX_DEPTH, MAX_NODES);
    if (isUnresolved(message)) this.requirePendingRoom(bytes, known);
    if (bytes > this.budget.bytes) throw new Error('IM_MESSAGE_TOO_LARGE');

    this.delete(knownKey);
    this.entries.set(key, { message, bytes, conversationKey, clientKey });
    if (clientKey) this.keysByClientKey.set(clientKey, key);
    this.keysByLocalId.set(message.messageId, key);
    this.counts.set(conversationKey, (this.counts.get(conversationKey) ?? 0) + 1);
    this.bytes += bytes;
    this.prune(conversationKey);
    return message;
  }

  private merge(known: ImTransportMessage | undefined, copy: ImTransportMessage) {
    const messageId = known?.messageId ?? this.nextLocalId++;
    const { pendingTransport, ...message } = { ...known, ...copy, messageId };
    const isSettled =
      message.sentStatus === ImSentStatus.SENT || message.messageType === ImMessageType.RECALL;
    return isSettled || !pendingTransport ? message : { ...message, pendingTransport };
  }

  private requirePendingRoom(bytes: number, known: Entry | undefined): void {
    const others = Array.from(this.entries.values()).filter(
      (entry) => entry !== known && isUnresolved(entry.message),
    );
    const { pending, messages, perConversation } = this.budget;
    const total = others.reduce((sum, entry) => sum + entry.bytes, bytes);
    if (
      others.length >= Math.min(pending, messages, perConversation) ||
      total > this.budget.bytes
    ) {
      throw new Error('IM_PENDING_MESSAGE_LIMIT');
    }
  }

  /** The oldest go first, unsent ones never; other conversations lose theirs for the whole index only. */
  private prune(conversationKey: string): void {
    for (const [key, entry] of this.entries) {
      const isFull = this.entries.size > this.budget.messages || this.bytes > this.budget.bytes;
      const isLong = (this.counts.get(conversationKey) ?? 0) > this.budget.perConversation;
      if (!isFull && !isLong) return;
      const isInReach = isFull || entry.conversationKey === conversationKey;
      if (isInReach && !isUnresolved(entry.message)) this.delete(key);
    }
  }
}

/** Empty for a message that nothing identifies: the index doesn't hold it. */
export function messageIndexKey(message: ImTransportMessage): string {
  const clientKey = indexedClientId(message);
  return message.messageUId || (clientKey && `pending:${clientKey}`);
}

function indexedClientId(message: ImTransportMessage): string {
  const { senderUserId, clientMessageId } = message;
  return clientMessageId
    ? `${indexedConversation(message)}:${senderUserId}:${clientMessageId}`
    : '';
}

function indexedConversation({ conversationType, targetId }: ImTransportMessage): string {
  return `${conversationType}:${targetId}`;
}

function requireSameIdentity(known: ImTransportMessage, copy: ImTransportMessage): void {
  const isSame =
    known.targetId === copy.targetId &&
    known.conversationType === copy.conversationType &&
    known.senderUserId === copy.senderUserId;
  if (!isSame) throw new Error('IM_MESSAGE_IDENTITY_MISMATCH');
}

/** A recall always counts, and nothing after it but another one. */
function isOutdated(copy: ImTransportMessage, known: ImTransportMessage): boolean {
  if (copy.messageType === ImMessageType.RECALL) return false;
  return (
    known.messageType === ImMessageType.RECALL ||
    (known.messageSeq ?? 0) > (copy.messageSeq ?? 0) ||
    (known.sentStatus === ImSentStatus.SENT && copy.sentStatus !== ImSentStatus.SENT)
  );
}

function isUnresolved({ pendingTransport, sentStatus }: ImTransportMessage): boolean {
  return (
    pendingTransport !== undefined &&
    (sentStatus === ImSentStatus.SENDING || sentStatus === ImSentStatus.FAILED)
  );
}
