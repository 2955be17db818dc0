/*
 * Finds the operation id in a group notice by unwrapping two layers, the message body and its
 * `data`. Any mismatch on the way gives undefined.
 */
import { ImConversationType } from '../imEnums';
import { GROUP_NOTICE, noticeType, unwrapBody } from '../messageBody';
import type { ImTransportMessage } from '../transportMessage';

const MAX_BODY = 16_384;
const OPERATION_ID = /^gov_[A-Za-z0-9-]{1,80}$/;

/** The id of the operation that a notice in a group's chat tells of. */
export function governanceMessageOperation(message: ImTransportMessage): string | undefined {
  const { conversationType, targetId, rawData, fields } = message;
  const isOfGroup = conversationType === ImConversationType.GROUP;
  if (!isOfGroup || noticeType(message) !== GROUP_NOTICE) return undefined;
  // The parsed fields serve only when the raw data yields no body.
  const body = unwrapBody(rawData, MAX_BODY) ?? fields;
  if (body?.operation !== 'Governance') return undefined;
  const data = unwrapBody(body.data, MAX_BODY);
  // A notice naming another group than the chat it came in is ignored.
  return data?.groupId === targetId ? parseGovernanceOperationId(data?.operationId) : undefined;
}

/**
 * Needs "gov_" and 1 to 80 letters, digits or hyphens; "gov_" alone gives undefined.
 */
export function parseGovernanceOperationId(value: unknown): string | undefined {
  return typeof value === 'string' && OPERATION_ID.test(value) ? value : undefined;
}
