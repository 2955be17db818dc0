import { isRecord } from '@/api/isRecord';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { transportContentBytes } from '../contentBudget';
import { isOneOf } from '../fieldChecks';
import { hasShape, isListOf, isText, type RecordShape } from '../recordShape';
import type { DraftMention } from '../sendPolicy';
import type { ImMessageContent } from '../transportMessage';

/** A message of a topic, channel or thread, as the service tells of it. */
export interface CommunityMessage {
  readonly messageId: string;
  /** The one that its sender's device gave it. */
  readonly clientMessageId: string;
  readonly senderId: string;
  /** Its place in the conversation: decimal text, since it may pass what a number holds. */
  readonly sequence: string;
  readonly content: ImMessageContent;
  readonly targetId: string;
  readonly conversationType: string;
  /** What isn't checked here is read by whoever shows it. */
  readonly objectName?: unknown;
  readonly sentAt?: unknown;
  readonly deliveryStatus?: unknown;
  readonly deleted?: unknown;
  readonly recalled?: unknown;
}

export interface CommunityMessagePayload {
  readonly objectName: string;
  readonly content: ImMessageContent;
  /** Stay on the device: they tell names from other words, and give a restored draft its mentions back. */
  readonly selectedDraftMentions?: readonly DraftMention[];
}

/** The one message of a conversation that is stored, but not yet known to have arrived. */
export interface CommunityPendingMessage {
  readonly id: string;
  readonly payload: CommunityMessagePayload;
}

export interface CommunityMessagesState {
  /** The newest first. */
  readonly messages: readonly CommunityMessage[];
  readonly pending: CommunityPendingMessage | null;
  /** The last one that the service refused for good. */
  readonly rejected: CommunityPendingMessage | null;
  readonly busy: boolean;
  readonly sending: boolean;
  readonly loaded: boolean;
  /** What was left over from an earlier visit is known. */
  readonly hydrated: boolean;
  readonly error: MessageKey | null;
  /** The user may not read here. */
  readonly denied: boolean;
  /** The list is full: new messages wait for its end to be shown again. */
  readonly capped: boolean;
  /** The list shows older messages only. */
  readonly historical: boolean;
  readonly hasEarlier: boolean;
}

export const COMMUNITY_MESSAGE_LIMIT = 200;
export const COMMUNITY_MESSAGE_BYTES = 4_194_304;
/** What a message takes besides its content. */
const MESSAGE_OVERHEAD = 768;
const MAX_DRAFT_MENTIONS = 100;
const OUTGOING_NAMES = [
  'RC:TxtMsg',
  'RC:ReferenceMsg',
  'RC:ImgMsg',
  'RC:FileMsg',
  'RC:SightMsg',
] as const;

export const EMPTY_COMMUNITY_MESSAGES: CommunityMessagesState = Object.freeze({
  messages: [],
  pending: null,
  rejected: null,
  busy: false,
  sending: false,
  loaded: false,
  hydrated: false,
  error: null,
  denied: false,
  capped: false,
  historical: false,
  hasEarlier: false,
});

const DRAFT_MENTION: RecordShape<Pick<DraftMention, 'token' | 'start' | 'end' | 'userId'>> = {
  token: isText,
  start: Number.isSafeInteger,
  end: Number.isSafeInteger,
  userId: isText,
};

/** Above 0 when `one` comes later. */
export function compareSequence(one: string, other: string): number {
  if (![one, other].every((text) => /^(0|[1-9]\d*)$/.test(text))) {
    throw new Error('IM_TRANSPORT_INVALID_SEQUENCE');
  }
  if (one.length !== other.length) return one.length - other.length;
  if (one === other) return 0;
  return one < other ? -1 : 1;
}

export function laterSequence(one: string, other: string): string {
  return compareSequence(one, other) > 0 ? one : other;
}

/** Deleted or recalled. */
export function isRemovedCommunityMessage(
  message: Pick<CommunityMessage, 'deleted' | 'recalled'>,
): boolean {
  return message.deleted === true || message.recalled === true;
}

/** The newest first, and only those after `clearSequence`; null when they are too many or too large. */
export function mergeCommunityMessages(
  existing: readonly CommunityMessage[],
  incoming: readonly CommunityMessage[],
  clearSequence: string,
): readonly CommunityMessage[] | null {
  const byId = new Map(existing.map((message) => [message.messageId, message]));
  for (const message of incoming) {
    const held = byId.get(message.messageId);
    // A page may have been read before the message was removed.
    if (!held || !isRemovedCommunityMessage(held)) byId.set(message.messageId, message);
  }
  const kept = [...byId.values()].filter(
    ({ sequence }) => compareSequence(sequence, clearSequence) > 0,
  );
  if (kept.length > COMMUNITY_MESSAGE_LIMIT) return null;
  if (communityMessagesBytes(kept) > COMMUNITY_MESSAGE_BYTES) return null;
  return kept.sort(
    (one, other) =>
      compareSequence(other.sequence, one.sequence) || one.messageId.localeCompare(other.messageId),
  );
}

export function communityMessagesBytes(messages: readonly CommunityMessage[]): number {
  return messages.reduce(
    (total, { content }) => total + transportContentBytes(content) + MESSAGE_OVERHEAD,
    0,
  );
}

/** Checks what was stored before a message went out. */
export function decodePendingCommunityMessage(
  record: { readonly id: string; readonly payload: unknown } | null,
): CommunityPendingMessage | null {
  if (!record) return null;
  const { id, payload } = record;
  if (!isRecord(payload) || !/^[a-zA-Z0-9_-]{8,64}$/.test(id)) throw corrupt();
  const { objectName, content, selectedDraftMentions } = payload;
  if (!isOneOf(objectName, OUTGOING_NAMES) || !isRecord(content)) throw corrupt();
  transportContentBytes(content);
  if (selectedDraftMentions === undefined) return { id, payload: { objectName, content } };
  if (!isDraftMentions(selectedDraftMentions)) throw corrupt();
  return { id, payload: { objectName, content, selectedDraftMentions } };
}

function isDraftMentions(value: unknown): value is readonly DraftMention[] {
  return isListOf((mention) => hasShape(mention, DRAFT_MENTION), MAX_DRAFT_MENTIONS)(value);
}

function corrupt(): Error {
  return new Error('COMMUNITY_PENDING_CORRUPT');
}
