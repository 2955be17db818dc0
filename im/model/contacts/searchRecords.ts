import { GROUP_JOIN_STATUSES, type GroupJoinStatus } from '../groups/joinStatus';
import { getImPublicUid } from '../imQrCode';

type Fields = Readonly<Record<string, unknown>>;

/** Somebody who can be found; what isn't known is empty. */
export interface MessageSearchUser {
  readonly userId: string;
  readonly socialUid: string;
  readonly publicUid: string;
  readonly address: string;
  readonly nickname: string;
  readonly name: string;
  readonly portraitUri: string;
}

/** A group that can be found. */
export interface MessageSearchGroup {
  readonly groupId: string;
  readonly groupNo: string;
  readonly name: string;
  readonly portraitUri: string;
  readonly memberCount: number;
  /** 0 for none. */
  readonly memberLimit: number;
  readonly joinPolicy: 'open' | 'approval';
  readonly joinStatus: GroupJoinStatus;
}

const users = new WeakMap<Fields, MessageSearchUser>();

/** The same record gives the same user, so that lists of them can be compared. */
function toSearchUser(record: Fields): MessageSearchUser {
  const known = users.get(record);
  if (known) return known;
  const user = {
    userId: textIn(record, 'userId'),
    socialUid: textIn(record, 'socialUid'),
    publicUid: getImPublicUid(record),
    address: textIn(record, 'address'),
    nickname: textIn(record, 'nickname'),
    name: textIn(record, 'name'),
    portraitUri: textIn(record, 'portraitUri'),
  };
  users.set(record, user);
  return user;
}

/** Those of a list that name somebody. */
export function toSearchUsers(records: Iterable<Fields>): readonly MessageSearchUser[] {
  return [...records].map(toSearchUser).filter(({ userId }) => userId !== '');
}

/** Those of a directory's answer that can be opened. */
export function toSearchGroups(records: readonly Fields[]): readonly MessageSearchGroup[] {
  return records.map(toSearchGroup).filter(({ groupId }) => groupId !== '');
}

function toSearchGroup(record: Fields): MessageSearchGroup {
  return {
    groupId: textIn(record, 'groupId'),
    ...describeGroup(record),
    joinStatus: GROUP_JOIN_STATUSES.find((status) => status === record.joinStatus) ?? 'available',
  };
}

/** A group of the user's own, under the name that they have given it. */
export function toJoinedSearchGroup(record: Fields & { readonly id: string }): MessageSearchGroup {
  const described = describeGroup(record);
  return {
    ...described,
    groupId: record.id,
    name: textIn(record, 'remark') || described.name,
    joinStatus: 'joined',
  };
}

function describeGroup(record: Fields) {
  return {
    groupNo: textIn(record, 'groupNo'),
    name: textIn(record, 'name'),
    portraitUri: textIn(record, 'portraitUri'),
    memberCount: countIn(record, 'memberCount'),
    memberLimit: countIn(record, 'memberLimit'),
    joinPolicy: record.joinPolicy === 'open' ? ('open' as const) : ('approval' as const),
  };
}

function textIn(record: Fields, field: string): string {
  const value = record[field];
  return typeof value === 'string' ? value.trim() : '';
}

function countIn(record: Fields, field: string): number {
  const value = record[field];
  return Number.isSafeInteger(value) ? Math.max(0, Number(value)) : 0;
}
