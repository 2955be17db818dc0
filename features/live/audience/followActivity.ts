/*
 * Reduces successive presence readings of a room to at most one current notice. The caller keeps
 * the returned state and passes it in with the next reading; the same object comes back when
 * nothing changed.
 */
import type { LiveRoomActivityNotice } from '../stage/liveParticipant';

export interface ActivityInput {
  readonly roomId: string;
  /** The room's. */
  readonly status: string;
  readonly currentUserId: string;
  readonly presenceReady: boolean;
  readonly activeUserIds: readonly string[];
}

export interface RoomActivity {
  /** Null while nobody knows who is there. */
  readonly roomId: string | null;
  readonly userIds: readonly string[];
  readonly notice: LiveRoomActivityNotice | null;
  readonly lastId: number;
}

export const NO_ACTIVITY: RoomActivity = { roomId: null, userIds: [], notice: null, lastId: 0 };
const MOST_NAMED = 3;

/** A welcome when the user comes in, then a notice of whoever comes after. */
export function followActivity(held: RoomActivity, input: ActivityInput): RoomActivity {
  const { roomId, currentUserId } = input;
  if (!roomId || input.status === 'ended' || !input.presenceReady) {
    // lastId outlives the reset, so a welcome after an ended room gets a new id: after 1 comes 2.
    return held.roomId === null && !held.notice ? held : { ...NO_ACTIVITY, lastId: held.lastId };
  }
  const userIds = [...new Set(input.activeUserIds)].filter(Boolean);
  const id = held.lastId + 1;
  // The first reading of a room just sets who is there; nobody in it counts as a newcomer.
  if (held.roomId !== roomId) {
    const notice = { id, kind: 'welcome', userIds: [], total: 1 } as const;
    return { roomId, userIds, notice, lastId: id };
  }
  const isSame =
    userIds.length === held.userIds.length && userIds.every((one, at) => one === held.userIds[at]);
  if (isSame) return held;
  const newcomers = userIds.filter((one) => one !== currentUserId && !held.userIds.includes(one));
  // Somebody left or the order changed: the list is updated so that a return is noticed, and the
  // notice stays.
  if (newcomers.length === 0) return { ...held, userIds };
  const named = newcomers.slice(-MOST_NAMED);
  const notice = { id, kind: 'joined', userIds: named, total: newcomers.length } as const;
  return { roomId, userIds, notice, lastId: id };
}
