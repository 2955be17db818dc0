/*
 * Passes read marks to the service and adjusts the conversation records to match. A private chat's
 * mark goes to the service first and changes the record afterwards; a group's mark changes the
 * record at once and then waits in a queue. Because a group mark can pass mentions that are not
 * loaded yet, `readBefore` remembers where the search for them has to begin, and `findMentions`
 * uses that up. Work that waits asks `isCurrent` before it touches a record. The queue is flushed
 * on start, when the app becomes active and when the connection returns.
 */
import { captureError } from '@/api/log/captureError';
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { mergeNativeImMessages } from '@/im/model/mergeMessages';
import type { NativeImConversation, NativeImVisibleRead } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { nativeImMessageMentionKind, nativeImUnreadAfter } from '@/im/model/unreadCounts';
import { getImConnectionRevision } from '@/im/transport/connectionStatus';
import { subscribeImTransportResync } from '@/im/transport/controls';
import { clearImUnread } from '@/im/transport/messageActions';
import { appState } from '@/platform/app-state/appState';
import { dismissNativeImReadAlerts } from '../alerts/messageAlerts';
import { changeNativeImConversation } from '../conversationRecord';
import { nativeImMessageNow } from '../messageClock';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import {
  captureNativeImSession,
  isNativeImSessionCurrent,
  type NativeImSessionCapture,
} from '../sessionCapture';
import { type HistoryLoad, mayMarkRead } from './historyLoad';
import { toHistoryMessages } from './historyMessages';
import { createNewestInTurn } from './newestInTurn';
import { getImUnreadMentionedMessages } from './unreadMentions';
import { applyNativeImVisibleRead } from './visibleRead';
import { createNativeImVisibleReadQueue } from './visibleReadQueue';

/**
 * A `HistoryLoad` is passed in this role too, so the helpers below serve marks made by the user as
 * well as those made by a load.
 */
interface Chat {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly key: string;
  readonly owner: NativeImSessionCapture;
  readonly isCurrent: () => boolean;
}

export interface ReadMarks {
  readonly markConversationRead: NativeImOperations['markConversationRead'];
  /** The last step of a load that brought the latest messages. Never fails. */
  readonly readAtOpen: (load: HistoryLoad) => Promise<void>;
  /** The mentions of a group whose row tells of some, so that the user can go to them. Never fails. */
  readonly findMentions: (load: HistoryLoad) => Promise<void>;
  /** Sends what waits. */
  readonly flush: () => void;
  /** Gives the function that ends it. */
  readonly start: () => () => void;
}

