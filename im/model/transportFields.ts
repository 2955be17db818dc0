import type { ImTransportConversationType } from './transportEnvelope';

const MAX_SEQUENCE = '18446744073709551615';
const CONVERSATION_TYPES: readonly unknown[] = [
  'PERSON',
  'GROUP',
  'CHATROOM',
  'SYSTEM',
] satisfies ImTransportConversationType[];

/** Ids of messages, people, groups and content types. */
export function isTransportId(value: unknown): value is string {
  return typeof value === 'string' && value.length > 0 && value.length <= 256;
}

/** A file at the media service. */
export function isMediaFileId(value: unknown): value is string {
  return typeof value === 'string' && /^[0-9a-f]{32}\.[a-z0-9]{1,10}$/.test(value);
}

export function isTransportConversationType(value: unknown): value is ImTransportConversationType {
  return CONVERSATION_TYPES.includes(value);
}

/** A whole number that JavaScript holds exactly, 0 included. */
export function isTransportCount(value: unknown): value is number {
  return Number.isSafeInteger(value) && Number(value) >= 0;
}

/** Decimal text of an unsigned 64-bit number above 0. */
export function isTransportSequence(value: unknown): value is string {
  return (
    typeof value === 'string' &&
    /^[1-9]\d{0,19}$/.test(value) &&
    (value.length < MAX_SEQUENCE.length || value <= MAX_SEQUENCE)
  );
}

/** Milliseconds since the epoch; NaN for what is no time. */
export function readTransportTime(value: unknown): number {
  if (typeof value === 'number') return value;
  return typeof value === 'string' ? Date.parse(value) : Number.NaN;
}
