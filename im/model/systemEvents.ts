/*
 * Recognizes the group notices that tell of somebody joining. The reader picks the fields out of a
 * transport message and hands them to the parser, which also takes an event from any other source,
 * so both keep the same rules.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from './fieldChecks';
import { ImConversationType } from './imEnums';
import { GROUP_NOTICE, noticeBody, noticeType } from './messageBody';
import type { ImTransportMessage } from './transportMessage';

const OPERATIONS = ['GroupJoin', 'Add'] as const;
/**
 * Lower-case hexadecimal only; the same id in capitals doesn't match.
 */
const JOINED_USER_ID = /^u[0-9a-f]{32}$/;
const MAX_RAW_DATA = 16_384;

/** Somebody joined the group. */
export interface NativeImSystemEvent {
  readonly kind: 'group_join';
  readonly operation: (typeof OPERATIONS)[number];
  readonly joinedUserId?: string;
}

export function parseNativeImSystemEvent(value: unknown): NativeImSystemEvent | undefined {
  if (!isRecord(value) || value.kind !== 'group_join') return undefined;
  const { kind, operation, joinedUserId } = value;
  if (!isOneOf(operation, OPERATIONS)) return undefined;
  // An id of the wrong form costs the event its name, not its existence.
  return typeof joinedUserId === 'string' && JOINED_USER_ID.test(joinedUserId)
    ? { kind, operation, joinedUserId }
    : { kind, operation };
}

export function readNativeImSystemEvent(
  message: ImTransportMessage,
): NativeImSystemEvent | undefined {
  const isNotice =
    message.conversationType === ImConversationType.GROUP && noticeType(message) === GROUP_NOTICE;
  // Longer raw data is turned away before noticeBody is asked for the content. A message without
  // raw data passes this check.
  if (!isNotice || (message.rawData?.length ?? 0) > MAX_RAW_DATA) return undefined;
  const body = noticeBody(message);
  // The notice's operator is taken as the one who joined.
  return parseNativeImSystemEvent({
    kind: 'group_join',
    operation: body?.operation,
    joinedUserId: body?.operatorUserId,
  });
}
