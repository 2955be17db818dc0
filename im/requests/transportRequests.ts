import { AppBusinessError } from '@/api/http/errors';
import { transportContentBytes } from '../model/contentBudget';
import type { ImTransportConversationType } from '../model/transportEnvelope';
import type { ImMessageContent } from '../model/transportMessage';
import { type ImRecord, toRecord } from './answers';
import { type ImRequestOptions, imRequest } from './imRequest';
import { IM_ROOT } from './requestPath';
import { type ImTransportGrant, readTransportGrant } from './transportGrant';
import { uploadImFile } from './uploadImFile';

export const TRANSPORT_ROOT = `${IM_ROOT}/transport`;
export const TRANSPORT_READ_MS = 10_000;
export const TRANSPORT_SEND_MS = 15_000;
const CURSOR_REJECTED = 40003;

/** A conversation as the service names it; "CHANNEL" is a topic or channel, "THREAD" the talk under a thread. */
export interface ImTransportTarget {
  readonly targetId: string;
  readonly conversationType: ImTransportConversationType | 'CHANNEL' | 'THREAD';
}

export interface ImTransportSend extends ImTransportTarget {
  readonly clientMessageId: string;
  readonly objectName: string;
  readonly content: ImMessageContent;
}

/** Without a position: the newest page. */
export interface ImTransportHistoryRequest extends ImTransportTarget {
  readonly limit: number;
  readonly beforeSeq?: number;
  /** ISO 8601. */
  readonly beforeSentAt?: string;
  readonly afterCursor?: string;
}

/** One change of a conversation's settings. */
export type ImTransportConversationChange = ImTransportTarget &
  (
    | { readonly pinned: boolean }
    | { readonly muted: boolean }
    | { readonly clearHistory: true }
    | { readonly remove: true }
  );

/** `readSequence` is the decimal text by which topics count. */
export type ImTransportRead = ImTransportTarget &
  (
    | { readonly readSeq: number }
    | { readonly messageId: string }
    | { readonly readSequence: string }
  );

export interface ImTransportMessageTarget extends ImTransportTarget {
  readonly messageId: string;
}

export async function getTransportSession(
  signal?: AbortSignal,
  beforeSend?: () => void,
): Promise<ImTransportGrant> {
  const options = { timeout: TRANSPORT_READ_MS, signal, beforeSend };
  return readTransportGrant(await post('session', { deviceFlag: 0 }, options));
}

/** Gives the service's acknowledgement; whoever sends checks it. */
export async function sendTransportMessage(
  message: ImTransportSend,
  signal?: AbortSignal,
): Promise<ImRecord> {
  transportContentBytes(message.content);
  return toRecord(await post('messages/send', message, { timeout: TRANSPORT_SEND_MS, signal }));
}

/** Gives `messages`, `hasMore` and, for groups, `nextAfterCursor` and `clearSequence`; the engine checks them. */
export async function getTransportHistory(
  request: ImTransportHistoryRequest,
  signal?: AbortSignal,
): Promise<ImRecord> {
  return toRecord(await post('messages/history', request, { signal }));
}

/** The service no longer knows the position: the history must be read from its newest page. */
export function isTransportHistoryCursorRejected(failure: unknown): boolean {
  return failure instanceof AppBusinessError && failure.code === CURSOR_REJECTED;
}

/** Gives `conversations`; the engine checks them. */
export async function listTransportConversations(signal?: AbortSignal): Promise<ImRecord> {
  return toRecord(await imRequest(`${TRANSPORT_ROOT}/conversations/list`, { signal }));
}

export async function changeTransportConversation(
  change: ImTransportConversationChange,
  signal?: AbortSignal,
): Promise<void> {
  await post('conversations/settings', change, { signal });
}

export async function readTransportConversation(
  read: ImTransportRead,
  signal?: AbortSignal,
): Promise<void> {
  await post('conversations/read', read, { signal });
}

export async function revokeTransportMessage(
  message: ImTransportMessageTarget,
  signal?: AbortSignal,
): Promise<void> {
  await post('messages/revoke', message, { signal });
}

export async function deleteTransportMessage(
  message: ImTransportMessageTarget,
  signal?: AbortSignal,
): Promise<void> {
  await post('messages/delete', message, { signal });
}

export async function updateTransportReaction(
  reaction: ImTransportMessageTarget & { readonly key: string },
  remove: boolean,
  signal?: AbortSignal,
): Promise<void> {
  const options = { timeout: TRANSPORT_READ_MS, signal };
  await post(`reactions/${remove ? 'remove' : 'add'}`, reaction, options);
}

/** Gives `summaries` of up to 100 messages; the reactions' reader checks them. */
export async function getTransportReactionSummaries(
  request: ImTransportTarget & { readonly messageIds: readonly string[] },
  signal?: AbortSignal,
): Promise<ImRecord> {
  const options = { timeout: TRANSPORT_READ_MS, signal };
  return toRecord(await post('reactions/summaries', request, options));
}

/** Gives `messages`; they are checked when they are mapped. */
export async function searchTransportMessages(query: string): Promise<ImRecord> {
  return toRecord(await post('messages/search', { query }));
}

/** Gives `url`, `name` and `size`. */
export async function uploadTransportMedia(
  uri: string,
  name: string,
  type: string,
  signal?: AbortSignal,
): Promise<ImRecord> {
  return toRecord(await uploadImFile(`${TRANSPORT_ROOT}/media`, { uri, name, type }, { signal }));
}

function post(path: string, json: unknown, options: ImRequestOptions = {}): Promise<unknown> {
  return imRequest(`${TRANSPORT_ROOT}/${path}`, { method: 'POST', json, ...options });
}
