/*
 * Reads a group notice out of a transport message and tells what it means for the app: data or
 * members changed, the user's membership did, or the topics did. The message is checked first,
 * then its body is unwrapped, and the operation named there decides how the inner data is checked.
 * Whatever does not fit gives undefined, so callers get either a complete event or none.
 */
import { isNonEmpty, isOneOf } from '@/im/model/fieldChecks';
import { ImConversationType } from '@/im/model/imEnums';
import { GROUP_NOTICE, noticeType, unwrapBody } from '@/im/model/messageBody';
import type { ImMessageContent, ImTransportMessage } from '@/im/model/transportMessage';
import type { GroupResource } from './groupRevisions';

/** What a notice of the service tells about a group. */
export type GroupEvent = { readonly groupId: string } & GroupEventKind;

type GroupEventKind =
  | {
      /** "members" tells who changed, "data" what did. */
      readonly kind: 'members' | 'data';
      readonly resources: readonly GroupResource[];
      /** Nobody stands for the whole group. */
      readonly userIds: readonly string[];
      /** The service may tell of one change several times. */
      readonly changeId?: string;
    }
  | { readonly kind: 'membership' }
  | { readonly kind: 'topics' };

const MAX_BODY = 16_384;
const MAX_ID = 128;
const MAX_USER_IDS = 100;
const CHANGE_ID = /^[0-9a-f]{32}$/;
const RESOURCES: readonly GroupResource[] = [
  'info',
  'announcements',
  'access',
  'members',
  'preferences',
  'channels',
];
const MEMBER_CHANGES = ['role_changed', 'kicked', 'left'];

export function readGroupEvent(message: ImTransportMessage): GroupEvent | undefined {
  const groupId = message.targetId?.trim() ?? '';
  const isOfGroup =
    message.conversationType === ImConversationType.GROUP &&
    groupId !== '' &&
    groupId.length <= MAX_ID &&
    noticeType(message) === GROUP_NOTICE;
  if (!isOfGroup) return undefined;
  // The fields are tried only when the raw data gives no body. With neither, the operation is
  // undefined and no event comes out.
  const body = unwrapBody(message.rawData, MAX_BODY) ?? unwrapBody(message.fields, MAX_BODY);
  const event = readKind(body?.operation, unwrapBody(body?.data, MAX_BODY) ?? {}, groupId);
  return event && { groupId, ...event };
}

function readKind(
  operation: unknown,
  data: ImMessageContent,
  groupId: string,
): GroupEventKind | undefined {
  // This operation and the next are taken before the group check below, so they rest on the
  // message's target alone and their data need not name the group.
  if (operation === 'GroupAnnouncement') {
    return { kind: 'data', resources: ['info', 'announcements'], userIds: [] };
  }
  if (operation === 'Governance') return { kind: 'membership' };
  // From here on the data must name the group the message was sent to: a notice sent to g1 that
  // speaks of g2 is ignored.
  if (data.groupId !== groupId) return undefined;
  switch (operation) {
    case 'GroupDataChanged':
      return readDataChange(data);
    case 'ChannelAccessChanged':
      return isId(data.channelId) && isId(data.revision) ? { kind: 'topics' } : undefined;
    case 'GroupChannelPermissionsChanged':
      return isChangeId(data.changeId) ? { kind: 'topics' } : undefined;
    case 'GroupTitlesChanged':
      return isChangeId(data.titleChangeId) && isNonEmpty(data.senderMembershipId)
        ? { kind: 'membership' }
        : undefined;
    case 'GroupMemberChanged': {
      if (!isOneOf(data.operation, MEMBER_CHANGES)) return undefined;
      // Entries that are not usable ids are left out one by one. If none remain, the event stands
      // for the whole group.
      const userIds = Array.isArray(data.userIds) ? data.userIds.filter(isNonEmpty) : [];
      return { kind: 'members', resources: ['members'], userIds };
    }
    default:
      return undefined;
  }
}

function readDataChange({
  changeId,
  resources,
  userIds = [],
}: ImMessageContent): GroupEventKind | undefined {
  // One bad entry rejects the whole notice. An unknown resource, a seventh one or a 101st user id
  // gives undefined, and so does a userIds of null, because the default replaces only undefined.
  const isValid =
    isChangeId(changeId) &&
    Array.isArray(resources) &&
    resources.length > 0 &&
    resources.length <= RESOURCES.length &&
    resources.every((resource) => isOneOf(resource, RESOURCES)) &&
    Array.isArray(userIds) &&
    userIds.length <= MAX_USER_IDS &&
    userIds.every((id) => isId(id) && id.trim() !== '');
  return isValid ? { kind: 'data', changeId, resources, userIds } : undefined;
}

function isId(value: unknown): value is string {
  return isNonEmpty(value) && value.length <= MAX_ID;
}

function isChangeId(value: unknown): value is string {
  // Exactly 32 lowercase hex digits; the same id in capitals is refused.
  return typeof value === 'string' && CHANGE_ID.test(value);
}
