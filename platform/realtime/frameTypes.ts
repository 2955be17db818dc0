/** The version that this app asks for; the server's answer names the one to read by. */
export const PROTOCOL_VERSION = 5;

export const FrameType = {
  CONNECT: 1,
  CONNACK: 2,
  RECV: 5,
  RECVACK: 6,
  PING: 7,
  PONG: 8,
  DISCONNECT: 9,
} as const;

/** The answer to the login. */
export interface LoginAnswer {
  readonly kind: 'login';
  readonly version: number;
  readonly reason: number;
  readonly serverKey: string;
  readonly salt: string;
}

export interface MessageFrame {
  readonly kind: 'message';
  /** Its payload is not encrypted. */
  readonly isPlain: boolean;
  readonly messageKey: string;
  readonly senderId: string;
  readonly channelId: string;
  readonly channelType: number;
  readonly clientNumber: string;
  readonly messageId: bigint;
  readonly sequence: number;
  /** Seconds since the epoch. */
  readonly sentAt: number;
  readonly payload: Uint8Array;
}

export type ServerFrame =
  | LoginAnswer
  | MessageFrame
  | { readonly kind: 'pong' }
  | { readonly kind: 'end'; readonly reason: number };
