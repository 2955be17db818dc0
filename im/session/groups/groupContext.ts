/*
 * Holds the context of each group, that is the group with its settings, announcements and
 * preferences, under the user's membership scope. A load first puts in the phone's copy if nothing
 * is held, then asks the service by one call or by four requests, depending on its capabilities,
 * and saves the answer as the new copy. Readers get the held context at once, with flags for how
 * far it can be relied on. Two subscriptions at the end mark contexts stale or drop them when the
 * group or the chat cache tells of a change.
 */
import { parseJson } from '@/api/parseJson';
import { getImCapabilitiesSnapshot, refreshImCapabilities } from '@/im/requests/capabilities';
import { listImGroupAnnouncements } from '@/im/requests/groups/announcements';
import { getImGroupContext, type ImGroupContextData } from '@/im/requests/groups/groupContext';
import { getImGroupPreferences } from '@/im/requests/groups/groupPreferences';
import { getImGroupSettings } from '@/im/requests/groups/groupSettings';
import { listImGroups } from '@/im/requests/groups/groups';
import type { ImRequestScope } from '@/im/requests/requestIdentity';
import { clock } from '@/platform/clock/clock';
import { createSignal } from '@/platform/signal/createSignal';
import { groupChatInfoCache } from '../caches/chatAccessCaches';
import { createChatCache } from '../caches/chatCache';
import {
  CONTEXT_COPY_LIFE_MS,
  contextCopyKey,
  readContextCopy,
  writeContextCopy,
} from './contextCopies';
import { groupMemberReadFailure } from './groupReadFailure';
import { subscribeAllGroupData } from './groupRevisions';
import { groupMuteScheduleWindow } from './muteSchedule';

interface HeldContext {
  readonly data: ImGroupContextData;
  /** Of the service, which can then answer that nothing has changed. */
  readonly version?: string;
  /**
   * On this phone's clock. It can end freshness earlier than the cache would; when undefined, the
   * cache's own time alone decides.
   */
  readonly freshUntil?: number;
  /** The service's time less ours. */
  readonly clockOffsetMs?: number;
  /** When the group's schedule next lets members write, or stops them; on the clock above. */
  readonly mutePolicyTransitionAt?: number;
  /** A copy from this phone: fit to be shown, but it gives no rights. */
  readonly restored?: true;
}

export interface NativeImGroupContext extends Pick<HeldContext, 'data' | 'mutePolicyTransitionAt'> {
  /** No look at the service is needed yet. */
  readonly fresh: boolean;
  /** The service has told it, though it may be older. */
  readonly verified: boolean;
  readonly clockOffsetMs: number;
}

type LoadScope = Required<ImRequestScope>;

const FRESH_MS = 300_000;
const RETAIN_MS = 1_800_000;

const contexts = createChatCache<HeldContext>(FRESH_MS, RETAIN_MS);
const loads = createSignal<[membershipScope: string, data: ImGroupContextData]>();

/** Tells of each context that the service has given. */
export const subscribeNativeImGroupContext = loads.subscribe;

export function readNativeImGroupContext(
  membershipScope: string,
): NativeImGroupContext | undefined {
  // peek also gives an entry that has gone stale, so it can still be shown; read, used below for
  // fresh, gives undefined for it.
  const held = contexts.peek(membershipScope);
  if (!held) return undefined;
  const { data, mutePolicyTransitionAt, clockOffsetMs = 0, restored, freshUntil } = held;
  const isInTime = freshUntil === undefined || freshUntil > clock.now();
  return {
    data,
    mutePolicyTransitionAt,
    clockOffsetMs,
    verified: !restored,
    fresh: !restored && isInTime && contexts.read(membershipScope) !== undefined,
  };
}

export async function loadNativeImGroupContext(
  groupId: string,
  membershipScope: string,
  scope: ImRequestScope,
  options: { readonly force?: boolean } = {},
): Promise<ImGroupContextData> {
  scope.requireCurrent();
  const parts = parseJson(membershipScope);
  // The scope is a JSON array with the group's id in third place. Without this check one group's
  // context could be stored under the key of another.
  if (!Array.isArray(parts) || parts[2] !== groupId) {
    throw new Error('IM group context scope mismatch');
  }
  // The cache knows nothing of freshUntil. If the service allowed 60 seconds, the cache would
  // still count the entry as fresh after 61, so the load has to be forced from here.
  const force = options.force || !readNativeImGroupContext(membershipScope)?.fresh;
  const onLoaded = ({ data }: HeldContext) => loads.emit(membershipScope, data);
  const load = (flight: LoadScope) => loadContext(groupId, membershipScope, flight);
  try {
    return (await contexts.load(membershipScope, scope, load, { force, onLoaded })).data;
  } catch (error) {
    if (groupMemberReadFailure(error) === 'denied') {
      invalidateNativeImGroupContext(membershipScope, { drop: true });
    }
    throw error;
  }
}

