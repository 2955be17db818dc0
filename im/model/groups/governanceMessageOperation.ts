import { GROUP_NOTICE, noticeType, unwrapBody } from '../messageBody';
import type { NativeImMessage } from '../nativeImMessage';

const MAX_BODY = 16_384;
const OPERATION_ID = /^gov_[A-Za-z0-9-]{1,80}$/;

/** The id of the operation that a notice in the group's chat tells of. */
export function governanceMessageOperation(
  { system, conversationKind, targetId, raw }: NativeImMessage,
  groupId: string | undefined,
): string | undefined {
  const isNotice =
    system &&
    conversationKind === 'group' &&
    targetId === groupId &&
    noticeType(raw) === GROUP_NOTICE;
  if (!isNotice) return undefined;
  const body = unwrapBody(raw.rawData, MAX_BODY) ?? raw.fields;
  if (body?.operation !== 'Governance') return undefined;
  const data = unwrapBody(body.data, MAX_BODY);
  const operationId = data?.groupId === groupId ? data.operationId : undefined;
  return typeof operationId === 'string' && OPERATION_ID.test(operationId)
    ? operationId
    : undefined;
}
