/*
 * Polls the list of live rooms and derives from it who is on air. Each answer passes through one
 * state held by account, from which both hooks here read. When polling is switched off or the user
 * lacks the permission, the hooks give the empty status, whatever is held.
 */
import type { ImRecord } from '@/im/requests/answers';
import { IM_LIVE_ROOM_LIST_FRESH_MS, listImLiveRooms } from '@/im/requests/liveRooms';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeLivePolling } from '@/im/session/useNativeLivePolling';
import { useScopedState } from '@/im/session/useScopedState';

interface LiveRooms {
  readonly rooms: readonly ImRecord[];
  /** Who is on air. */
  readonly users: ReadonlySet<string>;
  readonly loaded: boolean;
  readonly error: Error | null;
}

export interface NativeImLiveStatus extends LiveRooms {
  /** Asks the service, though somebody else has just done so. */
  readonly refresh: () => Promise<void>;
}

/**
 * Shared constants keep the references equal from render to render while there is nothing to show.
 */
const NOBODY: ReadonlySet<string> = new Set();
const NOTHING: LiveRooms = { rooms: [], users: NOBODY, loaded: false, error: null };

/** The live rooms, kept current while the calling screen is in front; for users who may watch. */
export function useNativeImLiveStatus(enabled = true): NativeImLiveStatus {
  // A payload that hasn't arrived yet counts as no permission.
  const isAllowed = useNativeImSelector(({ payload }) => payload?.permissions.liveEnabled === true);
  const isOn = enabled && isAllowed;
  const account = useNativeImAccountKey();
  const [status, setStatus] = useScopedState(account, NOTHING);
  const isCurrent = useNativeImOperationScope('list-avatars');
  const refresh = useNativeLivePolling({
    roomId: 'list-avatars',
    scopeKey: account,
    enabled: isOn,
    intervalMs: IM_LIVE_ROOM_LIST_FRESH_MS,
    operation: 'native_im_list_live_users',
    load: async (isValid, forced) => {
      // Asked before the request and again after it, since the account or the screen may have
      // changed while it ran.
      const isWanted = () => isValid() && isCurrent();
      if (!isWanted()) return;
      try {
        // A forced refresh refuses a recent answer; a timed one may reuse it.
        const rooms = await listImLiveRooms({ reuseRecent: !forced });
        if (isWanted()) setStatus({ rooms, users: hostsOf(rooms), loaded: true, error: null });
      } catch (failure) {
        const error = failure instanceof Error ? failure : new Error(String(failure));
        // Nobody is marked on a guess; a room that was there is still worth a visit.
        if (isWanted()) setStatus((held) => ({ ...held, users: NOBODY, error }));
        // The error is thrown on after it is stored, so that the polling learns of the failure
        // too.
        throw error;
      }
    },
  });
  return { ...(isOn ? status : NOTHING), refresh };
}

export function useNativeImLiveUsers(enabled = true): ReadonlySet<string> {
  return useNativeImLiveStatus(enabled).users;
}

export function isOnAir({ broadcastStatus }: ImRecord): boolean {
  return broadcastStatus === 'live';
}

function hostsOf(rooms: readonly ImRecord[]): ReadonlySet<string> {
  const hosts = rooms.filter(isOnAir).map(({ creatorUserId }) => creatorUserId);
  // Records are loosely typed, so a missing, empty or non-text creator is dropped. Two live rooms
  // by the same user give one entry.
  return new Set(hosts.filter((userId) => typeof userId === 'string' && userId !== '') as string[]);
}
