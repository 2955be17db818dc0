/*
 * Derives the live items of the home from the session's live rooms and groups. The raw records are
 * parsed once, and from them come both the list of items and a lookup that gives a conversation
 * its room, so the two can't disagree about who is live.
 */
import { type ImLiveRoom, parseImLiveRoom } from '@/im/model/liveRoom';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import {
  buildNativeImHomeLiveItems,
  indexNativeImHomeLiveItems,
  indexNativeImPersonalLiveRooms,
  type NativeImHomeLiveItem,
} from '../../messaging-kit/liveItems';

interface HomeLive {
  readonly items: readonly NativeImHomeLiveItem[];
  readonly roomOf: (conversation: NativeImConversation) => ImLiveRoom | undefined;
}

/** Who is on air, for the home's rail and for its rows. */
export function useHomeLive(): HomeLive {
  const { liveRooms, groups, payload } = useNativeImFields('liveRooms', 'groups', 'payload');
  // A record that can't be parsed adds an empty array, so it vanishes from the result.
  const rooms = liveRooms.flatMap((record) => parseImLiveRoom(record) ?? []);
  const items = buildNativeImHomeLiveItems(rooms, groups, payload?.userId);
  const { byGroupId } = indexNativeImHomeLiveItems(items);
  const byUserId = indexNativeImPersonalLiveRooms(rooms);
  useNativeImProfilesOf(
    items.flatMap(({ kind, sourceId }) => (kind === 'personal' ? [sourceId] : [])),
  );
  return {
    items,
    // Group and user ids are looked up in separate maps, so the kind has to choose first.
    roomOf: ({ kind, targetId }) => (kind === 'group' ? byGroupId : byUserId).get(targetId),
  };
}
