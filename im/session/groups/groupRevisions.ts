import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { createSignal } from '@/platform/signal/createSignal';

export type GroupResource =
  'info' | 'announcements' | 'access' | 'members' | 'preferences' | 'channels';

export interface GroupDataChange {
  /** Made by `groupMembershipScope`. */
  readonly scope: string;
  readonly resources: readonly GroupResource[];
  /** The user's own membership may have changed. */
  readonly accessChanged: boolean;
  /** Whom the change concerns; nobody stands for the whole group. */
  readonly userIds: readonly string[];
}

type Listener = () => void;

interface RevisionRecord {
  membership: number;
  data: number;
  readonly membershipListeners: Set<Listener>;
  readonly dataListeners: Set<Listener>;
}

const MAX_RECORDS = 256;

/** Oldest first. Under another wallet session all groups begin anew. */
const records = new Map<string, RevisionRecord>();
const allData = createSignal<[GroupDataChange]>();

/** Rises whenever the user's own membership may have changed. */
export function getGroupMembershipRevision(scope: string): number {
  return records.get(groupRevisionKey(scope))?.membership ?? 0;
}

export function getGroupDataRevision(scope: string): number {
  return records.get(groupRevisionKey(scope))?.data ?? 0;
}

export function subscribeGroupMembership(scope: string, listener: Listener): () => void {
  const { membershipListeners } = open(scope);
  membershipListeners.add(listener);
  return () => membershipListeners.delete(listener);
}

export function subscribeGroupData(scope: string, listener: Listener): () => void {
  const { dataListeners } = open(scope);
  dataListeners.add(listener);
  return () => dataListeners.delete(listener);
}

/** Tells of all groups. */
export const subscribeAllGroupData = allData.subscribe;

/** Tells one group in one wallet session. */
export function groupRevisionKey(scope: string): string {
  return JSON.stringify([getWalletCoreSessionScope(), scope]);
}

/** For those who have just made the caches of the group stale. */
export function publishGroupData(change: GroupDataChange): void {
  const record = open(change.scope);
  const isOfGroup = change.resources.some((resource) => resource !== 'channels');
  if (isOfGroup) record.data += 1;
  allData.emit(change);
  if (isOfGroup) tell(record.dataListeners);
}

export function publishGroupMembership(scope: string, userIds: readonly string[]): void {
  const record = open(scope);
  record.membership += 1;
  publishGroupData({ scope, resources: ['access', 'members'], accessChanged: true, userIds });
  tell(record.membershipListeners);
}

function tell(listeners: ReadonlySet<Listener>): void {
  for (const listener of [...listeners]) listener();
}

function open(scope: string): RevisionRecord {
  const key = groupRevisionKey(scope);
  const held = records.get(key);
  if (held) return held;
  for (const [name, { membershipListeners, dataListeners }] of records) {
    if (records.size < MAX_RECORDS) break;
    if (membershipListeners.size + dataListeners.size === 0) records.delete(name);
  }
  const record = {
    membership: 0,
    data: 0,
    membershipListeners: new Set<Listener>(),
    dataListeners: new Set<Listener>(),
  };
  records.set(key, record);
  return record;
}
