import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';

/** Notifications come from outside: each function here tests the data of one kind, and where it leads. */

export type ImNotificationKind =
  | 'private'
  | 'group'
  | 'friend'
  | 'follow'
  | 'group-requests'
  | 'live-group'
  | 'live-public'
  | 'social-mention'
  | 'social-following';

export interface ImNotificationPayload {
  kind: ImNotificationKind;
  /** The user, group, room or post; absent for kinds that lead to a list. */
  targetId?: string;
}

export interface ImNotificationRoute {
  route: string;
  /** The data names a messaging kind, though its target may be no valid one. */
  recognized: boolean;
  payload: ImNotificationPayload | null;
  /** The wallet address that the message is for, in lower case. */
  recipientAddress?: string;
}

export const NATIVE_IM_FALLBACK_ROUTE = '/im';
/** What a notification's data calls a swap that this device has seen confirmed. */
export const LOCAL_WALLET_SWAP_CONFIRMED = 'zant.wallet.swap.confirmed';
export const APP_ICON_BADGE_SUMMARY_TYPE = 'zant.unread.summary';

const KINDS_BY_TYPE: ReadonlyMap<unknown, ImNotificationKind> = new Map([
  ['im.private', 'private'],
  ['im_private', 'private'],
  ['private.chat', 'private'],
  ['im.group', 'group'],
  ['im_group', 'group'],
  ['im.friend', 'friend'],
  ['im_friend', 'friend'],
  ['friend.request', 'friend'],
  ['friend_request', 'friend'],
  ['im.follow', 'follow'],
  ['im_follow', 'follow'],
  ['follow.notification', 'follow'],
  ['im.group.requests', 'group-requests'],
  ['im_group_requests', 'group-requests'],
  ['im.live.group', 'live-group'],
  ['im_live_group', 'live-group'],
  ['live.group', 'live-group'],
  ['im.live.public', 'live-public'],
  ['im_live_public', 'live-public'],
  ['live.public', 'live-public'],
  ['im.social.mention', 'social-mention'],
  ['im_social_mention', 'social-mention'],
  ['im.social.following', 'social-following'],
  ['im_social_following', 'social-following'],
]);
const TARGET_ID = /^[A-Za-z0-9][A-Za-z0-9._:-]{0,127}$/;
const ADDRESS = /^0x[0-9a-f]{40}$/;
const MESSAGE_CODE = /^[a-z0-9][a-z0-9._-]{1,63}$/;
const POST_ID = /^[1-9]\d{0,15}$/;

/** Null for data of another kind, and for a kind whose target is missing or malformed. */
export function parseNativeImNotificationPayload(data: unknown): ImNotificationPayload | null {
  const record = decodeRecord(data);
  const kind = record && readKind(record);
  return kind ? readPayload(kind, record) : null;
}

export function resolveNativeImNotificationRoute(data: unknown): ImNotificationRoute {
  const record = decodeRecord(data);
  const kind = record && readKind(record);
  if (!kind) return { route: NATIVE_IM_FALLBACK_ROUTE, recognized: false, payload: null };
  const payload = readPayload(kind, record);
  const isChat = kind === 'private' || kind === 'group';
  const recipientAddress = isChat ? readMatch(record.recipientAddress, ADDRESS, true) : undefined;
  const route = payload ? routeOf(payload) : NATIVE_IM_FALLBACK_ROUTE;
  return { route, recognized: true, payload, recipientAddress };
}

/** Of the message center: a message, an announcement or the notice of an update. */
export function isClientMessageNotification(data: unknown): data is Record<string, unknown> {
  if (!isRecord(data)) return false;
  return typeof data.messageCode === 'string' || typeof data.campaignNo === 'string';
}

export function resolveClientMessageNotificationRoute(data: Record<string, unknown>): string {
  const code = readMessageCode(data.messageCode);
  return code ? `/config/messages?messageCode=${encodeURIComponent(code)}` : '/config/messages';
}

/** Undefined for what no message can be called. */
export const readMessageCode = (value: unknown) => readMatch(value, MESSAGE_CODE);

export function isSecurityNotificationEnvelope(data: unknown): data is Record<string, unknown> {
  return isRecord(data) && data.type === 'securityEvent';
}

export function securityNotificationRoute(data: unknown): string | null {
  if (!isSecurityNotificationEnvelope(data) || data.navigation !== 'account-security') return null;
  const { eventId } = data;
  const isEvent = Number.isSafeInteger(eventId) && Number(eventId) > 0;
  return isEvent ? '/config/security-events' : null;
}

/** The sum of unread messages that some launchers show beside the app's icon. */
export function isAppIconBadgeSummaryNotification(data: unknown): boolean {
  return isRecord(data) && data.type === APP_ICON_BADGE_SUMMARY_TYPE;
}

export function parseSocialPostId(value: unknown): number | null {
  const text = typeof value === 'number' ? String(value) : value;
  if (typeof text !== 'string' || !POST_ID.test(text)) return null;
  const id = Number(text);
  return Number.isSafeInteger(id) ? id : null;
}

/** Some push services deliver the record as text, or as the text of a text. */
function decodeRecord(data: unknown): Record<string, unknown> | null {
  let value = data;
  while (typeof value === 'string') value = parseJson(value);
  return isRecord(value) ? value : null;
}

function readKind({ type, notificationType, kind }: Record<string, unknown>) {
  for (const name of [type, notificationType, kind]) {
    const found = typeof name === 'string' && KINDS_BY_TYPE.get(name.trim().toLowerCase());
    if (found) return found;
  }
  return undefined;
}

function readPayload(
  kind: ImNotificationKind,
  { userId, groupId, roomId, targetId, postId }: Record<string, unknown>,
): ImNotificationPayload | null {
  switch (kind) {
    case 'private':
      return withTarget(kind, userId ?? targetId);
    case 'group':
      return withTarget(kind, groupId ?? targetId);
    case 'live-group':
    case 'live-public':
      return withTarget(kind, roomId ?? targetId);
    case 'social-mention':
    case 'social-following': {
      const id = parseSocialPostId(postId);
      return id === null ? { kind } : { kind, targetId: String(id) };
    }
    default:
      return { kind };
  }
}

function withTarget(kind: ImNotificationKind, target: unknown): ImNotificationPayload | null {
  const targetId = readMatch(target, TARGET_ID);
  return targetId ? { kind, targetId } : null;
}

function routeOf({ kind, targetId = '' }: ImNotificationPayload): string {
  const id = encodeURIComponent(targetId);
  switch (kind) {
    case 'private':
      return `/im/private/${id}`;
    case 'group':
      return `/im/groups/${id}`;
    case 'friend':
      return '/im/contacts/requests';
    case 'follow':
      return '/im/contacts';
    case 'group-requests':
      return '/im/contacts/group-requests';
    case 'live-group':
    case 'live-public':
      return `/im/live/${id}`;
    default:
      return id ? `/im/social/post/${id}` : '/im/social/feed';
  }
}

function readMatch(value: unknown, pattern: RegExp, ignoresCase = false): string | undefined {
  if (typeof value !== 'string') return undefined;
  const text = ignoresCase ? value.trim().toLowerCase() : value.trim();
  return pattern.test(text) ? text : undefined;
}
