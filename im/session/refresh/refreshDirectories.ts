/*
 * Reads private chats, friend applications, live rooms, groups and invites side by side and writes
 * whatever could be read. Groups and invites are written by `groupLists`, so here their results
 * serve only to find failures. The revision of the private caches, taken before the requests,
 * decides whether the private chats may still be used. The outcome tells the agenda how the pass
 * went.
 */
import { retiredImUserIds } from '../../model/retiredUsers';
import { listImFriendApplications } from '../../requests/friends';
import { listImLiveRooms } from '../../requests/liveRooms';
import { listImPrivateConversations } from '../../requests/privateConversations';
import { imDirectoryProjectionObservedAt } from '../../requests/projectionRead';
import { captureNativeImPresenceWriter, nativeImPresenceScope } from '../caches/presence';
import { getPrivateCacheRevision } from '../caches/privateCaches';
import type { NativeImWriter } from '../nativeImWriter';
import type { NativeImScope } from '../sessionScope';
import type { createGroupLists } from './groupLists';
import type { RefreshOutcome } from './refreshAgenda';

type Settled = PromiseSettledResult<unknown>;

interface DirectoryRefresh {
  readonly outcome: RefreshOutcome;
  readonly failures: readonly unknown[];
}

/** Brings all lists but the conversations up to date; each counts that could be read. */
export async function refreshDirectories(
  writer: NativeImWriter,
  groupLists: ReturnType<typeof createGroupLists>,
  { owner, isLive }: NativeImScope,
  reuseRecent: boolean,
): Promise<DirectoryRefresh> {
  const { payload } = writer.getState();
  const reportPresence = captureNativeImPresenceWriter(
    nativeImPresenceScope(owner.generation, owner.userId),
  );
  const revision = getPrivateCacheRevision();
  // `allSettled` lets one list fail without costing the others. The order of the names must match
  // that of the requests.
  const [privateChats, applications, rooms, ...groups] = await Promise.allSettled([
    listImPrivateConversations({ reuseRecent }),
    listImFriendApplications(),
    payload?.permissions.liveEnabled ? listImLiveRooms({ reuseRecent }) : [],
    groupLists.refreshGroups(),
    groupLists.refreshGroupInvites({ force: true }),
  ]);
  // The session has ended, so failures are dropped along with the results.
  if (!isLive()) return { outcome: 'interrupted', failures: [] };

  // Somebody has changed what they allow the user: the list may tell of the time before that.
  const isStable = revision === getPrivateCacheRevision();
  writer.batch(() => {
    if (isStable && privateChats.status === 'fulfilled') {
      const { value } = privateChats;
      const retired = retiredImUserIds(payload ?? undefined);
      const privateConversations = value.filter(
        ({ otherUserId }) => !retired.has(String(otherUserId)),
      );
      writer.write({ privateConversations });
      reportPresence(privateConversations, imDirectoryProjectionObservedAt(value));
    }
    if (applications.status === 'fulfilled') {
      writer.write({ friendApplications: applications.value });
    }
    // Where live rooms are not permitted, the empty list above counts as an answer and clears
    // rooms shown before.
    if (rooms.status === 'fulfilled') writer.write({ liveRooms: rooms.value });
  });

  const others = [applications, rooms, ...groups];
  // If the caches changed, the private chats would not have been used anyway, so their failure
  // isn't counted either.
  const failures = failuresIn(isStable ? [...others, privateChats] : others);
  // A failure outweighs a change of the caches. With "interrupted" the agenda sets neither a new
  // time of success nor a wait, so the pass doesn't make the lists count as fresh.
  const outcome = failures.length > 0 ? 'failed' : isStable ? 'done' : 'interrupted';
  return { outcome, failures };
}

function failuresIn(results: readonly Settled[]): readonly unknown[] {
  return results.flatMap((result) => (result.status === 'rejected' ? [result.reason] : []));
}
