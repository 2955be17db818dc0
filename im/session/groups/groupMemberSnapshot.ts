/*
 * Keeps one snapshot per group membership: the members found, and a coverage list of who has been
 * asked about and until when that counts. A load first checks the cached snapshot against the
 * wanted ids, then asks in chunks for those uncovered and merges the answers into what was held.
 * Snapshots belong to a membership revision; once that moves on, they cover nobody and loads under
 * way fail with an abort error. Callers get a snapshot that may hold others besides those they
 * named, so they have to pick out their own.
 */
import { parseJson } from '@/api/parseJson';
import { abortError } from '@/im/requests/abortError';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { listImSelectedGroupMembers } from '@/im/requests/groups/members';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { type GroupMemberSnapshot, groupChatMembersCache } from '../caches/chatAccessCaches';
import { captureNativeImPresenceWriter, nativeImPresenceScope } from '../caches/presence';
import { groupMemberReadFailure } from './groupReadFailure';
import { getGroupMembershipRevision } from './groupRevisions';

interface Selection {
  readonly groupId: string;
  readonly membershipScope: string;
  readonly revision: number;
  /**
   * Without duplicates or blank ids, and at most MAX_MEMBERS.
   */
  readonly wanted: readonly string[];
  /** The user's own id. */
  readonly ownUserId: string | undefined;
  /**
   * Undefined when the membership scope lacks a numeric generation or a user id; then no presence
   * is written.
   */
  readonly presenceScope: string | undefined;
}

type Coverage = GroupMemberSnapshot['coverage'][number];

const MAX_MEMBERS = 300;
const CHUNK = 100;
const COVERAGE_MS = 300_000;

/** Whether the service has been asked about all of them, and its answers still count. */
export function groupMemberSnapshotCovers(
  snapshot: GroupMemberSnapshot | undefined,
  userIds: readonly string[],
  revision: number,
  requireUnexpired = true,
): boolean {
  // No snapshot at all fails here too, as undefined equals no revision.
  if (snapshot?.revision !== revision) return false;
  const now = clock.now();
  const covered = new Set(
    snapshot.coverage
      .filter(({ expiresAt }) => !requireUnexpired || expiresAt > now)
      .map(({ userId }) => userId),
  );
  // An empty list is covered by any snapshot of the right revision, so loading nobody then needs
  // no request.
  return userIds.every((userId) => covered.has(userId));
}

/** What is known of the listed members; asks the service only about those it hasn't told yet. */
export async function loadNativeImGroupMemberSnapshot(
  groupId: string,
  membershipScope: string,
  userIds: readonly string[],
  scope: ImRequestScope,
): Promise<GroupMemberSnapshot> {
  const selection = select(groupId, membershipScope, userIds);
  const { wanted, revision } = selection;
  const requireEntry = groupChatMembersCache.capture(membershipScope);
  // Joins three conditions: the caller's own scope, the cache entry captured above, and the
  // revision read at the start. It runs before and after the wait, as any of them may change
  // meanwhile.
  const requireCurrent = () => {
    scope.requireCurrent();
    requireEntry();
    const isSame = getGroupMembershipRevision(membershipScope) === revision;
    if (scope.signal?.aborted || !isSame) throw abortError('IM group member scope changed');
  };
  const load = (flight: Required<ImRequestScope>) => loadMembers(selection, flight);
  try {
    for (;;) {
      requireCurrent();
      const known = groupChatMembersCache.read(membershipScope);
      if (known && groupMemberSnapshotCovers(known, wanted, revision)) return known;
      // Forced, because a snapshot may be held that is still fresh but lacks some of the wanted
      // people.
      const loaded = await groupChatMembersCache.load(
        membershipScope,
        { ...scope, requireCurrent },
        load,
        { force: true },
      );
      requireCurrent();
      // A load that was under way may have been for others.
      if (groupMemberSnapshotCovers(loaded, wanted, revision)) return loaded;
    }
  } catch (error) {
    // Whoever is refused access must not go on seeing members from the cache. Other failures leave
    // the snapshot in place.
    if (groupMemberReadFailure(error) === 'denied') groupChatMembersCache.delete(membershipScope);
    throw error;
  }
}

