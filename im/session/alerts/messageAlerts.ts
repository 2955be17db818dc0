/*
 * Decides for each arriving message whether it is spoken, shown as a notification or passed over,
 * and later removes alerts that have been read. The checks wait on mutes, permission and channels,
 * so the session and the visible chat are looked at again after these waits. What toNotification
 * puts into the data is what the removal reads back: recipient, chat, message id and time sent. A
 * change to those fields must therefore be made on both sides.
 */
import '@/ui/i18n/messages/messageAlerts';
import { isRecord } from '@/api/isRecord';
import { translateAttachmentText } from '@/im/model/attachmentText';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { resolveNativeImNotificationRoute } from '@/im/model/notificationRoutes';
import { appState } from '@/platform/app-state/appState';
import { notifications } from '@/platform/notifications/notifications';
import type { LocalNotification } from '@/platform/notifications/types';
import { announce } from '@/platform/screen-reader/announce';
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
  /**
   * Its userId goes into the claim, the notification id and the data, which keeps the alerts of
   * two accounts apart.
   */
  readonly recipient: NativeImSessionCapture;
  /** Of the selected account. */
  readonly accountAddress?: string;
  readonly senderName?: string;
  /** The code or address by which others know the sender. */
  readonly senderUid?: string;
  readonly group?: { readonly name?: string; readonly isOfficial: boolean };
}

const MAX_TEXT = 200;

/**
 * Alerts the user to a message, unless they don't want to be told. In the chat that they are looking at
 * a screen reader says it instead.
 */
export async function notifyNativeImMessage(
  alert: NativeImMessageAlert,
  isCurrent: () => boolean,
): Promise<void> {
  const { message, recipient } = alert;
  const { conversationKind, targetId } = message;
  if (message.outgoing || message.system || message.recalled || !isCurrent()) return;
  // The user is part of the key, so the same message can still alert another account on this
  // phone.
  const claim = `${recipient.userId}:${messageIdOf(message)}`;
  // Asked anew each time, because the user can open or leave the chat while the checks below wait.
  const isOnScreen = () =>
    appState.current() === 'active' &&
    isVisibleChatNotificationTarget(recipient.userId, conversationKind, targetId);
  // Comes before the push switch and the mute check, so neither of them stops the speech.
  if (isOnScreen()) {
    if (claimSdkMessageNotification(claim)) announce(toSpokenText(alert));
    return;
  }
  const isWanted = () => isCurrent() && !isOnScreen();
  if (!isPushEnabledLocally()) return;
  if (await isNativeImConversationMuted(recipient, conversationKind, targetId)) return;
  // Asked on both sides of the permission, since reading the mutes and reading the permission each
  // take time.
  if (!isWanted() || (await notifications.permission()).status !== 'granted' || !isWanted()) return;
  const channelId = await ensureAndroidNotificationChannel();
  // Read once, so that channel, sound and priority agree even if the call ends meanwhile.
  const isSilent = isNativeImCallAudioActive();
  // Android shows nothing on a channel that doesn't exist, so this one has to be there before the
  // notification names it.
  if (isSilent) await ensureAndroidSilentChatChannel();

  // The claim is taken last and without a wait after the check, so messages dropped above use up
  // none, and of two callers with the same message only one goes on.
  if (!isWanted() || !claimSdkMessageNotification(claim)) return;
  let id: string | undefined;
  try {
    id = await deliverClientNotification(toNotification(alert, channelId, isSilent), isWanted);
  } catch (error) {
    // Nothing was shown, so the message may be claimed again by a later try.
    releaseSdkMessageNotification(claim);
    throw error;
  }
  // The session may have ended while the notification was being posted. Only that takes it back;
  // opening the chat at this moment doesn't.
  if (id !== undefined && !isCurrent()) await notifications.dismiss(id);
}

function toSpokenText({ message, senderName }: NativeImMessageAlert): string {
  const name = senderName?.trim();
  return `${name ? `${name}: ` : ''}${toShownText(shortenText(message))}`;
}

function shortenText({ text }: NativeImMessage): string {
  // Array.from splits by code points, so the cut never halves an emoji.
  return Array.from(text.trim()).slice(0, MAX_TEXT).join('');
}

function toShownText(text: string): string {
  // Empty text, or a translation that comes out empty, gives the general body.
  return translateAttachmentText(text, t) || t('social.messageNotificationBody');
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
  const text = shortenText(message);
  // The name stands here only in groups, as in a private chat it is the title. With uid 'P1', name
  // 'Alice' and text 'hi' the body is 'P1 · Alice: hi' in a group and 'P1 · hi' in private.
  const sender = `${uid ? `${uid} · ` : ''}${isGroup && name ? `${name}: ` : ''}`;
  return {
    id: `im-chat:${recipient.userId}:${conversationKind}:${targetId}`,
    title: group?.name?.trim() || name || t('social.messagesTitle'),
    body: sender + toShownText(text),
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

/**
 * The claim and the data must use the same id, and an empty messageUId falls back to the local
 * one.
 */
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
    // Each dismissal is waited for, so the session can end in the middle of the list.
    if (!isCurrent()) return;
    // Business notices carry no recipientUserId and are passed over here, even those of type
    // 'im.private'.
    if (!isRecord(data) || data.recipientUserId !== recipientUserId) continue;
    const isOfChat =
      kind === 'group'
        ? data.type === 'im.group' && data.groupId === targetId
        : data.type === 'im.private' && data.userId === targetId;
    if (isOfChat && isAlertRead(data, readAt, messageId)) await notifications.dismiss(id);
  }
}

/** For when nobody is left whom they could tell anything. */
export async function dismissNativeImAlerts(): Promise<void> {
  for (const { id, data } of await notifications.shown()) {
    // Goes by the route in the data and not by the account; notifications whose data isn't
    // recognized stay.
    if (resolveNativeImNotificationRoute(data).recognized) await notifications.dismiss(id);
  }
}

/**
 * An alert without a numeric time can only be matched by its message id. One sent at 1000 is read
 * at readAt 1001, but at readAt 1000 only if no messageId was given, since a different id means
 * another message of that instant.
 */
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