/** Tells the service what the user has read, and keeps the list's counts in step. */
export function createNativeImReadMarks(
  writer: NativeImWriter,
  getHistoryRevision: () => number,
): ReadMarks {
  const { session } = writer.getState();
  const isConnected = () => writer.getState().connection === 'connected';
  const queue = createNativeImVisibleReadQueue(isConnected);
  // Shared by `markConversationRead` and `readAtOpen`, so that both take turns under the same chat
  // key.
  const privateMarks = createNewestInTurn();
  /** Of groups that were marked read before all their mentions were found: how far they were read until then. */
  const readBefore = new Map<string, number>();

  const messagesOf = (key: string) => writer.getState().messages.get(key) ?? [];
  const recordOf = (key: string) => writer.getSdkConversations().find((one) => one.key === key);

  function changeRecord(
    { key, isCurrent }: Chat,
    change: (record: NativeImConversation) => NativeImConversation,
  ): void {
    if (!isCurrent()) return;
    // A chat without a record stays without one, since `change` runs on an existing record only.
    writer.setSdkConversations((held) =>
      changeNativeImConversation(held, key, (record) => record && change(record)),
    );
  }

  async function dismissAlerts(
    { kind, targetId, owner, isCurrent }: Chat,
    readAt: number,
    messageId?: string,
  ): Promise<void> {
    // A failure here is reported and goes no further: the mark itself still counts when an alert
    // could not be dismissed.
    try {
      await dismissNativeImReadAlerts(kind, targetId, owner.userId, readAt, isCurrent, messageId);
    } catch (error) {
      captureError(error, { operation: 'native_im_read_notification_dismiss' });
    }
  }

  async function markPrivate(chat: Chat, readAt: number, canRead: () => boolean): Promise<boolean> {
    const { kind, targetId, key, owner, isCurrent } = chat;
    // Asked again here, because the chat may have been left while this mark waited its turn.
    if (!isCurrent() || !canRead()) return false;
    // The service comes first: if this throws, the record keeps its unread counts.
    await clearImUnread(kind, targetId, owner.userId, readAt);
    if (!isCurrent()) return false;
    await dismissAlerts(chat, readAt);
    changeRecord(chat, (record) => {
      // Keeps the mark from moving back: a `readAt` of 500 against a held 800 stays 800, and the
      // counts are taken from 800.
      const mentionReadAt = Math.max(readAt, record.mentionReadAt ?? 0);
      const counts = nativeImUnreadAfter(messagesOf(key), mentionReadAt, owner.userId);
      return { ...record, ...counts, mentionReadAt, mentionReadUserId: owner.userId };
    });
    return isCurrent();
  }

  /** A mark reaches further than the user's eyes: they can still go to the mentions above. */
  function keepMentions(chat: Chat): void {
    const { key, owner } = chat;
    const record = recordOf(key);
    if (!record?.mentionCount) return;
    // The further of the two positions counts: with 40 and 55, only mentions with a sequence above
    // 55 are still unread.
    const readSeq = Math.max(record.raw?.readSeq ?? 0, record.visibleRead?.readSeq ?? 0);
    const mentions = messagesOf(key).filter(
      (message) =>
        (message.raw.messageSeq ?? 0) > readSeq &&
        nativeImMessageMentionKind(message, owner.userId),
    );
    const isAll = mentions.length >= record.mentionCount;
    // If 3 mentions are loaded and the record counts 5, the position is remembered for
    // `findMentions`. An existing entry stays, because a later mark would start further on and
    // skip mentions that were not found yet.
    if (!isAll && !readBefore.has(scopeOf(chat))) readBefore.set(scopeOf(chat), readSeq);
    changeRecord(chat, (held) => withMentions(held, mentions, owner.userId));
  }

  /** The list changes at once; the service hears of it as soon as it can be reached. */
  async function markGroup(chat: Chat, visibleRead: NativeImVisibleRead): Promise<boolean> {
    const { kind, targetId, key, owner, isCurrent } = chat;
    const { readAt, messageId } = visibleRead;
    // Has to come before the mark is applied, as it needs the count and the read position from
    // before it.
    keepMentions(chat);
    changeRecord(chat, (record) =>
      applyNativeImVisibleRead(record, messagesOf(key), visibleRead, owner.userId),
    );
    await dismissAlerts(chat, readAt, messageId);
    // The queue gets `isCurrent` along with the mark, since the session or the history may have
    // changed by the time it is sent.
    queue.add({
      ...visibleRead,
      key,
      isCurrent,
      send: () => clearImUnread(kind, targetId, owner.userId, readAt, visibleRead),
      onError: (error) => captureError(error, { operation: 'native_im_visible_group_read' }),
    });
    // True means that the mark was accepted and queued, not that the service has received it.
    return true;
  }

  /** Undefined while nobody messages. A private chat's mark counts within one connection only. */
  function open(kind: ImConversationKind, targetId: string): Chat | undefined {
    const owner = captureNativeImSession(session);
    if (!owner) return undefined;
    // Both revisions are fixed here and compared on each later check, so a chat opened before a
    // change does not become current again.
    const historyRevision = getHistoryRevision();
    const connectionRevision = getImConnectionRevision();
    const isCurrent = () =>
      historyRevision === getHistoryRevision() &&
      isNativeImSessionCurrent(session, owner) &&
      (kind === 'group' || (isConnected() && connectionRevision === getImConnectionRevision()));
    return { kind, targetId, key: conversationKey(kind, targetId), owner, isCurrent };
  }

  async function findMentions(load: HistoryLoad): Promise<void> {
    const { kind, targetId, owner, retiredUserIds, isCurrent } = load;
    const { userId } = owner;
    // Undefined when no group mark has left mentions behind.
    const readSeq = readBefore.get(scopeOf(load));
    const rows = await getImUnreadMentionedMessages(kind, targetId, userId, isCurrent, readSeq);
    const mentions = toHistoryMessages(rows, userId, retiredUserIds).filter(
      (message) => message.targetId === targetId && nativeImMessageMentionKind(message, userId),
    );
    changeRecord(load, (record) => withMentions(record, mentions, userId));
    // Deleted only after the search has succeeded. If it throws, the position stays for the next
    // attempt.
    if (isCurrent()) readBefore.delete(scopeOf(load));
  }

  // Turns a rejection into a report, which is how the two steps of a load keep their promise not
  // to fail. When the load is outdated the error is dropped.
  async function reportFailure(load: HistoryLoad, work: () => Promise<unknown>): Promise<void> {
    const { kind, targetId, isCurrent } = load;
    try {
      await work();
    } catch (error) {
      if (isCurrent()) captureError(error, { operation: 'native_im_clear_unread', kind, targetId });
    }
  }

  return {
    markConversationRead: async (kind, targetId, readAt, canRead, visibleRead) => {
      const chat = open(kind, targetId);
      // Refuses NaN, infinity, zero and negative times before anything is sent.
      const isPossible = Number.isFinite(readAt) && readAt > 0;
      if (!chat || !isPossible || !chat.isCurrent() || !canRead()) return false;
      // A group needs the position that was seen; a time alone gives false.
      if (kind === 'group') return visibleRead ? markGroup(chat, visibleRead) : false;
      return privateMarks(chat.key, () => markPrivate(chat, readAt, canRead));
    },

    readAtOpen: (load) =>
      reportFailure(load, async () => {
        const { kind, key, options } = load;
        if (kind === 'group') return findMentions(load);
        // Taken before the turn begins, so messages that arrive while this waits do not move the
        // mark.
        const readAt = nativeImMessageNow(messagesOf(key), recordOf(key));
        const canRead = () => mayMarkRead(options);
        await privateMarks(key, () => markPrivate(load, readAt, canRead));
      }),

    findMentions: async (load) => {
      // The second condition matters once a mark has brought the count down to 0: the remembered
      // position still calls for a search.
      const isMentioned =
        (recordOf(load.key)?.mentionCount ?? 0) > 0 || readBefore.has(scopeOf(load));
      if (load.kind === 'group' && isMentioned) await reportFailure(load, () => findMentions(load));
    },

    flush: queue.flush,
    start: () => {
      const ends = [
        appState.subscribe((status) => {
          if (status === 'active') queue.flush();
        }),
        subscribeImTransportResync((reason) => {
          if (reason === 'connected') queue.flush();
        }),
      ];
      // Sends marks that were queued before the subscriptions existed.
      queue.flush();
      return () => {
        for (const end of ends) end();
      };
    },
  };
}

/**
 * The session's generation is part of the key, so a position remembered in one session is not
 * taken up in another.
 */
const scopeOf = ({ key, owner }: Pick<Chat, 'key' | 'owner'>) => `${owner.generation}:${key}`;

function withMentions(
  record: NativeImConversation,
  mentions: readonly NativeImMessage[],
  userId: string,
): NativeImConversation {
  const held = record.unreadMentions ?? [];
  const unreadMentions = mergeNativeImMessages(held, mentions);
  // Gives back the same record when the merge returned the held list itself and the user is
  // unchanged, so nothing is replaced needlessly.
  if (unreadMentions === held && record.mentionReadUserId === userId) return record;
  return { ...record, unreadMentions, mentionReadUserId: userId };
}
