/*
 * Turns lives, operations, closures and candidates into plain objects for the app, with times as
 * ISO strings and people as ids. Optional fields that don't apply are left out, since spreading
 * undefined or false adds nothing. `describeLife` takes a life as it stands, so it should come
 * fresh from `lifeOf`, which carries out what is due; `describeClosure` looks the life up itself.
 */
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import { socialAccountIdOf } from '../security/SecurityCenter';
import type { GroupGovernance } from './GroupGovernance';
import {
  type GroupLife,
  type Operation,
  TIME_TO_PURGE,
  TIME_TO_RESTORE,
  TIME_TO_THINK,
} from './GroupLife';
import { rightsIn } from './rightsIn';

const iso = (time: number) => new Date(time).toISOString();

export function describeLife(governance: GroupGovernance, life: GroupLife, person: Person) {
  const { group, current, closedAt, protectedUntil } = life;
  // Read once, so that `serverNow` and the lifecycle belong to the same moment.
  const now = governance.now();
  return {
    groupId: group.id,
    serverNow: iso(now),
    version: life.version,
    lifecycle: life.lifecycleAt(now),
    groupName: group.terms.name,
    groupNo: group.number,
    securityFrozen: life.isFrozen,
    providerSyncStatus: life.syncStatus,
    ...(protectedUntil && { protectedUntil: iso(protectedUntil) }),
    ...(closedAt && { closedAt: iso(closedAt), ...deadlinesFrom(closedAt) }),
    capabilities: rightsIn(governance, life, person),
    events: life.events.map(({ eventId, kind, actor, operationId, createdAt }) => ({
      groupId: group.id,
      eventId,
      kind,
      createdAt: iso(createdAt),
      actorAccountId: socialAccountIdOf(actor),
      operationId,
    })),
    ...(current && { operation: describeOperation(current) }),
  };
}

/** Under the request by which it was asked for, if there was another one than its first. */
export function describeOperation(operation: Operation, requestId = operation.requestId) {
  const { group, initiator, target, effectiveAt, expiresAt } = operation;
  // The owner at the time of describing, not when the operation began: after a completed transfer
  // it is the new one. Without an owner the account id is 0.
  const owner = ownerOf(group);
  // `close` takes `effectiveAt` as the moment of closure, so these deadlines match those in
  // `describeLife` once the group is closed.
  const isClosure = operation.kind === 'group_close' && effectiveAt !== undefined;
  return {
    operationId: operation.operationId,
    groupId: group.id,
    version: operation.version,
    kind: operation.kind,
    status: operation.status,
    objectType: 'group',
    objectId: group.id,
    reason: operation.reason,
    initiatorAccountId: socialAccountIdOf(initiator),
    ownerAccountId: owner ? socialAccountIdOf(owner) : 0,
    requestId,
    createdAt: iso(operation.createdAt),
    updatedAt: iso(operation.updatedAt),
    ...(effectiveAt && { effectiveAt: iso(effectiveAt) }),
    ...(expiresAt && { expiresAt: iso(expiresAt) }),
    ...(isClosure && deadlinesFrom(effectiveAt)),
    ...(target && { targetUserId: target.userId }),
  };
}

export function describeClosure(governance: GroupGovernance, group: Group, channelCount: number) {
  // A preview that plans nothing. Closing would take effect after one day, so the group could be
  // restored until day 31 and would be purged on day 38, counted from now.
  const effectiveAt = governance.now() + TIME_TO_THINK;
  return {
    groupId: group.id,
    serverNow: iso(governance.now()),
    version: governance.lifeOf(group).version,
    effectiveAt: iso(effectiveAt),
    ...deadlinesFrom(effectiveAt),
    groupName: group.terms.name,
    groupNo: group.number,
    memberCount: group.members.size,
    channelCount,
  };
}

/** Only those who run the group can get it, and none who is silenced. */
export function listCandidates(group: Group, sought: string, now: number) {
  // `sought` has to be in lower case already, since just the nickname is lowered. Muted admins
  // stay in the list with `eligible` false and a reason, until the very moment `mutedUntil` is
  // reached.
  return [...group.members.values()]
    .filter(
      ({ role, person }) => role === 'admin' && person.nickname.toLowerCase().includes(sought),
    )
    .map(({ person, mutedUntil, joinedAt }) => ({
      userId: person.userId,
      displayName: person.nickname,
      publicUid: person.publicUid,
      appointedAt: iso(joinedAt),
      eligible: mutedUntil <= now,
      ...(mutedUntil > now && { reasonCode: 'GOV_CANDIDATE_MUTED' }),
    }));
}

export function ownerOf(group: Group): Person | undefined {
  return [...group.members.values()].find(({ role }) => role === 'owner')?.person;
}

function deadlinesFrom(closedAt: number) {
  return {
    recoverableUntil: iso(closedAt + TIME_TO_RESTORE),
    purgeAt: iso(closedAt + TIME_TO_PURGE),
  };
}
