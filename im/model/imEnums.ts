/** These numbers are stored and sent: they never change. */

export type ImConversationType = (typeof ImConversationType)[keyof typeof ImConversationType];
/**
 * The const assertion keeps the values literal, so the type of the same name is the union of 0 to
 * 5 and not just number.
 */
export const ImConversationType = {
  INVALID: 0,
  PRIVATE: 1,
  GROUP: 2,
  CHATROOM: 3,
  SYSTEM: 4,
  ULTRA_GROUP: 5,
} as const;

export type ImMessageType = (typeof ImMessageType)[keyof typeof ImMessageType];
/**
 * UNKNOWN is 0 and therefore falsy: a truth test can't tell it from a missing type.
 */
export const ImMessageType = {
  UNKNOWN: 0,
  CUSTOM: 1,
  TEXT: 2,
  VOICE: 3,
  IMAGE: 4,
  FILE: 5,
  /** A short video. */
  SIGHT: 6,
  GIF: 7,
  RECALL: 8,
  /** A reply that quotes another message. */
  REFERENCE: 9,
  /** Controls the app; nobody sees it. */
  COMMAND: 10,
  COMMAND_NOTIFICATION: 11,
  LOCATION: 12,
  USER_CUSTOM: 13,
  NATIVE_CUSTOM: 14,
  NATIVE_CUSTOM_MEDIA: 15,
} as const;

export type ImSentStatus = (typeof ImSentStatus)[keyof typeof ImSentStatus];
/**
 * SENDING is 0, so a status has to be compared with === or checked against undefined, not tested
 * for truth.
 */
export const ImSentStatus = {
  SENDING: 0,
  FAILED: 1,
  SENT: 2,
  RECEIVED: 3,
  READ: 4,
  DESTROYED: 5,
  CANCELED: 6,
} as const;

export type ImMessageDirection = (typeof ImMessageDirection)[keyof typeof ImMessageDirection];
/**
 * A sent message has the falsy value here, a received one the truthy.
 */
export const ImMessageDirection = { SEND: 0, RECEIVE: 1 } as const;

export type ImConnectionStatus = (typeof ImConnectionStatus)[keyof typeof ImConnectionStatus];
/**
 * The order is no ranking: CONNECTED, 1, stands between two states without a connection, so
 * compare for equality.
 */
export const ImConnectionStatus = {
  NETWORK_UNAVAILABLE: 0,
  CONNECTED: 1,
  CONNECTING: 2,
  UNCONNECTED: 3,
  KICKED_OFFLINE_BY_OTHER_CLIENT: 4,
  TOKEN_INCORRECT: 5,
  CONN_USER_BLOCKED: 6,
  SIGN_OUT: 7,
  SUSPEND: 8,
  TIMEOUT: 9,
  UNKNOWN: 10,
} as const;

export type ImMentionedType = (typeof ImMentionedType)[keyof typeof ImMentionedType];
export const ImMentionedType = { ALL: 0, PART: 1 } as const;
