/*
 * Parses the live rooms into the model that the directory uses, has their hosts' profiles looked
 * after, and picks out the official room that the user can host. Records that don't parse are left
 * out of the list and reported.
 */
import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import {
  type ImLiveDirectoryRoom,
  parseImLiveDirectoryRoom,
} from '@/im/model/live/liveDirectoryRoom';
import type { ImRecord } from '@/im/requests/answers';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImProfilesOf } from '@/im/session/useNativeImProfilesOf';
import { useNativeImLiveStatus } from '../../chat-kit/useNativeImLiveStatus';

/** The rooms that the user may see, and their hosts' profiles in the store. */
export function useLiveRooms() {
  const { rooms: records, loaded, error, refresh } = useNativeImLiveStatus();
  const stored = useNativeImSelector(({ liveRooms }) => liveRooms);
  const rooms = parseRooms(records);
  // The parser drops what it can't read, so fewer rooms than records means a broken one.
  const hasBroken = rooms.length < records.length;
  // Depends on the flag alone: new lists that are still broken bring no further report until a
  // sound one has come between.
  useEffect(() => {
    if (!hasBroken) return;
    captureError(new Error('Invalid live room'), { operation: 'native_im_live_rooms' });
  }, [hasBroken]);
  useNativeImProfilesOf(rooms.map(({ creatorUserId }) => creatorUserId));
  /** Until the list has come, the store may know one. */
  const officialRoom = (loaded ? rooms : parseRooms(stored)).find(
    ({ type, canHost }) => type === 'official' && canHost,
  );
  return { rooms, officialRoom, loaded, error, refresh };
}

function parseRooms(records: readonly ImRecord[]): readonly ImLiveDirectoryRoom[] {
  return records.flatMap((record) => parseImLiveDirectoryRoom(record) ?? []);
}
