import { isRecord } from '@/api/isRecord';
import { type ImLiveRoom, parseImLiveRoom } from '../liveRoom';

/** What the live directory shows of a room. */
export interface ImLiveDirectoryRoom extends ImLiveRoom {
  /** "public", "group" or "friends". */
  readonly visibility: string;
  /** "audio" or "video". */
  readonly broadcastMode: string;
  /** Empty where nobody tells. */
  readonly sourceGroupName: string;
  readonly categoryId: string;
  readonly coverUri: string;
  readonly canHost: boolean;
}

/** Undefined for a record that lacks what every card shows. */
export function parseImLiveDirectoryRoom(record: unknown): ImLiveDirectoryRoom | undefined {
  const room = parseImLiveRoom(record);
  if (!room?.name || !room.creatorUserId || !isRecord(record)) return undefined;
  const text = (field: string) => {
    const value = record[field];
    return typeof value === 'string' ? value.trim() : '';
  };
  return {
    ...room,
    visibility: text('visibility'),
    broadcastMode: text('broadcastMode'),
    sourceGroupName: text('sourceGroupName'),
    categoryId: text('categoryId'),
    coverUri: text('coverUri'),
    canHost: record.canHost === true,
  };
}
