/*
 * Writes and reads the invitation to a live room. `parseLiveRoomCard` checks both what is about to
 * be sent and what has arrived: bad input throws when encoding, but gives undefined when reading.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf, readName } from '../fieldChecks';
import { readCardExtra } from './cardFields';

const KIND = 'zant.live';
const ROOM_ID = /^[\w-]{1,128}$/;
const MODES = ['audio', 'video'] as const;
const VISIBILITIES = ['public', 'group', 'friends'] as const;

/** An invitation to a live room. */
export interface LiveRoomCard {
  readonly roomId: string;
  readonly name: string;
  readonly mode: (typeof MODES)[number];
  readonly visibility: (typeof VISIBILITIES)[number];
}

export function parseLiveRoomCard(value: unknown): LiveRoomCard | undefined {
  if (!isRecord(value)) return undefined;
  const { roomId, mode, visibility } = value;
  const name = readName(value.name, 1, 80);
  if (typeof roomId !== 'string' || !ROOM_ID.test(roomId) || name === undefined) return undefined;
  if (!isOneOf(mode, MODES) || !isOneOf(visibility, VISIBILITIES)) return undefined;
  // Rebuilt from the four checked fields, so whatever else the value held is dropped.
  return { roomId, name, mode, visibility };
}

export function encodeLiveRoomCard(candidate: LiveRoomCard): string {
  const card = parseLiveRoomCard(candidate);
  if (!card) throw new Error('Invalid live room card');
  return JSON.stringify({ kind: KIND, version: 1, ...card });
}

export function readLiveRoomCard(extra: unknown): LiveRoomCard | undefined {
  // An extra of another kind or version arrives here as undefined, which is no record and so no
  // card.
  return parseLiveRoomCard(readCardExtra(extra, KIND));
}
