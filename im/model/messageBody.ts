/*
 * Finds the body of a transport message as a record, whether it comes as an object or as JSON
 * text.
 */
import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import type { ImMessageContent, ImTransportMessage } from './transportMessage';

export const GROUP_NOTICE = 'RC:GrpNtf';
export const INFORMATION_NOTICE = 'RC:InfoNtf';

/** Notices and controls are known by their wire name. */
export function noticeType(message: ImTransportMessage): string | undefined {
  // An empty objectName also falls through to the identifier.
  return message.objectName || message.messageIdentifier;
}

/**
 * The fields serve only when rawData is not the JSON text of a record.
 */
export function noticeBody(message: ImTransportMessage): ImMessageContent | undefined {
  return parseBody(message.rawData) ?? message.fields;
}

export function parseBody(text: unknown): ImMessageContent | undefined {
  const body = typeof text === 'string' ? parseJson(text) : undefined;
  return isRecord(body) ? body : undefined;
}

/** Some senders wrap an object in JSON text, even twice. */
export function unwrapBody(value: unknown, maxLength: number): ImMessageContent | undefined {
  if (isRecord(value)) return value;
  if (typeof value !== 'string' || value.length > maxLength) return undefined;
  // Each round takes off one layer of text, and the length limit applies to every layer anew.
  return unwrapBody(parseJson(value), maxLength);
}
