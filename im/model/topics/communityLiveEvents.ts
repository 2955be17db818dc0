import { isRecord } from '@/api/isRecord';
import { isNonEmpty, isOneOf } from '../fieldChecks';

const BROADCAST_STATUSES = ['waiting', 'live', 'ended'] as const;

/** A live room that a channel announces. */
export interface CommunityLiveEvent {
  readonly eventId: string;
  /** The user said so. */
  readonly interested: boolean;
  readonly canCancel: boolean;
  readonly room: {
    readonly id: string;
    readonly name: string;
    /** An ISO time, of an event that has one. */
    readonly scheduledAt?: string;
    readonly broadcastStatus: (typeof BROADCAST_STATUSES)[number];
    readonly canHost: boolean;
  };
}

/** Undefined for what can't be told from others, or has no room. */
export function readCommunityLiveEvent(value: unknown): CommunityLiveEvent | undefined {
  if (!isRecord(value) || !isRecord(value.room)) return undefined;
  const { eventId, room } = value;
  const { id, name, scheduledAt, broadcastStatus } = room;
  if (!isNonEmpty(eventId) || !isNonEmpty(id)) return undefined;
  return {
    eventId,
    interested: value.interested === true,
    canCancel: value.canCancel === true,
    room: {
      id,
      name: isNonEmpty(name) ? name : '',
      scheduledAt: isNonEmpty(scheduledAt) ? scheduledAt : undefined,
      broadcastStatus: isOneOf(broadcastStatus, BROADCAST_STATUSES) ? broadcastStatus : 'waiting',
      canHost: room.canHost === true,
    },
  };
}
