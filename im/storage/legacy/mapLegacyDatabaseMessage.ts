/*
 * Maps a raw database row to the transport message that the rest of the app understands. The row's
 * required fields are checked first and an invalid row throws; its content is then parsed and read
 * as text or as a medium. Content that can't be parsed doesn't throw: such a message stays in the
 * history without its fields.
 */
import { isRecord } from '@/api/isRecord';
import { numberOrNone, textOrNone } from '@/im/model/fieldChecks';
import {
  ImConversationType,
  ImMessageDirection,
  ImMessageType,
  ImSentStatus,
} from '@/im/model/imEnums';
import {
  legacyMediaState,
  legacyNativeMediaUri,
  legacyRemoteMediaUri,
} from '@/im/model/legacyMedia';
import { parseBody } from '@/im/model/messageBody';
import type { ImMessageContent, ImTransportMessage } from '@/im/model/transportMessage';

/**
 * A name that isn't listed gives the type UNKNOWN, and the name itself is kept as
 * `messageIdentifier`.
 */
const MESSAGE_TYPES: ReadonlyMap<string, ImMessageType> = new Map([
  ['RC:TxtMsg', ImMessageType.TEXT],
  ['RC:ImgMsg', ImMessageType.IMAGE],
  ['RC:VcMsg', ImMessageType.VOICE],
  ['RC:HQVCMsg', ImMessageType.VOICE],
  ['RC:FileMsg', ImMessageType.FILE],
  ['RC:SightMsg', ImMessageType.SIGHT],
  ['RC:GIFMsg', ImMessageType.GIF],
  ['RC:ReferenceMsg', ImMessageType.REFERENCE],
  ['RC:RcNtf', ImMessageType.RECALL],
  ['RC:InfoNtf', ImMessageType.COMMAND_NOTIFICATION],
  ['RC:GrpNtf', ImMessageType.COMMAND_NOTIFICATION],
]);
const MEDIA_TYPES: ReadonlySet<ImMessageType | undefined> = new Set([
  ImMessageType.IMAGE,
  ImMessageType.GIF,
  ImMessageType.VOICE,
  ImMessageType.FILE,
  ImMessageType.SIGHT,
]);
/**
 * A status that isn't listed becomes undefined and doesn't make the row invalid.
 */
const SENT_STATUSES: ReadonlyMap<unknown, ImSentStatus> = new Map([
  [10, ImSentStatus.SENDING],
  [20, ImSentStatus.FAILED],
  [30, ImSentStatus.SENT],
  [40, ImSentStatus.RECEIVED],
  [50, ImSentStatus.READ],
  [60, ImSentStatus.DESTROYED],
  [70, ImSentStatus.CANCELED],
]);
/**
 * Looked up by strict value: the number 1 is found, the text "1" is not.
 */
const CONVERSATION_TYPES: ReadonlyMap<unknown, ImConversationType> = new Map([
  [1, ImConversationType.PRIVATE],
  [3, ImConversationType.GROUP],
]);

/** One row of the older chat service's database. */
export function mapLegacyDatabaseMessage(row: unknown): ImTransportMessage {
  if (!isMessageRow(row)) throw new Error('LEGACY_IM_DATABASE_MESSAGE_INVALID');
  const { messageId, messageUId, objectName, sentTime, targetId, senderUserId } = row;
  const knownType = MESSAGE_TYPES.get(objectName);
  const fields = parseBody(row.content);
  // A medium keeps its type even when its content can't be read, and carries the reason in its
  // media state. Any other message with unreadable content becomes UNKNOWN.
  const isMedia = MEDIA_TYPES.has(knownType);
  // A row without an id of its own gets one from its row number, so row 7 becomes
  // `database-row:7`. As direction, 1 means received and any other value sent.
  return {
    messageUId: textOrNone(messageUId) || `database-row:${messageId}`,
    conversationType: legacyConversationType(row.conversationType),
    targetId,
    senderUserId,
    sentTime,
    objectName,
    direction: row.messageDirection === 1 ? ImMessageDirection.RECEIVE : ImMessageDirection.SEND,
    sentStatus: SENT_STATUSES.get(row.sentStatus),
    messageType: (fields || isMedia ? knownType : undefined) ?? ImMessageType.UNKNOWN,
    messageIdentifier: knownType === undefined ? objectName : undefined,
    name: textOrNone(fields?.name),
    duration: numberOrNone(fields?.duration),
    size: numberOrNone(fields?.size),
    extra: textOrNone(fields?.extra) ?? textOrNone(row.extra),
    ...(isMedia ? mediaFields(row, fields) : textFields(fields)),
  };
}

/**
 * Throws for any other number, because a message without a known kind of conversation couldn't be
 * assigned to a chat.
 */
export function legacyConversationType(value: unknown): ImConversationType {
  const type = CONVERSATION_TYPES.get(value);
  if (type === undefined) throw new Error('LEGACY_IM_DATABASE_CONVERSATION_INVALID');
  return type;
}

/**
 * Names the fields that the check below proves. The others stay unknown and are checked where they
 * are read.
 */
interface MessageRow extends Readonly<Record<string, unknown>> {
  readonly messageId: string;
  readonly targetId: string;
  readonly senderUserId: string;
  readonly objectName: string;
  readonly sentTime: number;
  readonly content: string;
}

/**
 * The four names and ids must be texts with at least one character, so a numeric `messageId` is
 * refused. The content may be empty, but it has to be text.
 */
function isMessageRow(row: unknown): row is MessageRow {
  return (
    isRecord(row) &&
    [row.messageId, row.targetId, row.senderUserId, row.objectName].every(
      (value) => typeof value === 'string' && value !== '',
    ) &&
    Number.isFinite(row.sentTime) &&
    typeof row.content === 'string'
  );
}

function textFields(fields: ImMessageContent | undefined): ImTransportMessage {
  const text = textOrNone(fields?.content);
  // The raw data is written anew from the parsed fields, and is undefined when there are none.
  return { text, content: text, rawData: fields && JSON.stringify(fields), fields };
}

/** Of a medium only the files that the app may open count, and nothing that was drawn into the content. */
function mediaFields(row: MessageRow, fields: ImMessageContent | undefined): ImTransportMessage {
  // Without readable content the row's own paths aren't used either, and the reason is set to
  // `invalid-content` whatever the row says.
  const local = fields && legacyNativeMediaUri(row.local);
  const thumbnail = fields && legacyNativeMediaUri(row.thumbnail);
  const reason = fields ? textOrNone(row.mediaReason) : 'invalid-content';
  // Takes both out of the fields and of the raw data, so that neither inline content nor a path
  // named by the message is passed on.
  const { content, localPath, ...kept } = fields ?? {};
  // The order decides: the first address that `legacyRemoteMediaUri` accepts is used, so a usable
  // image address wins over a file address.
  const addresses = [kept.imageUri, kept.sightUrl, kept.fileUrl, kept.remoteUrl];
  return {
    local,
    thumbnail,
    legacyMedia: legacyMediaState(local, thumbnail, reason),
    remote: addresses.map(legacyRemoteMediaUri).find(Boolean),
    rawData: fields && JSON.stringify(kept),
    fields: fields && kept,
  };
}