/** Takes the copy of this phone where nothing else is known. */
export async function restoreNativeImGroupContext(membershipScope: string): Promise<void> {
  if (contexts.peek(membershipScope)) return;
  const requireCurrent = contexts.capture(membershipScope);
  const copy = await readContextCopy(contextCopyKey(membershipScope));
  requireCurrent();
  // Asked a second time because a load may have put in an answer of the service while the copy was
  // being read, and a copy must not replace that.
  if (!copy || contexts.peek(membershipScope)) return;
  // The copy's age counts against its life: with 10 minutes left it is retained for 10, not for
  // the full 30. A freshMs of 0 lets it be shown while the next load still asks the service.
  const life = CONTEXT_COPY_LIFE_MS - (clock.now() - copy.updatedAt);
  const lifetimes = { freshMs: 0, retainMs: Math.min(RETAIN_MS, life) };
  contexts.write(membershipScope, { data: copy.data, restored: true }, lifetimes);
}

/** With `drop` nothing of it may be shown any more. */
export function invalidateNativeImGroupContext(
  membershipScope: string,
  { drop = false }: { readonly drop?: boolean } = {},
): void {
  if (drop) {
    contexts.delete(membershipScope);
    writeContextCopy(contextCopyKey(membershipScope));
  } else contexts.invalidate(membershipScope);
}

async function loadContext(
  groupId: string,
  membershipScope: string,
  flight: LoadScope,
): Promise<HeldContext> {
  // The copy can be shown while the service is awaited. It holds no version, so none is sent on
  // its account.
  await restoreNativeImGroupContext(membershipScope);
  flight.requireCurrent();
  const hasContextCall = await requireCapabilities(flight);
  const held = contexts.peek(membershipScope);
  const context = hasContextCall
    ? await loadAtOnce(groupId, held, flight)
    : await loadInParts(groupId, flight);
  // The copy must not be written for a scope that changed during the requests.
  flight.requireCurrent();
  writeContextCopy(contextCopyKey(membershipScope), context.data, flight.requireCurrent);
  return context;
}

/** Whether the service has one call for all of it. */
async function requireCapabilities({ requireCurrent }: LoadScope): Promise<boolean> {
  // Null means that the capabilities are not known yet. One refresh is tried; if they stay unknown
  // the load fails instead of guessing which way to ask.
  if (getImCapabilitiesSnapshot().governanceVersion === null) {
    await refreshImCapabilities();
    requireCurrent();
  }
  const { governanceVersion, groupContextVersion } = getImCapabilitiesSnapshot();
  if (governanceVersion === null) throw new Error('IM_GROUP_CONTEXT_CAPABILITIES_UNAVAILABLE');
  return groupContextVersion === 1;
}

async function loadAtOnce(
  groupId: string,
  held: HeldContext | undefined,
  flight: LoadScope,
): Promise<HeldContext> {
  const answer = await getImGroupContext(groupId, held?.version, flight);
  // An answer without data means that the version sent still stands, so the held object itself is
  // kept and only the times are new.
  const data = answer.data ?? held?.data;
  if (!data) throw new Error('IM_GROUP_CONTEXT_MISSING_DATA');
  const { version, serverNow, maxAgeSeconds } = answer;
  const now = clock.now();
  const nextAt = groupMuteScheduleWindow(data.settings.muteSchedule, serverNow)?.nextAt;
  const untilNext = nextAt === undefined ? Number.POSITIVE_INFINITY : nextAt - serverNow;
  // Lengths are measured on the service's clock and added to ours. With serverNow 1,000,000,
  // nextAt 1,060,000, a maximum age of 300 seconds and our clock at 990,000, the schedule comes
  // first: freshUntil is 1,050,000 and the offset 10,000.
  return {
    data,
    version,
    freshUntil: now + Math.min(maxAgeSeconds * 1000, untilNext),
    clockOffsetMs: serverNow - now,
    mutePolicyTransitionAt: nextAt,
  };
}

async function loadInParts(groupId: string, flight: LoadScope): Promise<HeldContext> {
  // One failed request fails the whole load, so no context is ever built from some of the parts.
  const [settings, announcements, preferences, groups] = await Promise.all([
    getImGroupSettings(groupId, flight),
    listImGroupAnnouncements(groupId, flight.signal),
    getImGroupPreferences(groupId, flight),
    listImGroups(),
  ]);
  // Two of these requests are not given requireCurrent, so the scope is checked here for all of
  // them.
  flight.requireCurrent();
  const group = groups.find(({ id }) => id === groupId);
  if (!group) throw new Error('IM_GROUP_CONTEXT_GROUP_MISSING');
  // No service time comes with the parts, so the schedule is read on this phone's clock and no
  // offset is set.
  const nextAt = groupMuteScheduleWindow(settings.muteSchedule, clock.now())?.nextAt;
  return {
    data: { group, settings, announcements, preferences },
    freshUntil: nextAt,
    mutePolicyTransitionAt: nextAt,
  };
}

subscribeAllGroupData(({ scope, resources, accessChanged }) => {
  // News of members or channels alone leaves the context as it is; members together with info
  // makes it stale.
  const isOfContext = resources.some(
    (resource) => resource !== 'members' && resource !== 'channels',
  );
  if (isOfContext) invalidateNativeImGroupContext(scope, { drop: accessChanged });
});

groupChatInfoCache.subscribeInvalidation((membershipScope, drop) => {
  // Without a scope all contexts leave memory, while the copies on the phone stay.
  if (membershipScope === undefined) contexts.clear();
  else invalidateNativeImGroupContext(membershipScope, { drop });
});
