/** The frames of the socket; each WebSocket message is one. Numbers are big-endian. */
export const FrameType = {
  CONNECT: 1,
  CONNACK: 2,
  RECV: 5,
  RECVACK: 6,
  PING: 7,
  PONG: 8,
  DISCONNECT: 9,
} as const;

/**
 * Used in the answer to a login as well as in the frame that ends a connection.
 */
export const Reason = {
  SUCCESS: 1,
  LOGIN_REFUSED: 2,
  KICKED: 12,
  SERVER_ERROR: 15,
  BANNED: 19,
  NO_CLIENT_KEY: 21,
  TOO_MANY: 22,
  VERSION_TOO_OLD: 27,
} as const;

/** The version that the service speaks, whatever newer one it is asked for. */
export const VERSION = 5;
const MOST_BYTES = 1024 * 1024;

export type Connect = {
  version: number;
  deviceFlag: number;
  deviceId: string;
  userId: string;
  token: string;
  clientKey: string;
};

export type Received = { messageId: bigint; sequence: number };

/**
 * Told apart by type. Only these three are read from clients; other frame types make readFrame
 * throw.
 */
export type ClientFrame =
  | { type: 'connect'; connect: Connect }
  | { type: 'received'; received: Received }
  | { type: 'ping' };

/** Throws on whatever a client may not send. */
export function readFrame(bytes: Buffer): ClientFrame {
  // The upper four bits of the first byte are the type, the lower four are flags. Empty input
  // gives type 0 and fails later for want of a length.
  const type = (bytes[0] ?? 0) >> 4;
  // A ping is a single byte without a length, so it must be handled before bodyOf looks for one.
  if (type === FrameType.PING && bytes.length === 1) return { type: 'ping' };
  const body = new BodyReader(bodyOf(bytes));
  if (type === FrameType.CONNECT) {
    // Each read moves the reader on, so the order of these calls is the order of the fields on the
    // wire.
    const [version, deviceFlag] = [body.byte(), body.byte()];
    const [deviceId, userId, token] = [body.text(), body.text(), body.text()];
    // Eight bytes that nothing here uses, but which must be passed over to reach the client key.
    body.long();
    const connect = { version, deviceFlag, deviceId, userId, token, clientKey: body.text() };
    body.end();
    return { type: 'connect', connect };
  }
  if (type === FrameType.RECVACK) {
    const received = { messageId: body.long(), sequence: body.int() };
    body.end();
    return { type: 'received', received };
  }
  throw new Error(`Frame of type ${type}`);
}

export const PONG = Buffer.from([FrameType.PONG << 4]);

/**
 * The defaults serve refusals, which carry an empty key and salt. The flag sits in the lowest bit,
 * so the first byte is 2 * 16 + 1 = 33.
 */
export function connackFrame(reason: number, serverKey = '', salt = ''): Buffer {
  const hasVersion = 1;
  return frame(FrameType.CONNACK, hasVersion, [
    byte(VERSION),
    long(0n),
    byte(reason),
    text(serverKey),
    text(salt),
    long(1n),
  ]);
}

export type Delivery = {
  messageKey: string;
  senderId: string;
  channelId: string;
  channelType: number;
  clientNumber: string;
  messageId: bigint;
  sequence: number;
  /** In seconds. */
  time: number;
  payload: string;
};

/**
 * The payload comes last and without a length of its own: it fills the rest of the frame.
 */
export function recvFrame(delivery: Delivery): Buffer {
  const { messageKey, senderId, channelId, channelType, clientNumber } = delivery;
  return frame(FrameType.RECV, 0, [
    byte(0),
    text(messageKey),
    text(senderId),
    text(channelId),
    byte(channelType),
    int(0),
    text(clientNumber),
    long(delivery.messageId),
    int(delivery.sequence),
    int(delivery.time),
    Buffer.from(delivery.payload),
  ]);
}

export function disconnectFrame(reason: number, explanation: string): Buffer {
  return frame(FrameType.DISCONNECT, 0, [byte(reason), text(explanation)]);
}

function frame(type: number, flags: number, parts: Buffer[]): Buffer {
  const body = Buffer.concat(parts);
  const length: number[] = [];
  // Seven bits for each byte, lowest first, with the high bit set while more follow. A body of 200
  // bytes gives 0xC8, 0x01; an empty one still gives a single 0, as the first condition ensures.
  for (let rest = body.length; length.length === 0 || rest > 0; rest >>= 7) {
    length.push((rest & 0x7f) | (rest > 0x7f ? 0x80 : 0));
  }
  return Buffer.concat([Buffer.from([(type << 4) | flags, ...length]), body]);
}

function bodyOf(bytes: Buffer): Buffer {
  let length = 0;
  let start = 1;
  // At most four length bytes: the shifts 0, 7, 14 and 21 are read, and a fifth byte throws. 0xC8,
  // 0x01 gives 72 + (1 << 7) = 200.
  for (let shift = 0; ; shift += 7) {
    const part = bytes[start];
    if (part === undefined || shift > 21) throw new Error('Frame without a length');
    length += (part & 0x7f) << shift;
    start += 1;
    if (part < 0x80) break;
  }
  // The length must match exactly, since each WebSocket message holds one frame: neither a part
  // nor two at once are taken.
  if (length > MOST_BYTES || bytes.length !== start + length)
    throw new Error('Frame of odd length');
  return bytes.subarray(start);
}

/** Buffer's own methods throw past its end. */
class BodyReader {
  private at = 0;
  constructor(private readonly bytes: Buffer) {}

  byte(): number {
    return this.bytes.readUInt8(this.move(1));
  }

  int(): number {
    return this.bytes.readUInt32BE(this.move(4));
  }

  long(): bigint {
    return this.bytes.readBigInt64BE(this.move(8));
  }

  text(): string {
    const length = this.bytes.readUInt16BE(this.move(2));
    const start = this.move(length);
    // Needed because toString cuts off at the end instead of throwing, so a text that is too short
    // would pass unseen.
    if (this.at > this.bytes.length) throw new Error('Text past the end of its frame');
    return this.bytes.toString('utf8', start, this.at);
  }

  end(): void {
    if (this.at !== this.bytes.length) throw new Error('Frame with more than its fields');
  }

  /**
   * Moves on first and returns where the field began. The reads check the bounds, not this method.
   */
  private move(length: number): number {
    this.at += length;
    return this.at - length;
  }
}

function byte(value: number): Buffer {
  return Buffer.from([value]);
}

function int(value: number): Buffer {
  const bytes = Buffer.alloc(4);
  bytes.writeUInt32BE(value);
  return bytes;
}

function long(value: bigint): Buffer {
  const bytes = Buffer.alloc(8);
  bytes.writeBigInt64BE(value);
  return bytes;
}

function text(value: string): Buffer {
  const bytes = Buffer.from(value);
  const length = Buffer.alloc(2);
  // Counts bytes, not characters: é is 2. Beyond 65535 bytes the write throws.
  length.writeUInt16BE(bytes.length);
  return Buffer.concat([length, bytes]);
}
