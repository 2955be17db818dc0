/*
 * Turns the bytes of one socket message into a typed frame, or throws. The first byte gives the
 * type, a length of variable size must match what is left, and the reader for that type then takes
 * the fields in their order on the wire. All of them share one ByteReader, so a field nobody needs
 * must still be read, or those behind it would shift.
 */
import { ByteReader } from './ByteReader';
import {
  FrameType,
  type LoginAnswer,
  type MessageFrame,
  PROTOCOL_VERSION,
  type ServerFrame,
} from './frameTypes';

const MAX_BODY = 2 ** 20;
const Setting = { STREAM: 0x02, TOPIC: 0x08, PLAIN: 0x10 } as const;

/** Throws on a damaged frame, and on one that a server has no reason to send. */
export function readFrame(bytes: Uint8Array, version: number): ServerFrame {
  const reader = new ByteReader(bytes);
  const head = reader.u8();
  // The upper four bits hold the type, the lower four flags: 0x21 is type 2 with flag 1.
  const type = head >> 4;
  // Stands before the length is read, since a pong may be this single byte.
  if (type === FrameType.PONG) return { kind: 'pong' };
  if (readLength(reader) !== reader.rest().length) throw new RangeError('Frame of another length');
  if (type === FrameType.CONNACK) return readLoginAnswer(reader, (head & 1) === 1);
  if (type === FrameType.RECV) return readMessage(reader, version);
  if (type === FrameType.DISCONNECT) return { kind: 'end', reason: reader.u8() };
  throw new RangeError('Unknown type of frame');
}

function readLength(reader: ByteReader): number {
  let length = 0;
  // Seven bits a group, the lowest first: c8 01 gives 72 + 1 × 128 = 200. The scale passes the
  // limit after three groups, which bounds the loop.
  for (let scale = 1; scale <= MAX_BODY; scale *= 0x80) {
    const group = reader.u8();
    length += (group & 0x7f) * scale;
    if (length > MAX_BODY) break;
    if (group < 0x80) return length;
  }
  throw new RangeError('Frame too long');
}

function readLoginAnswer(reader: ByteReader, namesVersion: boolean): LoginAnswer {
  const version = namesVersion ? reader.u8() : PROTOCOL_VERSION;
  // How far the two clocks are apart: the app knows better from the backend.
  reader.i64();
  const reason = reader.u8();
  // The properties are evaluated as written, so the key is read before the salt; swapping them
  // would swap the values.
  return { kind: 'login', version, reason, serverKey: reader.text(), salt: reader.text() };
}

function readMessage(reader: ByteReader, version: number): MessageFrame {
  const setting = reader.u8();
  const messageKey = reader.text();
  const senderId = reader.text();
  const channelId = reader.text();
  const channelType = reader.u8();
  // The time until which the server keeps it.
  if (version >= 3) reader.u32();
  const clientNumber = reader.text();
  if (version <= 4 && setting & Setting.STREAM) skipStream(reader);
  const messageId = reader.i64();
  // Eight bytes from version 6 on, four before. As a number it is exact up to 2^53 - 1.
  const sequence = version >= 6 ? Number(reader.u64()) : reader.u32();
  const sentAt = reader.u32();
  if (setting & Setting.TOPIC) reader.text();
  return {
    kind: 'message',
    isPlain: (setting & Setting.PLAIN) !== 0,
    messageKey,
    senderId,
    channelId,
    channelType,
    clientNumber,
    messageId,
    sequence,
    sentAt,
    payload: reader.rest(),
  };
}

function skipStream(reader: ByteReader): void {
  reader.u8();
  reader.text();
  reader.u64();
}
