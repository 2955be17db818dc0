import type { NativeImMessage } from './nativeImMessage';

/** The older service's history can only be read. */
export function isLegacyMessage({ historySource }: NativeImMessage): boolean {
  return historySource === 'rongcloud';
}

/** Whether people can react to it and refer to it. */
export function isOnService(message: NativeImMessage): boolean {
  return message.delivery === 'sent' && Boolean(message.messageUId) && !isLegacyMessage(message);
}

export function canAnswerMessage(message: NativeImMessage): boolean {
  return isOnService(message) && !message.system;
}

/** For everybody: one's own, and in a group those of others by who looks after it. */
export function canRecallMessage(
  message: NativeImMessage,
  userId: string | undefined,
  isManager: boolean,
): boolean {
  const isOwn = message.senderUserId === userId;
  const isManaged = message.conversationKind === 'group' && isManager;
  return isOnService(message) && !message.system && (isOwn || isManaged);
}
