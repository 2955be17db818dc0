/*
 * Turns one entry of the older cache's message lists into a NativeImMessage, or into undefined
 * when the entry can't belong to that list. isListedMessage is the gate: the fields a message
 * can't do without are checked there, and one bad field refuses the whole entry. Optional fields
 * are then read one by one, and a bad one is left out while the message stays. The result goes
 * through legacyImMessage, with cards, call summary, reply and mention each parsed by a helper of
 * its own.
 */
import { isRecord } from '@/api/isRecord';
import {
  NATIVE_IM_CALL_SUMMARY_IDENTIFIER,
  type NativeImCallSummary,
  parseNativeImCallSummary,
} from '@/im/model/cards/callSummary';
import { type ContactCard, parseContactCard } from '@/im/model/cards/contactCard';
import { parseLiveRoomCard } from '@/im/model/cards/liveRoomCard';
import {
  conversationKey,
  conversationType,
  type ImConversationKind,
} from '@/im/model/conversationKey';
import { isOneOf, textOrNone } from '@/im/model/fieldChecks';
import type { NativeImMention } from '@/im/model/mentions';
import type { NativeImMessage, NativeImReply } from '@/im/model/nativeImMessage';
import { legacyImMessage } from './legacyMessage';

type Fields = Readonly<Record<string, unknown>>;

/**
 * The largest number of milliseconds a Date can hold; toISOString throws a RangeError beyond it.
 */
const LAST_DATE = 8_640_000_000_000_000;
const SOCIAL_UID = /^ZP[0-9]{8}$/;

/** A message of the older cache; undefined for one that doesn't belong where it is listed. */
export function parseLegacyMessage(
  value: unknown,
  key: string,
  ownUserId: string,
): NativeImMessage | undefined {
  if (!isRecord(value) || !isListedMessage(value, key, ownUserId)) return undefined;
  const { recalled, mediaKind, sdkMessageId } = value;
  // A recalled message loses its contact and live room cards below. Any other value of the field
  // counts as not recalled.
  const isRecalled = isOneOf(recalled, ['visible', 'hidden'] as const);
  const isMedia = isOneOf(mediaKind, ['image', 'file', 'voice', 'video'] as const);
  return legacyImMessage({
    id: value.id,
    targetId: value.targetId,
    senderUserId: value.senderUserId,
    text: value.text,
    sentTime: value.sentTime,
    outgoing: value.outgoing,
    delivery: value.delivery,
    conversationKind: value.conversationKind,
    sdkMessageId:
      Number.isSafeInteger(sdkMessageId) && Number(sdkMessageId) > 0
        ? Number(sdkMessageId)
        : undefined,
    messageUId: textOrNone(value.messageUId),
    system: value.system === true,
    recalled: isRecalled ? recalled : undefined,
    ...(isMedia && { mediaKind, legacyMedia: { status: 'unavailable' } }),
    fileName: textOrNone(value.fileName),
    duration: Number.isFinite(value.duration) ? Number(value.duration) : undefined,
    reply: parseReply(value.reply),
    contactCard: isRecalled ? undefined : parseLegacyContactCard(value.contactCard),
    liveRoomCard: isRecalled ? undefined : parseLiveRoomCard(value.liveRoomCard),
    callSummary: parseCallSummary(value.callSummary, value),
    mentioned: parseMention(value.mentioned),
    raw: {},
  });
}

type ListedMessage = Fields &
  Pick<
    NativeImMessage,
    | 'id'
    | 'targetId'
    | 'senderUserId'
    | 'text'
    | 'sentTime'
    | 'outgoing'
    | 'delivery'
    | 'conversationKind'
  >;

/**
 * Ties a message to its list and its sender, so that an entry can't show up in a chat it wasn't
 * part of.
 */
function isListedMessage(value: Fields, key: string, ownUserId: string): value is ListedMessage {
  const { conversationKind: kind, targetId, senderUserId, sentTime, outgoing } = value;
  // NaN fails both comparisons of sentTime, so it needs no check of its own. The last condition
  // rebuilds the key: kind "private" with target "you" must stand under "private:you".
  const isComplete =
    typeof value.id === 'string' &&
    typeof targetId === 'string' &&
    targetId !== '' &&
    typeof value.text === 'string' &&
    typeof sentTime === 'number' &&
    sentTime >= 0 &&
    sentTime <= LAST_DATE &&
    typeof outgoing === 'boolean' &&
    isOneOf(value.delivery, ['sent', 'failed', 'sending']) &&
    isOneOf(kind, ['group', 'private'] as const) &&
    conversationKey(kind, targetId) === key;
  if (!isComplete || typeof senderUserId !== 'string') return false;
  if (outgoing) return senderUserId === ownUserId;
  // In a private chat the target is the other person, so whatever came in must be from them. In a
  // group the target is the group, and the sender can be anyone.
  return kind === 'group' || senderUserId === targetId;
}

/** Its id has the older form, which the rules of today refuse. */
function parseLegacyContactCard(value: unknown): ContactCard | undefined {
  const uid = isRecord(value) ? value.uid : undefined;
  if (!isRecord(value) || typeof uid !== 'string') return undefined;
  if (!SOCIAL_UID.test(uid)) return parseContactCard(value);
  // parseContactCard gets the id without its first letter, "P12345678" for "ZP12345678". The full
  // id is put back afterwards, so the card still names the user as it was stored.
  const card = parseContactCard({ ...value, uid: uid.slice(1) });
  return card && { ...card, uid };
}

function parseCallSummary(
  value: unknown,
  message: { readonly conversationKind: ImConversationKind; readonly senderUserId: string },
): NativeImCallSummary | undefined {
  const endedAt = isRecord(value) ? dateText(value.endedAt) : undefined;
  if (!isRecord(value) || !endedAt) return undefined;
  // The spread comes first, so that version and the two dates replace what was stored. A call
  // without a usable endedAt never gets here, while a missing connectedAt is passed on as
  // undefined.
  const summary = parseNativeImCallSummary({
    conversationType: conversationType(message.conversationKind),
    senderUserId: message.senderUserId,
    objectName: NATIVE_IM_CALL_SUMMARY_IDENTIFIER,
    fields: { ...value, version: 1, endedAt, connectedAt: dateText(value.connectedAt) },
  });
  return summary ?? undefined;
}

/**
 * Milliseconds to ISO text: 9000 gives "1970-01-01T00:00:09.000Z". NaN and infinite times fail the
 * comparison and give undefined instead of throwing.
 */
function dateText(time: unknown): string | undefined {
  return typeof time === 'number' && Math.abs(time) <= LAST_DATE
    ? new Date(time).toISOString()
    : undefined;
}

function parseReply(value: unknown): NativeImReply | undefined {
  const { senderUserId, text } = isRecord(value) ? value : {};
  return typeof senderUserId === 'string' && typeof text === 'string'
    ? { senderUserId, text }
    : undefined;
}

/**
 * User ids that aren't strings are dropped one by one, but without a boolean "all" or a list there
 * is no mention.
 */
function parseMention(value: unknown): NativeImMention | undefined {
  const { all, userIds } = isRecord(value) ? value : {};
  return typeof all === 'boolean' && Array.isArray(userIds)
    ? { all, userIds: userIds.filter((userId) => typeof userId === 'string') }
    : undefined;
}
