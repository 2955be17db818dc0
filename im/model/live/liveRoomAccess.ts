import { isRecord } from '@/api/isRecord';
import { type ImLiveDirectoryRoom, parseImLiveDirectoryRoom } from './liveDirectoryRoom';

/** More seats than any room has; each seat draws a cell. */
const MOST_SEATS = 100;

/** A room as whoever is in it may see and run it. */
export interface ImLiveRoomAccess extends ImLiveDirectoryRoom {
  readonly canManage: boolean;
  /** Only false forbids it. */
  readonly canClose: boolean | undefined;
  readonly audienceLimit: number | undefined;
  readonly seatLimit: number | undefined;
  readonly presenterLimit: number | undefined;
  /** ISO-8601, as the three dates of a room are. */
  readonly createdAt: string;
  readonly startedAt: string | undefined;
  readonly endedAt: string | undefined;
  /** The group whose room it is. */
  readonly sourceGroupId: string | undefined;
}

/** Undefined for a record that names no room. Gives `previous` back while nothing has changed. */
export function parseImLiveRoomAccess(
  record: unknown,
  previous?: ImLiveRoomAccess,
): ImLiveRoomAccess | undefined {
  const room = parseImLiveDirectoryRoom(record);
  if (!room || !isRecord(record)) return undefined;
  const count = (field: string, most = Number.MAX_SAFE_INTEGER) => {
    const value = Number(record[field] ?? Number.NaN);
    return Number.isSafeInteger(value) && value >= 0 ? Math.min(value, most) : undefined;
  };
  const date = (field: string) => {
    const value = record[field];
    return typeof value === 'string' && Number.isFinite(Date.parse(value)) ? value : undefined;
  };
  const access: ImLiveRoomAccess = {
    ...room,
    canManage: record.canManage === true,
    canClose: typeof record.canClose === 'boolean' ? record.canClose : undefined,
    audienceLimit: count('audienceLimit'),
    seatLimit: count('seatLimit', MOST_SEATS),
    presenterLimit: count('presenterLimit', MOST_SEATS),
    createdAt: date('createdAt') ?? '',
    startedAt: date('startedAt'),
    endedAt: date('endedAt'),
    sourceGroupId: room.sourceGroupIds[0],
  };
  return previous && JSON.stringify(previous) === JSON.stringify(access) ? previous : access;
}
