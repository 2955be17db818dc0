/*
 * Builds the frames that the app sends: login, receipt and ping. The first two join their fields
 * in wire order and pass through writeFrame, which puts type and length in front; the ping is one
 * bare byte.
 */
import { concatBytes, numberToBytesBE, utf8ToBytes } from '@noble/ciphers/utils.js';
import { FrameType, type MessageFrame, PROTOCOL_VERSION } from './frameTypes';

const DEVICE_FLAG = 0;

export const PING = Uint8Array.of(FrameType.PING << 4);

interface Login {
  readonly deviceId: string;
  readonly userId: string;
  readonly token: string;
  /** Milliseconds since the epoch. */
  readonly time: number;
  readonly clientKey: string;
}

export function writeLogin({ deviceId, userId, token, time, clientKey }: Login): Uint8Array {
  return writeFrame(
    FrameType.CONNECT,
    Uint8Array.of(PROTOCOL_VERSION, DEVICE_FLAG),
    textField(deviceId),
    textField(userId),
    textField(token),
    numberToBytesBE(time, 8),
    textField(clientKey),
  );
}

/**
 * The id was read as a signed number; wrapping it to 64 bits gives back the same bytes, so -1
 * becomes eight times ff. The width of the sequence must match the one in readMessage.
 */
export function writeReceipt({ messageId, sequence }: MessageFrame, version: number): Uint8Array {
  return writeFrame(
    FrameType.RECVACK,
    numberToBytesBE(BigInt.asUintN(64, messageId), 8),
    numberToBytesBE(sequence, version >= 6 ? 8 : 4),
  );
}

function writeFrame(type: number, ...fields: Uint8Array[]): Uint8Array {
  const body = concatBytes(...fields);
  return concatBytes(Uint8Array.of(type << 4), lengthField(body.length), body);
}

/** Groups of 7 bits, the lowest first; the eighth tells that another one follows. */
function lengthField(length: number): Uint8Array {
  // For 300 the loop pushes 44 | 0x80 = ac and leaves 2, which gives ac 02.
  const groups: number[] = [];
  let left = length;
  for (; left > 0x7f; left >>= 7) groups.push((left & 0x7f) | 0x80);
  return Uint8Array.of(...groups, left);
}

function textField(text: string): Uint8Array {
  // The length counts bytes, not characters, and has to fit into two bytes.
  const bytes = utf8ToBytes(text);
  return concatBytes(numberToBytesBE(bytes.length, 2), bytes);
}
