import { isRecord } from '@/api/isRecord';

/** A push that tells, without showing anything, that something new waits for the user. */
export interface BackgroundUnreadSyncPayload {
  readonly accountId: string;
  readonly eventId: string;
  readonly source: string;
  readonly scope: string;
  /** The messaging user whom it is for. */
  readonly recipientUserId?: string;
}

const BACKGROUND_UNREAD_SYNC_TYPE = 'zant.unread.sync';
const BACKGROUND_UNREAD_SYNC_VERSION = 1;
/** Of what belongs to the account as a whole; anything else counts for one wallet address. */
export const BACKGROUND_UNREAD_ACCOUNT_SCOPE = 'account';

const SOURCES = new Set([
  'message',
  'im.private',
  'im.group',
  'im.friend',
  'im.follow',
  'im.live.group',
  'im.live.public',
  'im.social.mention',
  'im.social.following',
]);
const ACCOUNT_ID = /^[1-9]\d{0,18}$/;
const EVENT_ID = /^[a-z\d][\w.:-]{0,127}$/i;
const USER_ID = /^[a-z\d][\w.:-]{0,63}$/i;
const EVM_ADDRESS = /^0x[\da-f]{40}$/;
const WALLET = 'wallet:';

/** Only EVM addresses have counts of their own. */
export function backgroundUnreadScopeForAddress(address = ''): string {
  return walletScope(address) ?? BACKGROUND_UNREAD_ACCOUNT_SCOPE;
}

/** The scope in its one form; null for a text that is none. */
export function readBackgroundUnreadScope(scope: string): string | null {
  if (scope === BACKGROUND_UNREAD_ACCOUNT_SCOPE) return scope;
  return scope.startsWith(WALLET) ? walletScope(scope.slice(WALLET.length)) : null;
}

export function parseBackgroundUnreadSyncPayload(
  data: unknown,
): BackgroundUnreadSyncPayload | null {
  if (!isRecord(data) || data.type !== BACKGROUND_UNREAD_SYNC_TYPE) return null;
  if (data.version !== BACKGROUND_UNREAD_SYNC_VERSION) return null;
  const accountId = trimmed(
    typeof data.accountId === 'number' ? String(data.accountId) : data.accountId,
  );
  const eventId = trimmed(data.eventId);
  const scope = readScope(data.scope);
  const { source, recipientUserId } = data;
  if (!ACCOUNT_ID.test(accountId) || !EVENT_ID.test(eventId) || scope === null) return null;
  if (typeof source !== 'string' || !SOURCES.has(source)) return null;
  const event = { accountId, eventId, source, scope };
  if (!('recipientUserId' in data) || recipientUserId === undefined) return event;
  const isUser = typeof recipientUserId === 'string' && USER_ID.test(recipientUserId);
  return isUser ? { ...event, recipientUserId } : null;
}

function readScope(scope: unknown): string | null {
  if (scope === undefined || scope === null) return BACKGROUND_UNREAD_ACCOUNT_SCOPE;
  return typeof scope === 'string' ? readBackgroundUnreadScope(scope) : null;
}

function walletScope(text: string): string | null {
  const address = text.trim().toLowerCase();
  return EVM_ADDRESS.test(address) ? WALLET + address : null;
}

function trimmed(value: unknown): string {
  return typeof value === 'string' ? value.trim() : '';
}
