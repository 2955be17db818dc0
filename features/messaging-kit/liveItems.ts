import { type ImLiveRoom, isOnAir } from '@/im/model/liveRoom';

export interface NativeImHomeLiveItem {
  readonly room: ImLiveRoom;
  readonly kind: 'group' | 'personal';
  /** The joined group that leads to the room, or its host. */
  readonly sourceId: string;
}

interface LiveIndex {
  readonly byGroupId: ReadonlyMap<string, ImLiveRoom>;
  readonly byUserId: ReadonlyMap<string, ImLiveRoom>;
}

/** Who of the user's groups and of those they follow is on air, the latest first. */
export function buildNativeImHomeLiveItems(
  rooms: readonly ImLiveRoom[],
  groups: readonly { readonly id: string }[],
  ownUserId: string | undefined,
): readonly NativeImHomeLiveItem[] {
  const joined = new Set(groups.map(({ id }) => id));
  const items = rooms.filter(isOnAir).flatMap((room): NativeImHomeLiveItem[] => {
    const { type, creatorUserId, followedByViewer, sourceGroupIds } = room;
    if (type === 'group') {
      const sourceId = sourceGroupIds.find((groupId) => joined.has(groupId));
      return sourceId ? [{ room, kind: 'group', sourceId }] : [];
    }
    const isShown = type === 'personal' && followedByViewer && creatorUserId !== ownUserId;
    return isShown ? [{ room, kind: 'personal', sourceId: creatorUserId }] : [];
  });
  return items.sort((one, other) => other.room.startTime - one.room.startTime);
}

/** The newest room of each group and of each host. */
export function indexNativeImHomeLiveItems(items: readonly NativeImHomeLiveItem[]): LiveIndex {
  const byGroupId = new Map<string, ImLiveRoom>();
  const byUserId = new Map<string, ImLiveRoom>();
  for (const { room, kind, sourceId } of items) {
    if (kind === 'personal') addFirst(byUserId, sourceId, room);
    else for (const groupId of room.sourceGroupIds) addFirst(byGroupId, groupId, room);
  }
  return { byGroupId, byUserId };
}

/** Everybody who is on air in a room of their own, followed or not. */
export function indexNativeImPersonalLiveRooms(
  rooms: readonly ImLiveRoom[],
): ReadonlyMap<string, ImLiveRoom> {
  const byUserId = new Map<string, ImLiveRoom>();
  for (const room of rooms) {
    if (room.type === 'personal' && isOnAir(room)) addFirst(byUserId, room.creatorUserId, room);
  }
  return byUserId;
}

function addFirst(index: Map<string, ImLiveRoom>, key: string, room: ImLiveRoom): void {
  if (!index.has(key)) index.set(key, room);
}
