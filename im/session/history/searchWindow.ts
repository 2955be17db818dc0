import type { ImConversationKind } from '@/im/model/conversationKey';
import { NATIVE_IM_HISTORY_PAGE_SIZE } from '@/im/model/messageBudget';
import type { NativeImMessage } from '@/im/model/nativeImMessage';

type Messages = readonly NativeImMessage[];

/** The message at which a chat is opened. */
export interface NativeImSearchTarget {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** The server's id, the one of a row, or "local:" with this device's number for the message. */
  readonly messageId: string;
  readonly messageSentTime?: number;
}

const LOCAL_ID = /^local:([1-9]\d*)$/;

/** This device's number for the message, where the id holds one. */
export function searchedLocalNumber({ messageId }: NativeImSearchTarget): number | undefined {
  const [, digits] = LOCAL_ID.exec(messageId) ?? [];
  return digits === undefined ? undefined : Number(digits);
}

export function isSearchedMessage(message: NativeImMessage, target: NativeImSearchTarget): boolean {
  const { messageId } = target;
  const { messageUId, id, sdkMessageId } = message;
  if (!isOfSearchedChat(message, target)) return false;
  if (messageUId === messageId || id === messageId) return true;
  return sdkMessageId !== undefined && sdkMessageId === searchedLocalNumber(target);
}

function isOfSearchedChat(
  { conversationKind, targetId }: NativeImMessage,
  target: Pick<NativeImSearchTarget, 'kind' | 'targetId'>,
): boolean {
  return conversationKind === target.kind && targetId === target.targetId;
}

/** The message and those before it, as far as one page goes. */
export function searchWindowAround(found: NativeImMessage, messages: Messages): Messages {
  const chat = { kind: found.conversationKind, targetId: found.targetId };
  const before = messages.filter(
    (message) =>
      isOfSearchedChat(message, chat) &&
      message.sentTime <= found.sentTime &&
      message.recalled !== 'hidden',
  );
  const byId = new Map([...before, found].map((message) => [searchedIdOf(message), message]));
  return [...byId.values()]
    .sort((one, other) => one.sentTime - other.sentTime)
    .slice(-NATIVE_IM_HISTORY_PAGE_SIZE);
}

/** The window with the chat's own copies, which hear of recalls and reactions. */
export function liveSearchWindow(window: Messages, chatMessages: Messages): Messages {
  const live = new Map(chatMessages.map((message) => [searchedIdOf(message), message]));
  return window
    .map((message) => live.get(searchedIdOf(message)) ?? message)
    .filter(({ recalled }) => recalled !== 'hidden');
}

function searchedIdOf({ messageUId, id }: NativeImMessage): string {
  return messageUId || id;
}
