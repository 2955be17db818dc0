import { isOneOf } from '../fieldChecks';
import { GROUP_NOTICE, noticeType, unwrapBody } from '../messageBody';
import type { ImTransportMessage } from '../transportMessage';

const MAX_BODY = 16_384;
const CONTROLS = [
  'GroupMemberChanged',
  'GroupDataChanged',
  'GroupTitlesChanged',
  'ChannelAccessChanged',
  'GroupChannelPermissionsChanged',
];

/** Whether a message only tells the app that a group changed: nobody sees it. */
export function isGroupMembershipControl(message: ImTransportMessage): boolean {
  if (noticeType(message) !== GROUP_NOTICE) return false;
  const body = unwrapBody(message.rawData, MAX_BODY) ?? unwrapBody(message.fields, MAX_BODY);
  return isOneOf(body?.operation, CONTROLS);
}
