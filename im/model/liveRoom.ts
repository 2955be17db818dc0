import { isRecord } from '@/api/isRecord';

/** What lists of rooms show of one. */
export interface ImLiveRoom {
  readonly id: string;
  readonly name: string;
  /** "group", "personal" or "official". */
  readonly type: string;
  /** Only "live" is on air. */
  readonly broadcastStatus: string;
  readonly creatorUserId: string;
  readonly followedByViewer: boolean;
  /** The groups whose room it is, each once. */
  readonly sourceGroupIds: readonly string[];
  /** When it went on air, or else was made, in milliseconds; 0 when nobody tells. */
  readonly startTime: number;
}

/** Undefined for a record that names no room. */
export function parseImLiveRoom(record: unknown): ImLiveRoom | undefined {
  if (!isRecord(record)) return undefined;
  const text = (field: string) => textOf(record[field]);
  const id = text('id');
  if (!id) return undefined;
  const others = Array.isArray(record.sourceGroupIds) ? record.sourceGroupIds.map(textOf) : [];
  const groupIds = [text('sourceGroupId'), ...others].filter((groupId) => groupId !== '');
  return {
    id,
    name: text('name'),
    type: text('type'),
    broadcastStatus: text('broadcastStatus'),
    creatorUserId: text('creatorUserId'),
    followedByViewer: record.followedByViewer === true,
    sourceGroupIds: [...new Set(groupIds)],
    startTime: Date.parse(text('startedAt') || text('createdAt')) || 0,
  };
}

export function isOnAir(room: Pick<ImLiveRoom, 'broadcastStatus'> | undefined): boolean {
  return room?.broadcastStatus === 'live';
}

const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
