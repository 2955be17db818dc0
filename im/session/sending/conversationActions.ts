/*
 * Clears histories and takes chats off the list, at the service first and then in the store;
 * showing a chat again changes the store alone. A clear or removal begins with `open`, which fixes
 * the session it belongs to, and that session is checked again along the way so that one account's
 * answer doesn't change another's state. Private chats under governance version 1 go to the
 * private-chat service, the others through the message transport. A clear reaches up to a point in
 * time, and newer messages stay and are counted again.
 */
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { isNativeImPendingMessage } from '@/im/model/messageBudget';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { nativeImTopicProjection } from '@/im/model/topicProjection';
import { nativeImUnreadAfter } from '@/im/model/unreadCounts';
import { isDateText } from '@/im/requests/answers';
import { getImCapabilitiesSnapshot } from '@/im/requests/capabilities';
import {
  changeImPrivateRemoval,
  clearImPrivateHistory,
  privateGovernanceRequestId,
} from '@/im/requests/privateGovernance';
import { recordPrivateRemoval } from '@/im/requests/privateRemoval';
import { rememberImPrivateHistoryBoundary } from '@/im/storage/privateHistoryBoundary';
import {
  clearImConversationHistory,
  removeImConversation,
} from '@/im/transport/conversationOperations';
import { clearLocalImHistory } from '@/im/transport/localHistory';
import { changeNativeImMessages } from '../conversationMessages';
import { changeNativeImConversation } from '../conversationRecord';
import { nativeImMessageNow } from '../messageClock';
import type { NativeImOperations } from '../nativeImOperations';
import type { NativeImWriter } from '../nativeImWriter';
import {
  captureNativeImSession,
  type NativeImSessionCapture,
  nativeImSessionChanged,
  requireNativeImSession,
} from '../sessionCapture';
import { discardUnsentRow } from './discardUnsentRow';
import { refusal } from './sendRules';

interface ConversationActionPorts {
  readonly writer: NativeImWriter;
  /** Whether only the older service knows the conversation. */
  readonly isLegacyOnly: (key: string) => boolean;
  /** To be called before and after each change of a history: what is being read may be gone. */
  readonly raiseHistoryRevision: () => void;
}

/**
 * Made once for each action by `open`. `owner` remains the session in which the action began, and
 * `requireCurrent` throws when that is no longer the current one.
 */
interface Chat {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  readonly key: string;
  readonly owner: NativeImSessionCapture;
  /** Private chats whose history and list are the private-chat service's. */
  readonly isGoverned: boolean;
  readonly requireCurrent: () => void;
}

export function createNativeImConversationActions(
  ports: ConversationActionPorts,
): Pick<
  NativeImOperations,
  'clearConversationHistory' | 'removeConversation' | 'showRemovedConversation'
