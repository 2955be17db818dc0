/*
 * Holds the topics pages that were read and lets callers who want the same page share one request.
 * A load looks for a fresh held page, then joins or starts a flight. A first page is stored when
 * it arrives; a later one goes only to its callers, who can store the joined list with
 * `rememberGroupTopicsPage`. Changed topics make the held page stale, invalidated access drops it
 * and aborts the group's loads, and a new request identity clears everything.
 */
import {
  getWalletCoreSessionScope,
  type WalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import type { GroupTopic, GroupTopicsPage } from '@/im/model/groups/groupTopics';
import { listGroupTopics } from '@/im/requests/groups/topics';
import {
  getImRequestIdentitySnapshot,
  type ImRequestScope,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { joinFlight, type SharedFlight, staleRequest, startFlight } from '../caches/sharedFlight';
import { classifyCommunityFailure } from '../groups/communityFailure';
import { groupMembershipScope } from '../groups/groupChanges';
import { getGroupMembershipRevision, subscribeAllGroupData } from '../groups/groupRevisions';
import type { NativeImSessionCapture } from '../sessionCapture';
import { TopicPageStore } from './TopicPageStore';
import { captureGroupTopicAccess, subscribeAllGroupTopicAccess } from './topicAccess';
import type { RememberTopicsOptions, TopicPageEntry } from './topicPageEntry';

interface TopicsOwner {
  readonly walletScope: WalletCoreSessionScope;
  readonly sessionGeneration: number;
  readonly userId: string;
  readonly groupId: string;
  /** Of `captureGroupTopicAccess`. */
  readonly accessRevision: string;
}

interface LoadOptions {
  /** Of a later page; without it the first one is meant. */
  readonly cursor?: string;
  /** Asks the service though a fresh page is held. */
  readonly force?: boolean;
  readonly retainLoaded?: boolean;
}

/** A read of one page, for all who wait for it. */
interface PageLoad {
  readonly groupId: string;
  readonly flight: SharedFlight<GroupTopicsPage>;
  /**
   * Can change while the flight runs, since it is read only when the page arrives: callers who
   * join and changes that come in meanwhile still count.
   */
  readonly policy: { retainLoaded: boolean; isStale: boolean };
}

const store = new TopicPageStore();
const loads = new Map<string, PageLoad>();
/** How often what was known of a group has been dropped. */
const generations = new Map<string, number>();

/** Names the topics of a group as one user may see them now. */
export function buildGroupTopicsScope(owner: TopicsOwner): string {
  // With the access revision in the name, a page held under an earlier revision isn't found under
  // a new one.
  const { walletScope, sessionGeneration, userId, groupId, accessRevision } = owner;
  return JSON.stringify([walletScope, sessionGeneration, userId, groupId, accessRevision]);
}

/** Tells of other topics, of any group. */
export const subscribeGroupTopicsPages = store.subscribe;

/** What is held of the group's topics, be it fresh or not. */
export function readGroupTopicsPage(
  topicsScope: string,
):
  | (Pick<TopicPageEntry, 'page' | 'freshUntil' | 'retainUntil'> & { readonly fresh: boolean })
  | undefined {
  const entry = store.read(topicsScope);
  if (!entry) return undefined;
  const { page, freshUntil, retainUntil } = entry;
  return { page, freshUntil, retainUntil, fresh: freshUntil > clock.now() };
}

export function readFreshGroupTopic(topicsScope: string, topicId: string): GroupTopic | undefined {
  // Each topic has its own lifetimes: with a first page read at minute 0 and a later one at minute
  // 20, the page is fresh until 5 but the later topics until 25. A topic without lifetimes gets 0
  // and is never fresh.
  const { freshUntil = 0, retainUntil = 0 } = store.read(topicsScope)?.lifetimes.get(topicId) ?? {};
  const isFresh = Math.min(freshUntil, retainUntil) > clock.now();
  return isFresh ? readRetainedGroupTopic(topicsScope, topicId) : undefined;
}

export function readRetainedGroupTopic(
  topicsScope: string,
  topicId: string,
): GroupTopic | undefined {
  return store.read(topicsScope)?.page.items.find((topic) => topic.topicId === topicId);
}

export function rememberGroupTopicsPage(
  topicsScope: string,
  groupId: string,
  page: GroupTopicsPage,
  options: RememberTopicsOptions = {},
): void {
  store.remember(topicsScope, groupId, page, options);
}

/** Callers of one page share one request, which ends when nobody waits for it any more. */
export async function loadGroupTopicsPage(
  topicsScope: string,
  groupId: string,
  signal: AbortSignal,
  requireCurrent: () => void,
  { cursor, force = false, retainLoaded = false }: LoadOptions = {},
): Promise<GroupTopicsPage> {
  requireCurrent();
  if (signal.aborted) throw staleRequest();
  // `force` only passes over the held page; it still joins a load of the same page that is already
  // running.
  const held = cursor === undefined && !force ? readGroupTopicsPage(topicsScope) : undefined;
  if (held?.fresh) return held.page;

  const key = JSON.stringify([getWalletCoreSessionScope(), topicsScope, cursor ?? 'first']);
  const load = loads.get(key) ?? startLoad(key, topicsScope, groupId, cursor);
  // One caller who wants the later topics retained is enough for the whole flight; a caller who
  // joins without that wish doesn't undo it.
  load.policy.retainLoaded ||= retainLoaded;
  // The load itself tells whether its answer still counts.
  return joinFlight(load.flight, { signal, requireCurrent }, () => undefined, forget(key));
}

/** Reads the first topics of a group, for whoever opens it next. */
export async function prepareGroupTopicsPage(
  { generation, userId }: NativeImSessionCapture,
  groupId: string,
  isCurrent: () => boolean,
): Promise<void> {
  const membership = groupMembershipScope(generation, userId, groupId);
  const access = captureGroupTopicAccess(groupId, () => getGroupMembershipRevision(membership));
  const isWanted = () => isCurrent() && access.current();
  if (!isWanted()) return;
  const scope = buildGroupTopicsScope({
    walletScope: getWalletCoreSessionScope(),
    sessionGeneration: generation,
    userId,
    groupId,
    accessRevision: access.revision,
  });
  // Nothing aborts this signal, so it is the check of `isWanted` that turns this caller away.
  await loadGroupTopicsPage(scope, groupId, new AbortController().signal, () => {
    if (!isWanted()) throw staleRequest();
  });
}

/** Nothing that was known of the group's topics counts any more. */
export function invalidateGroupTopicsPageCache(groupId: string): void {
  // Loads compare this number with the one they started with, so an answer that arrives in spite
  // of the abort is refused as well.
  generations.set(groupId, (generations.get(groupId) ?? 0) + 1);
  store.drop(groupId);
  for (const [key, load] of loads) {
    if (load.groupId === groupId) cancel(key, load);
  }
}

function startLoad(
  key: string,
  topicsScope: string,
  groupId: string,
  cursor: string | undefined,
): PageLoad {
  const policy = { retainLoaded: false, isStale: false };
  const session = getWalletCoreSessionScope();
  const identity = getImRequestIdentitySnapshot();
  // Undefined for a group that was never invalidated; the first invalidation sets 1, which no
  // longer matches.
  const generation = generations.get(groupId);
  const requireLoad = () => {
    const isCurrent =
      getWalletCoreSessionScope() === session &&
      getImRequestIdentitySnapshot() === identity &&
      generations.get(groupId) === generation;
    if (!isCurrent) throw staleRequest();
  };
  const keep = (page: GroupTopicsPage) => {
    if (cursor !== undefined) return;
    rememberGroupTopicsPage(topicsScope, groupId, page, { retainLoaded: policy.retainLoaded });
    // Expiring has to follow the storing, which would otherwise make the page fresh again. It can
    // still be shown, but the next load asks the service.
    if (policy.isStale) store.expire(groupId);
  };
  const read = async ({ signal, requireCurrent }: Required<ImRequestScope>) => {
    try {
      return await listGroupTopics(groupId, signal, cursor);
    } catch (error) {
      // A load that no longer counts throws here, so that its late failure can't drop what has
      // been stored since.
      requireCurrent();
      const kind = classifyCommunityFailure(error);
      if (kind === 'unavailable' || kind === 'conflict') {
        // Whoever waits here shall hear why.
        loads.delete(key);
        // Aborts the group's other loads, but not this one, which has just left the map; so its
        // waiting callers get the error thrown below.
        invalidateGroupTopicsPageCache(groupId);
      }
      throw error;
    }
  };
  const load = { groupId, policy, flight: startFlight(requireLoad, read, forget(key), keep) };
  loads.set(key, load);
  return load;
}

function cancel(key: string, { flight }: PageLoad): void {
  // Taken out of the map so that the next caller starts a new flight and doesn't join the aborted
  // one.
  loads.delete(key);
  flight.controller.abort();
}

function forget(key: string): (flight: SharedFlight<GroupTopicsPage>) => void {
  return (flight) => {
    // A cancelled flight may end after another has started under the same key; comparing the
    // flights keeps the newer one in the map.
    if (loads.get(key)?.flight === flight) loads.delete(key);
  };
}

subscribeAllGroupTopicAccess(invalidateGroupTopicsPageCache);

subscribeAllGroupData(({ scope, resources, accessChanged }) => {
  if (accessChanged || !resources.includes('channels')) return;
  // The third part of the scope is the group id.
  const [, , groupId] = JSON.parse(scope);
  store.expire(groupId);
  for (const load of loads.values()) {
    // Matters for first pages only, as `keep` doesn't store later ones.
    if (load.groupId === groupId) load.policy.isStale = true;
  }
});

subscribeImRequestIdentity(() => {
  store.clear();
  for (const [key, load] of loads) cancel(key, load);
  // The numbers may start over: the loads are cancelled above, and each also compares the identity
  // it began with.
  generations.clear();
});
