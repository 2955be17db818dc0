import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { nativeImConversationActivityTime } from '@/im/model/conversationList';
import type { NativeImConversation, NativeImVisibleRead } from '@/im/model/nativeImConversation';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { nativeImMessageMentionKind } from '@/im/model/unreadCounts';
import { clock } from '@/platform/clock/clock';
import { isAfterNativeImVisibleRead, nativeImMessagePlace } from './visibleRead';

type Messages = readonly NativeImMessage[];

/** The mention that the user wants to go to. */
export interface NativeImMentionTarget {
  readonly messageId: string;
  readonly sentTime: number;
  /** Tells one wish from the next, though both are for the same message. */
  readonly revision: number;
}

export interface NativeImMentionsSnapshot {
  /** Those that the user hasn't seen, the oldest first. */
  readonly pending: Messages;
  readonly target: NativeImMentionTarget | null;
}

/** The group as it is now. */
export interface MentionedChat {
  readonly messages: Messages;
  readonly conversation: NativeImConversation | undefined;
  readonly blockedUserIds: ReadonlySet<string>;
}

interface MentionsPorts {
  readonly userId: string;
  readonly targetId: string;
  readonly readChat: () => MentionedChat;
  /** Whether the user sees the group. */
  readonly isSeen: () => boolean;
  readonly markRead: (read: NativeImVisibleRead) => Promise<boolean>;
}

export interface NativeImMentions {
  readonly getSnapshot: () => NativeImMentionsSnapshot;
  readonly subscribe: (listener: () => void) => () => void;
  /** After each change of the group. */
  readonly collect: () => void;
  /** Takes the messages that are on screen. */
  readonly see: (messages: Messages) => void;
  /** The same messages again, after a change by which they may count now. */
  readonly seeAgain: () => void;
  readonly openNext: () => void;
}

export const NO_MENTIONS: NativeImMentionsSnapshot = { pending: [], target: null };

/** With their user: a chat that is opened anew still lists them among the unread ones. */
const seenMentions = new Set<string>();

/** What mentions the user in one group since they came in, and how far they have read it. */
export function createNativeImMentions(ports: MentionsPorts): NativeImMentions {
  const { userId, targetId, readChat, isSeen } = ports;
  const enteredAt = newestTime(readChat());
  const { getState, setState, subscribe } = createStore(() => NO_MENTIONS);
  const seenKey = (id: string) => `${userId}:${id}`;
  let visible: Messages = [];
  let marking: NativeImVisibleRead | undefined;

  function setPending(pending: Messages): void {
    const { pending: held } = getState();
    const isSame =
      held.length === pending.length && held.every((message, index) => message === pending[index]);
    if (!isSame) setState({ pending });
  }

  async function mark(read: NativeImVisibleRead): Promise<void> {
    marking = read;
    let isMarked = false;
    try {
      isMarked = await ports.markRead(read);
    } catch (error) {
      captureError(error, { operation: 'native_im_visible_mention_read' });
    }
    if (!isMarked && marking === read) marking = undefined;
  }

  function see(messages: Messages): void {
    visible = messages;
    if (!isSeen()) return;
    const { conversation: record } = readChat();
    // Also what is folded, as its writer is blocked: else the group would stay unread for good.
    const counted = messages.filter(
      (message) =>
        message.conversationKind === 'group' &&
        message.targetId === targetId &&
        message.historySource !== 'rongcloud' &&
        message.delivery === 'sent' &&
        !message.recalled,
    );
    for (const message of counted) {
      if (nativeImMessageMentionKind(message, userId)) seenMentions.add(seenKey(message.id));
    }
    const latest = counted
      .map(nativeImMessagePlace)
      .reduce<NativeImVisibleRead | undefined>(laterRead, undefined);
    const known = record?.mentionReadUserId === userId ? record.visibleRead : undefined;
    if (latest && isNewer(latest, known) && isNewer(latest, marking)) void mark(latest);
    setPending(getState().pending.filter(({ id }) => !seenMentions.has(seenKey(id))));
  }

  return {
    getSnapshot: getState,
    subscribe,
    collect: () => {
      const { messages: loaded, conversation: record, blockedUserIds } = readChat();
      const unread = record?.mentionReadUserId === userId ? (record.unreadMentions ?? []) : [];
      const arrived = loaded.filter(({ sentTime }) => sentTime > enteredAt);
      const mentions = [...unread, ...arrived].filter(
        (message) => message.targetId === targetId && nativeImMessageMentionKind(message, userId),
      );
      const recalledIds = new Set(loaded.filter(({ recalled }) => recalled).map(({ id }) => id));
      // What has been cleared or deleted can't be gone to, and would stand before the others for ever.
      const heldIds = new Set([...unread, ...loaded].map(({ id }) => id));
      const held = getState().pending.filter(({ id }) => heldIds.has(id));
      const byId = new Map([...held, ...mentions].map((each) => [each.id, each]));
      const pending = [...byId.values()].filter(
        ({ id, senderUserId }) =>
          !seenMentions.has(seenKey(id)) &&
          !recalledIds.has(id) &&
          !blockedUserIds.has(senderUserId),
      );
      setPending(pending.sort((one, other) => one.sentTime - other.sentTime));
    },
    see,
    seeAgain: () => see(visible),
    openNext: () => {
      const [next] = getState().pending;
      if (!next || !isSeen()) return;
      const { messageUId, id, sentTime } = next;
      const revision = (getState().target?.revision ?? 0) + 1;
      setState({ target: { messageId: messageUId || id, sentTime, revision } });
    },
  };
}

/** Our clock may run ahead of the service's: whatever comes after the newest known message is new. */
function newestTime({ messages, conversation }: MentionedChat): number {
  const activity = conversation ? nativeImConversationActivityTime(conversation) : 0;
  return Math.max(messages.at(-1)?.sentTime ?? 0, activity) || clock.now();
}

function isNewer(read: NativeImVisibleRead, than: NativeImVisibleRead | undefined): boolean {
  return !than || isAfterNativeImVisibleRead(read, than);
}

function laterRead(
  held: NativeImVisibleRead | undefined,
  read: NativeImVisibleRead,
): NativeImVisibleRead {
  return held && !isAfterNativeImVisibleRead(read, held) ? held : read;
}