function select(groupId: string, membershipScope: string, userIds: readonly string[]): Selection {
  const wanted = [...new Set(userIds)];
  const isNamed = groupId.trim() !== '' && wanted.every((userId) => userId.trim() !== '');
  if (!isNamed || wanted.length > MAX_MEMBERS) {
    throw new Error('IM group member selection exceeds request budget');
  }
  // The scope is a JSON array of generation, user id and group id. Checking the third part keeps
  // one group's members from being stored under another's scope.
  const parts = parseJson(membershipScope);
  if (!Array.isArray(parts) || parts[2] !== groupId) {
    throw new Error('IM group member scope mismatch');
  }
  const [generation, userId] = parts;
  const ownUserId = typeof userId === 'string' ? userId : undefined;
  const presenceScope =
    typeof generation === 'number' && ownUserId !== undefined
      ? nativeImPresenceScope(generation, ownUserId)
      : undefined;
  const revision = getGroupMembershipRevision(membershipScope);
  return { groupId, membershipScope, revision, wanted, ownUserId, presenceScope };
}

async function loadMembers(
  { groupId, membershipScope, revision, wanted, ownUserId, presenceScope }: Selection,
  flight: Required<ImRequestScope>,
): Promise<GroupMemberSnapshot> {
  const fresh = groupChatMembersCache.read(membershipScope);
  const retained = groupChatMembersCache.peek(membershipScope);
  // Anything of an older revision is dropped, so members known before a membership change never
  // get into the new snapshot.
  const held = retained?.revision === revision ? retained : undefined;
  const members = new Map(held?.members.map((member) => [member.userId, member]));
  // Once the snapshot as a whole is no longer fresh, its entries stay but with expiry 0: their
  // members are still listed, yet anyone wanted among them is asked about again.
  const coverage = new Map<string, Coverage>(
    held?.coverage.map((entry) => [entry.userId, fresh ? entry : { ...entry, expiresAt: 0 }]),
  );
  const missing = wanted.filter((userId) => !groupMemberSnapshotCovers(fresh, [userId], revision));
  for (let start = 0; start < missing.length; start += CHUNK) {
    const chunk = missing.slice(start, start + CHUNK);
    // Checked around each request, so that a load that has lost its scope sends no further chunk
    // and stores no late rows.
    flight.requireCurrent();
    // Captured before the request goes out, and used only once its answer has passed the check.
    const writePresence = presenceScope && captureNativeImPresenceWriter(presenceScope);
    const rows = await listImSelectedGroupMembers(groupId, chunk, flight);
    flight.requireCurrent();
    if (writePresence) writePresence(rows);
    renew(members, coverage, chunk, rows);
  }
  const own = ownUserId !== undefined && coverage.has(ownUserId) ? [ownUserId] : [];
  // The map keeps the order of insertion and renewed ids move to its end, so reversed it begins
  // with those asked about last.
  const newestFirst = [...coverage.keys()].reverse();
  // The wanted come first, then the user, then the newest, and the oldest fall off. With 200
  // wanted and 250 others held, the user among them, the user and the 99 newest others stay.
  const kept = [...new Set([...wanted, ...own, ...newestFirst])].slice(0, MAX_MEMBERS);
  const keptIds = new Set(kept);
  return {
    revision,
    members: [...members.values()].filter(({ userId }) => keptIds.has(userId)),
    coverage: kept.flatMap((userId) => coverage.get(userId) ?? []),
  };
}

/** Of whom the service says nothing, nothing is known any more. */
function renew(
  members: Map<string, ImGroupMember>,
  coverage: Map<string, Coverage>,
  asked: readonly string[],
  rows: readonly ImGroupMember[],
): void {
  const expiresAt = clock.now() + COVERAGE_MS;
  for (const userId of asked) {
    members.delete(userId);
    // Setting an existing key would leave it at its old place in the map; deleting it first moves
    // it to the end, on which the newest-first order relies.
    coverage.delete(userId);
    // People without a row are covered too: that they are no members is also an answer, and it
    // saves asking again until it expires.
    coverage.set(userId, { userId, expiresAt });
  }
  for (const row of rows) members.set(row.userId, row);
}
