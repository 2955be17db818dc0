import type { ImConversationKind } from '@/im/model/conversationKey';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { transportConversationType } from '@/im/model/wireMapping';
import {
  getTransportHistory,
  type ImTransportHistoryRequest,
} from '@/im/requests/transportRequests';
import type { ImEngineOwner } from './engineOwner';
import type { HistoryRead } from './HistoryRead';
import { type HistoryPage, readHistoryPage } from './historyPage';
import { indexArchived, indexedMessages, mapEnvelopes } from './rememberMessage';

type Position = Pick<ImTransportHistoryRequest, 'beforeSeq' | 'beforeSentAt'>;

export interface HistoryRequest {
  readonly kind: ImConversationKind;
  readonly targetId: string;
  /** In milliseconds; 0 for the newest messages. */
  readonly before: number;
  readonly limit: number;
}

interface ReceivedHistory {
  readonly page: HistoryPage;
  /** Those that can be shown, newest first. */
  readonly messages: readonly ImTransportMessage[];
}

/**
 * Asks the service for the newest messages, or for those before a time. Its page may bring too few: some
 * are refused, and messages of one moment may lie on both sides of its edge. Then the next ones join it,
 * since callers go on from the oldest time, and take a short page for the beginning of the chat.
 */
export async function requestHistory(
  owner: ImEngineOwner,
  read: HistoryRead,
  { kind, targetId, before, limit }: HistoryRequest,
): Promise<ReceivedHistory> {
  const ask = async (position: Position) => {
    const conversationType = transportConversationType(kind);
    const request = { targetId, conversationType, ...position, limit };
    const answer = await getTransportHistory(request, owner.signal);
    read.requireCurrent();
    return readHistoryPage(answer, request);
  };
  const accept = (page: HistoryPage) => indexArchived(owner, mapEnvelopes(owner, page.messages));

  const known = indexedMessages(kind, targetId).filter(({ sentTime }) => sentTime === before);
  let page = await ask(positionBefore(before, known));
  let messages = accept(page);
  let edge = Number.POSITIVE_INFINITY;
  while (page.hasMore && !isEnough(messages, before, limit) && lowestSequence(page) < edge) {
    edge = lowestSequence(page);
    const next = await ask({ beforeSeq: edge });
    messages = [...messages, ...accept(next)];
    page = { ...page, messages: [...page.messages, ...next.messages], hasMore: next.hasMore };
  }
  return { page, messages: hasOlder(messages, before) ? messages : without(messages, known) };
}

/** Behind the newest that is known of that moment: the page may bring it again, but leaves none out. */
function positionBefore(before: number, known: readonly ImTransportMessage[]): Position {
  if (before === 0) return {};
  const beforeSeq = Math.max(0, ...known.map(({ messageSeq = 0 }) => messageSeq));
  return beforeSeq > 0 ? { beforeSeq } : { beforeSentAt: new Date(before + 1).toISOString() };
}

function isEnough(messages: readonly ImTransportMessage[], before: number, limit: number): boolean {
  const [last, neighbour] = [messages.at(-1), messages.at(-2)];
  const endsWithinMoment = last?.sentTime === neighbour?.sentTime;
  return messages.length >= limit && hasOlder(messages, before) && !endsWithinMoment;
}

function hasOlder(messages: readonly ImTransportMessage[], before: number): boolean {
  return before === 0 || messages.some(({ sentTime = 0 }) => sentTime < before);
}

function without(
  messages: readonly ImTransportMessage[],
  known: readonly ImTransportMessage[],
): readonly ImTransportMessage[] {
  const ids = new Set(known.map(({ messageUId }) => messageUId));
  return messages.filter(({ messageUId }) => !ids.has(messageUId));
}

/** Infinite when the page has nothing to go on from. */
function lowestSequence({ messages }: HistoryPage): number {
  return Math.min(...messages.map(({ messageSeq }) => messageSeq).filter((number) => number > 0));
}
