/*
 * Gives the account's messages and marks single ones as read. A listing waits for the session
 * scope, shares a request already running for the same key, and turns the raw answer into typed
 * messages. Failure at any of these steps leads to the public announcements instead, so callers
 * get an error only when that second source fails too.
 */
import { isRecord } from '../isRecord';
import { getAppAnnouncements } from './appEndpoints';
import { authorizedRequest, ensureWalletCoreSessionScope } from './authorizedRequest';

export interface ClientMessage {
  code: string;
  title: string;
  content: string;
  read: boolean;
  openType?: string;
  createdAt?: string;
  readAt?: string;
  /** An update notice; the update feature parses it. */
  otaUpdate?: unknown;
}

export interface ClientMessages {
  items: ClientMessage[];
  unreadCount: number;
}

const pending = new Map<string, Promise<ClientMessages>>();

/** The newest messages; plain announcements while the device session can't be used. */
export async function listClientMessages(language: string, limit = 50): Promise<ClientMessages> {
  try {
    const { accountId, generation } = await ensureWalletCoreSessionScope();
    // The key holds all that shapes the answer, so another account, generation, language or limit
    // never joins this request.
    const key = [accountId, generation, language, limit].join(':');
    let request = pending.get(key);
    if (!request) {
      // Entries leave the map once settled: it joins simultaneous calls but caches no answer.
      request = fetchMessages(language, limit).finally(() => pending.delete(key));
      pending.set(key, request);
    }
    // The `await` matters: without it a rejected request would skip the catch below.
    return await request;
  } catch {
    const { list } = await getAppAnnouncements({ acceptLanguage: language });
    const items = list.slice(0, limit).map((announcement) => ({
      ...announcement,
      openType: 'in_app',
      read: true,
    }));
    // Announcements carry no read state here, so they all count as read.
    return { items, unreadCount: 0 };
  }
}

async function fetchMessages(language: string, limit: number): Promise<ClientMessages> {
  const data = await authorizedRequest(`/wallet-app/v1/messages?limit=${limit}`, {
    acceptLanguage: language,
  });
  if (!isRecord(data) || !Array.isArray(data.items) || typeof data.unreadCount !== 'number') {
    throw new Error('CLIENT_MESSAGES_INVALID_RESPONSE');
  }
  // The server's count stays as it is, even when unusable messages are dropped from the items.
  return { items: data.items.flatMap(parseMessage), unreadCount: data.unreadCount };
}

/** Nothing for a message that can't be shown: the others still can. */
function parseMessage(value: unknown): ClientMessage[] {
  if (!isRecord(value)) return [];
  const { code, title, content, openType, createdAt, readAt, otaUpdate } = value;
  if (typeof code !== 'string' || typeof title !== 'string' || typeof content !== 'string') {
    return [];
  }
  const text = (field: unknown) => (typeof field === 'string' ? field : undefined);
  return [
    {
      code,
      title,
      content,
      read: value.read === true,
      openType: text(openType),
      createdAt: text(createdAt),
      readAt: text(readAt),
      otaUpdate,
    },
  ];
}

export function markClientMessageRead(code: string): Promise<unknown> {
  // Encoding keeps a code with a slash or question mark within one path segment.
  const path = `/wallet-app/v1/messages/${encodeURIComponent(code)}/read`;
  return authorizedRequest(path, { method: 'POST' });
}