> {
  const { writer, isLegacyOnly, raiseHistoryRevision } = ports;
  const { session } = writer.getState();
  /** Of clears whose outcome is unknown: the same id again means the same clear. */
  const clearRequestIds = new Map<string, string>();

  function open(kind: ImConversationKind, targetId: string): Chat {
    const key = conversationKey(kind, targetId);
    if (isLegacyOnly(key)) throw refusal('social.legacyHistoryReadOnly');
    const owner = captureNativeImSession(session);
    const requireCurrent = () => requireNativeImSession(session, owner);
    if (!owner) throw nativeImSessionChanged();
    // A `null` version means that it isn't known which service owns private histories, so a
    // private chat is refused rather than sent down the wrong path. Groups go on regardless.
    const { governanceVersion } = getImCapabilitiesSnapshot();
    if (kind === 'private' && governanceVersion === null) {
      throw refusal('social.privateGovernanceLoadFailed');
    }
    const isGoverned = kind === 'private' && governanceVersion === 1;
    return { kind, targetId, key, owner, isGoverned, requireCurrent };
  }

  /** Gives up to when. */
  async function clearGoverned({ targetId, key, owner, requireCurrent }: Chat): Promise<number> {
    const { generation, userId } = owner;
    const requestKey = [generation, userId, key].join(':');
    // The id is kept before the request and dropped only when the local steps have succeeded too.
    // A try that fails anywhere between is repeated under the same id, while the generation and
    // user in the key keep other sessions from taking it over.
    const requestId = clearRequestIds.get(requestKey) ?? privateGovernanceRequestId();
    clearRequestIds.set(requestKey, requestId);
    const { clearedAt } = await clearImPrivateHistory({ targetUserId: targetId, requestId });
    requireCurrent();
    if (!isDateText(clearedAt)) throw new Error('IM_PRIVATE_CLEAR_INVALID');
    // The boundary is remembered before the local copy is cleared. Should the local clear fail, it
    // is already on record up to when the history is gone.
    await rememberImPrivateHistoryBoundary(userId, targetId, clearedAt);
    const time = Date.parse(clearedAt);
    await clearLocalImHistory('private', targetId, userId, time);
    clearRequestIds.delete(requestKey);
    return time;
  }

  /** Gives up to when: what is newer than all that is known here has come since. Our clock can't tell. */
  async function clear(chat: Chat): Promise<number> {
    const { kind, targetId, key, owner, requireCurrent } = chat;
    // The list's latest message counts as well, since a chat may be listed without its messages
    // being loaded.
    const { latest } = writer.getSdkConversations().find((record) => record.key === key) ?? {};
    const known = [...(writer.getState().messages.get(key) ?? []), ...(latest ? [latest] : [])];
    // Waiting rows carry no time from the service. With messages at 100 and 250 and a waiting one
    // at 900, the boundary is 250, so one that arrives at 300 is kept.
    const times = known.flatMap((message) =>
      isNativeImPendingMessage(message) ? [] : message.sentTime,
    );
    // The 0 covers a chat of which nothing is known; `Math.max` without arguments would give
    // -Infinity.
    const clearedAt = Math.max(0, ...times);
    await clearImConversationHistory(kind, targetId, owner.userId, { requireCurrent }, clearedAt);
    return clearedAt;
  }

  /** What has been sent since stays. */
  function showCleared({ key, owner, isGoverned }: Chat, clearedAt: number): void {
    const messages = writer.getState().messages.get(key) ?? [];
    // The boundary itself is cleared: at 2000, a message sent at 2000 goes and one sent at 2001
    // stays.
    const arrived = messages.filter(
      (message) => message.sentTime > clearedAt && !isNativeImPendingMessage(message),
    );
    // Waiting rows go with the history. They are withdrawn from the transport too, as dropping the
    // row alone would leave the message there.
    for (const message of messages.filter(isNativeImPendingMessage)) {
      discardUnsentRow(message, owner.userId);
    }
    writer.batch(() => {
      // A governed chat keeps only what has arrived since. In other chats the rows with the
      // `historySource` named here stay as well, whatever their time.
      writer.setMessages((held) =>
        changeNativeImMessages(held, key, (list) =>
          isGoverned
            ? arrived
            : list.filter(
                (message) => message.historySource === 'rongcloud' || arrived.includes(message),
              ),
        ),
      );
      // Counts and `latest` are worked out from the arrivals alone, so with none the chat stays
      // listed without a latest message. `raw` and `unreadMentions` describe the old history and
      // are emptied. A chat without a record gets none.
      writer.setSdkConversations((held) =>
        changeNativeImConversation(
          held,
          key,
          (record) =>
            record && {
              ...record,
              ...nativeImUnreadAfter(arrived, record.mentionReadAt ?? 0, owner.userId),
              latest: arrived.at(-1),
              raw: undefined,
              unreadMentions: undefined,
            },
        ),
      );
    });
  }

  async function removeGoverned({ targetId, owner, requireCurrent }: Chat): Promise<void> {
    const requestId = privateGovernanceRequestId();
    const answer = await changeImPrivateRemoval({
      targetUserId: targetId,
      action: 'remove',
      requestId,
    });
    requireCurrent();
    const { removedAt, undoUntil, serverNow } = answer;
    // Without all three dates no removal is recorded, but it isn't undone either: the caller still
    // hides the chat.
    if (!isDateText(removedAt) || !isDateText(undoUntil) || !isDateText(serverNow)) return;
    recordPrivateRemoval({ removedAt, undoUntil, serverNow, targetId, ...owner });
  }

  return {
    clearConversationHistory: async (kind, targetId, options = {}) => {
      const chat = open(kind, targetId);
      const { key, isGoverned, requireCurrent } = chat;
      const guard = { requireCurrent };
      raiseHistoryRevision();
      const clearedAt = await (isGoverned ? clearGoverned(chat) : clear(chat));
      requireCurrent();
      raiseHistoryRevision();
      showCleared(chat, clearedAt);
      // The clear is already complete and shown at this point. If the removal fails, the chat
      // stays on the list with its history cleared.
      if (!options.removeConversation) return;
      await removeImConversation(kind, targetId, guard);
      raiseHistoryRevision();
      // Gives no record at all, whereas `removeConversation` leaves a hidden one.
      writer.setSdkConversations((held) => changeNativeImConversation(held, key, () => undefined));
    },

    removeConversation: async (kind, targetId) => {
      const chat = open(kind, targetId);
      const { key, isGoverned, requireCurrent } = chat;
      if (isGoverned) await removeGoverned(chat);
      else await removeImConversation(kind, targetId, { requireCurrent });
      requireCurrent();
      raiseHistoryRevision();
      const messages = writer.getState().messages.get(key);
      writer.setSdkConversations((held) =>
        changeNativeImConversation(held, key, (record) =>
          hide(record, { key, kind, targetId }, nativeImMessageNow(messages, record)),
        ),
      );
    },

    showRemovedConversation: (kind, targetId) => {
      const key = conversationKey(kind, targetId);
      writer.setSdkConversations((held) =>
        changeNativeImConversation(held, key, (record) => {
          // A record that isn't hidden goes back as the same object, and a missing one stays
          // missing. Otherwise a copy without `hiddenAt` takes its place.
          if (record?.hiddenAt === undefined) return record;
          const { hiddenAt, ...shown } = record;
          return shown;
        }),
      );
    },
  };
}

/** The record stays, so that it is known what came later. */
function hide(
  record: NativeImConversation | undefined,
  chat: Pick<NativeImConversation, 'key' | 'kind' | 'targetId'>,
  hiddenAt: number,
): NativeImConversation {
  // Built anew instead of spread from the old record, so `latest`, `raw` and the like fall away.
  // Only the pin and, for groups, the topic fields carry over. Without a record the chat counts as
  // not pinned.
  return {
    ...chat,
    unreadCount: 0,
    mentionCount: 0,
    pinned: record?.pinned ?? false,
    hiddenAt,
    ...(chat.kind === 'group' && nativeImTopicProjection(record)),
  };
}
