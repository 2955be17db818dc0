import '@/ui/i18n/messages/messageAlerts';
import { isRecord } from '@/api/isRecord';
import { translateAttachmentText } from '@/im/model/attachmentText';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { appState } from '@/platform/app-state/appState';
import { notifications } from '@/platform/notifications/notifications';
import type { LocalNotification } from '@/platform/notifications/types';
import { t } from '@/ui/i18n/t';
import type { NativeImSessionCapture } from '../sessionCapture';
import { isNativeImCallAudioActive } from './callAudio';
import { deliverClientNotification } from './deliverClientNotification';
import { isNativeImConversationMuted } from './mutedConversations';
import {
  ANDROID_SILENT_CHAT_CHANNEL,
  ensureAndroidNotificationChannel,
  ensureAndroidSilentChatChannel,
  isPushEnabledLocally,
} from './notificationAccess';
import {
  claimSdkMessageNotification,
  isVisibleChatNotificationTarget,
  releaseSdkMessageNotification,
} from './notificationAlerts';

/** A message that has just arrived, with what its alert tells of it. */
export interface NativeImMessageAlert {
  readonly message: NativeImMessage;
  readonly recipient: NativeImSessionCapture;
  /** Of the selected account. */
  readonly accountAddress?: string;
  readonly senderName?: string;
  /** The code or address by which others know the sender. */
  readonly senderUid?: string;
  readonly group?: { readonly name?: string; readonly isOfficial: boolean };
}

const MAX_TEXT = 200;

/** Alerts the user to a message, unless they see it anyway or don't want to be told. */
export async function notifyNativeImMessage(
  alert: NativeImMessageAlert,
  isCurrent: () => boolean,
): Promise<void> {
  const { message, recipient } = alert;
  const { conversationKind, targetId } = message;
  if (message.outgoing || message.system || message.recalled || !isPushEnabledLocally()) return;
  const isWanted = () => {
    const isOnScreen =
      appState.current() === 'active' &&
      isVisibleChatNotificationTarget(recipient.userId, conversationKind, targetId);
    return isCurrent() && !isOnScreen;
  };
  if (!isWanted()) return;
  if (await isNativeImConversationMuted(recipient, conversationKind, targetId)) return;
  if (!isWanted() || (await notifications.permission()).status !== 'granted' || !isWanted()) return;
  const channelId = await ensureAndroidNotificationChannel();
  const isSilent = isNativeImCallAudioActive();
  if (isSilent) await ensureAndroidSilentChatChannel();

  const claim = `${recipient.userId}:${messageIdOf(message)}`;
  if (!isWanted() || !claimSdkMessageNotification(claim)) return;
  let id: string | undefined;
  try {
    id = await deliverClientNotification(toNotification(alert, channelId, isSilent), isWanted);
  } catch (error) {
    releaseSdkMessageNotification(claim);
    throw error;
  }
  if (id !== undefined && !isCurrent()) await notifications.dismiss(id);
}

/** One for each conversation: a later message takes the place of an earlier one. */
function toNotification(
  alert: NativeImMessageAlert,
  channelId: string,
  isSilent: boolean,
): LocalNotification {
  const { message, recipient, accountAddress, group } = alert;
  const { conversationKind, targetId, senderUserId, sentTime } = message;
  const isGroup = conversationKind === 'group';
  const name = alert.senderName?.trim() ?? '';
  const uid = alert.senderUid?.trim();
  const text = Array.from(message.text.trim()).slice(0, MAX_TEXT).join('');
  const sender = `${uid ? `${uid} · ` : ''}${isGroup && name ? `${name}: ` : ''}`;
  return {
    id: `im-chat:${recipient.userId}:${conversationKind}:${targetId}`,
    title: group?.name?.trim() || name || t('social.messagesTitle'),
    body: sender + (translateAttachmentText(text, t) || t('social.messageNotificationBody')),
    channelId: isSilent ? ANDROID_SILENT_CHAT_CHANNEL : channelId,
    sound: !isSilent,
    priority: isSilent ? 'low' : 'high',
    data: {
      ...(isGroup
        ? {
            type: 'im.group',
            groupId: targetId,
            groupType: group?.isOfficial ? 'official' : 'normal',
          }
        : { type: 'im.private', userId: targetId }),
      recipientUserId: recipient.userId,
      ...(accountAddress && { recipientAddress: accountAddress }),
      messageId: messageIdOf(message),
      zantLocalChatAlert: true,
      zantSilentChatAlert: isSilent,
      zantSenderName: name,
      zantSenderUserId: senderUserId,
      zantMessageText: text,
      zantSentTime: sentTime,
    },
  };
}

function messageIdOf({ messageUId, id }: NativeImMessage): string {
  return messageUId || id;
}

/** Removes the alerts of a conversation that tell of nothing new to who has read up to `readAt`. */
export async function dismissNativeImReadAlerts(
  kind: ImConversationKind,
  targetId: string,
  recipientUserId: string,
  readAt: number,
  isCurrent: () => boolean,
  messageId?: string,
): Promise<void> {
  if (!isCurrent()) return;
  for (const { id, data } of await notifications.shown()) {
    if (!isCurrent()) return;
    if (!isRecord(data) || data.recipientUserId !== recipientUserId) continue;
    const isOfChat =
      kind === 'group'
        ? data.type === 'im.group' && data.groupId === targetId
        : data.type === 'im.private' && data.userId === targetId;
    if (isOfChat && isAlertRead(data, readAt, messageId)) await notifications.dismiss(id);
  }
}

function isAlertRead(
  data: Readonly<Record<string, unknown>>,
  readAt: number,
  messageId: string | undefined,
): boolean {
  if (messageId !== undefined && data.messageId === messageId) return true;
  const { zantSentTime: sentAt } = data;
  if (typeof sentAt !== 'number') return false;
  return sentAt < readAt || (sentAt === readAt && messageId === undefined);
}
