import { type ImRecord, isFilledText } from '@/im/requests/answers';
import { clock } from '@/platform/clock/clock';
import { captureImUser } from './captureImUser';
import { getPrivateCacheRevision, subscribePrivateCacheChanges } from './privateCaches';
import { NativeImResourceCache } from './resourceCache';

export interface NativeImPresence {
  /** Null when the user doesn't show it. */
  readonly online: boolean | null;
  readonly observedAt: number;
  readonly onlineVisible?: boolean;
}

/** By user id and by social uid, each with its prefix; the latest observation is last. */
export type NativeImPresenceMap = ReadonlyMap<string, NativeImPresence>;

/**
 * What an answer of the service tells of a user: `userId` or `otherUserId`, `socialUid` or `otherSocialUid`,
 * `online` and `onlineVisible`.
 */
type PresenceReport = ImRecord;

interface PresenceUser {
  readonly userId?: string;
  readonly socialUid?: string;
}

/** So long an observation counts. */
export const PRESENCE_RETAIN_MS = 60_000;
export const EMPTY_PRESENCE: NativeImPresenceMap = new Map();

const FRESH_MS = 15_000;
const MAX_SESSIONS = 10;
const MAX_KEYS = 1000;

const sessions = new NativeImResourceCache<NativeImPresenceMap>(FRESH_MS, MAX_SESSIONS);
subscribePrivateCacheChanges(() => sessions.invalidateWhere(() => true));

export const subscribeNativeImPresence = sessions.subscribe;

/** Names what belongs to one messaging session. */
export function nativeImPresenceScope(generation: number | string, userId = ''): string {
  return `${generation}:${userId}`;
}

export function peekNativeImPresence(scope: string): NativeImPresenceMap {
  return sessions.peek(scope) ?? EMPTY_PRESENCE;
}

/** To be taken before the request whose answer tells who is online; a late answer then changes nothing. */
export function captureNativeImPresenceWriter(
  scope: string,
): (reports: readonly PresenceReport[], observedAt?: number) => void {
  const isOfUser = captureImUser();
  const revision = getPrivateCacheRevision();
  return (reports, observedAt) => {
    if (!isOfUser() || revision !== getPrivateCacheRevision()) return;
    if (observedAt !== undefined && isOver(observedAt)) return;
    const held = peekNativeImPresence(scope);
    const next = new Map(withoutOld(held));
    let isChanged = next.size !== held.size;
    for (const report of reports) isChanged = observe(next, report, observedAt) || isChanged;
    for (const oldest of next.keys()) {
      if (next.size <= MAX_KEYS) break;
      next.delete(oldest);
    }
    if (isChanged) sessions.write(scope, next);
  };
}

function observe(
  presence: Map<string, NativeImPresence>,
  report: PresenceReport,
  observedAt: number | undefined,
): boolean {
  const keys = presenceKeys(
    report.userId ?? report.otherUserId,
    report.socialUid ?? report.otherSocialUid,
  );
  const isKnown = keys.some((key) => {
    const held = presence.get(key);
    return observedAt !== undefined && held !== undefined && held.observedAt >= observedAt;
  });
  if (isKnown) return false;
  const { online, onlineVisible } = report;
  const entry: NativeImPresence = {
    online: onlineVisible !== false && typeof online === 'boolean' ? online : null,
    observedAt: observedAt ?? clock.now(),
    onlineVisible: typeof onlineVisible === 'boolean' ? onlineVisible : undefined,
  };
  for (const key of keys) {
    presence.delete(key);
    presence.set(key, entry);
  }
  return keys.length > 0;
}

/** Null while nobody knows, or may know. */
export function readNativeImPresence(
  presence: NativeImPresenceMap,
  { userId, socialUid }: PresenceUser,
): boolean | null {
  const [entry] = presenceKeys(userId, socialUid).flatMap((key) => presence.get(key) ?? []);
  return entry && !isOver(entry.observedAt) ? entry.online : null;
}

/** Drops what is over as soon as it is; gives a function that ends the waiting. */
export function ageNativeImPresence(scope: string, presence: NativeImPresenceMap): () => void {
  if (presence.size === 0) return () => undefined;
  const times = Array.from(presence.values(), ({ observedAt }) => observedAt);
  const waitMs = Math.min(...times) + PRESENCE_RETAIN_MS - clock.now();
  const timer = setTimeout(() => {
    const held = peekNativeImPresence(scope);
    const next = withoutOld(held);
    if (next.size !== held.size) sessions.write(scope, next);
  }, waitMs);
  return () => clearTimeout(timer);
}

function withoutOld(presence: NativeImPresenceMap): NativeImPresenceMap {
  return new Map([...presence].filter(([, { observedAt }]) => !isOver(observedAt)));
}

function isOver(observedAt: number): boolean {
  return clock.now() - observedAt >= PRESENCE_RETAIN_MS;
}

function presenceKeys(userId: unknown, socialUid: unknown): readonly string[] {
  return [
    ...(isFilledText(userId) ? [`user:${userId}`] : []),
    ...(isFilledText(socialUid) ? [`social:${socialUid}`] : []),
  ];
}
