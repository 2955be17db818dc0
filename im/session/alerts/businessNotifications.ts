/*
 * Turns system messages into business notices and posts them as local notifications while the app
 * is in front. A message is first parsed into a notice, and anything malformed comes out as
 * undefined. A claim, kept in the key-value store for each owner, then tells whether that owner
 * sees the id for the first time. Scheduling is a separate step that doesn't look at the claims,
 * so a caller that wants one alert per notice has to claim before it schedules.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { hasLength } from '@/im/model/fieldChecks';
import { ImConversationType } from '@/im/model/imEnums';
import {
  type ImNotificationKind,
  parseNativeImNotificationPayload,
} from '@/im/model/notificationRoutes';
import type { ImMessageContent, ImTransportMessage } from '@/im/model/transportMessage';
import type { ImRecord } from '@/im/requests/answers';
import { appState } from '@/platform/app-state/appState';
import { keyValue } from '@/platform/key-value/keyValue';
import { notifications } from '@/platform/notifications/notifications';
import { translateBusinessNotificationBody } from '@/ui/i18n/translateSystemMessage';
import type { NativeImBusinessNotification } from '../nativeImState';
import { deliverClientNotification } from './deliverClientNotification';
import { ensureAndroidNotificationChannel, isPushEnabledLocally } from './notificationAccess';

export const NATIVE_IM_BUSINESS_NOTIFICATION_IDENTIFIER = 'ZANT:BizNtf';
const CLAIMS_KEY = '@zant/native-im/business-notifications/v1/';
const MAX_CLAIMS = 200;
const MAX_TITLE = 64;
const MAX_BODY = 160;
/**
 * One to 128 characters, the first a letter or digit. The same rule covers message ids,
 * reservation ids and owners.
 */
const ID = /^[A-Za-z0-9][A-Za-z0-9._:-]{0,127}$/;

/** How a notice's data names its kind and, where it has one, its target. */
const DATA_FIELDS: Readonly<
  Record<Exclude<ImNotificationKind, 'group'>, readonly [type: string, target?: string]>
> = {
  private: ['im.private', 'userId'],
  friend: ['im.friend'],
  follow: ['im.follow'],
  'group-requests': ['im.group.requests'],
  'live-group': ['im.live.group', 'roomId'],
  'live-public': ['im.live.public', 'roomId'],
  'social-mention': ['im.social.mention', 'postId'],
  'social-following': ['im.social.following', 'postId'],
};

/** Of notices and those who own them. */
export function isNoticeId(value: unknown): value is string {
  return typeof value === 'string' && ID.test(value);
}

/**
 * A non-empty messageIdentifier decides alone; objectName counts only when the identifier is empty
 * or missing.
 */
export function isNativeImBusinessNotificationMessage(message: ImTransportMessage): boolean {
  const { conversationType, messageIdentifier, objectName } = message;
  return (
    conversationType === ImConversationType.SYSTEM &&
    (messageIdentifier || objectName) === NATIVE_IM_BUSINESS_NOTIFICATION_IDENTIFIER
  );
}

/** Undefined for a message that is no notice, or a malformed one. */
export function parseNativeImBusinessNotification(
  message: ImTransportMessage,
): NativeImBusinessNotification | undefined {
  const fields = isNativeImBusinessNotificationMessage(message) ? readFields(message) : undefined;
  if (fields?.version !== 1) return undefined;
  // A value that isn't a string becomes '', which the ID pattern refuses, so missing fields need
  // no check of their own.
  const messageId = trimmed(fields.messageId);
  const title = trimmed(fields.title);
  const body = trimmed(fields.body);
  const isValid =
    ID.test(messageId) && hasLength(title, 1, MAX_TITLE) && hasLength(body, 1, MAX_BODY);
  const payload = isValid ? parseNativeImNotificationPayload(fields) : null;
  // The kind 'group' has no entry in DATA_FIELDS, so it must be ruled out before the lookup below.
  if (!payload || payload.kind === 'group') return undefined;
  const { kind, targetId } = payload;
  const [type, target] = DATA_FIELDS[kind];
  const { callMediaType, reservationId } = fields;
  // Optional parts are spread in only when valid, so a bad one is left out and the notice
  // survives. Kind 'live-group' with targetId 'r1' gives type 'im.live.group', roomId 'r1' and the
  // messageId.
  const data: ImRecord = {
    type,
    ...(target && targetId && { [target]: targetId }),
    messageId,
    ...((callMediaType === 'audio' || callMediaType === 'video') && { callMediaType }),
    ...(isNoticeId(reservationId) && { reservationId }),
  };
  return { messageId, kind, title, body, data };
}

function readFields({ fields, rawData }: ImTransportMessage): ImMessageContent | undefined {
  // Parsed fields win over rawData, which is read only when fields is null or undefined.
  const content = fields ?? parseJson(rawData ?? '');
  return isRecord(content) ? content : undefined;
}

function trimmed(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}

/** Whether the notice comes for the first time, also across restarts: who claims it handles it. */
export function claimNativeImBusinessNotification(owner: string, messageId: string): boolean {
  if (!isNoticeId(messageId)) return false;
  const name = owner.trim();
  // A malformed message id is merely refused, but a malformed owner throws, because it would
  // become part of a storage key.
  if (!ID.test(name)) throw new Error('Invalid business notification owner');
  const stored = parseJson(keyValue.get(CLAIMS_KEY + name) ?? '');
  // Stored content that isn't an array counts as no claims, and entries that aren't valid ids are
  // dropped.
  const claims = Array.isArray(stored) ? stored.filter(isNoticeId) : [];
  if (claims.includes(messageId)) return false;
  // New ids go to the end and the last 200 are kept. With 200 stored, the next claim pushes out
  // the oldest, which could then be claimed again.
  keyValue.set(CLAIMS_KEY + name, JSON.stringify([...claims, messageId].slice(-MAX_CLAIMS)));
  return true;
}

/** Alerts the user who has the app in front; elsewhere a push does. Tells whether it did. */
export async function scheduleNativeImBusinessNotification(
  notice: NativeImBusinessNotification,
): Promise<boolean> {
  const { messageId, kind, title, body, data } = notice;
  // A function and not a value, because the user may leave the app during the awaits below;
  // deliverClientNotification asks it again just before posting.
  const isActive = () => appState.current() === 'active';
  // Group requests and notices with a reservation get no alert here, even with the app in front.
  if (kind === 'group-requests' || data.reservationId !== undefined || !isActive()) return false;
  if (!isPushEnabledLocally() || (await notifications.permission()).status !== 'granted')
    return false;
  const channelId = await ensureAndroidNotificationChannel();
  const notification = {
    id: messageId,
    title,
    body: translateBusinessNotificationBody(body),
    data: { ...data, zantLocalBusinessAlert: true },
    channelId,
    sound: true,
  };
  return (await deliverClientNotification(notification, isActive)) !== undefined;
}
