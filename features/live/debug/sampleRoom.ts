/*
 * Supplies the fixed data of the sample room: the viewpoints and statuses to choose from, the room
 * itself, a small directory, one comment and one microphone request. The rooms start from a single
 * raw record and pass through the same parser, with the differences laid over it. Everything is
 * built while the module loads, so the times stay put afterwards and a record that the parser
 * refuses fails at import.
 */
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import type { ImLiveMicRequest } from '@/im/model/live/liveSpeakers';
import type { ImLiveBroadcastMode } from '@/im/requests/live/rooms';
import { LIVE_INDEPENDENT_SEAT_LIMIT, LIVE_PRESENTER_LIMIT } from '@/im/rtc/media/liveLimits';
import type { LiveComment } from '@/im/transport/liveChatrooms';
import { clock } from '@/platform/clock/clock';
import type { LiveRoomStatus } from '../stage/liveSeat';
import { CREATOR_ID, SAMPLE_PEOPLE } from './samplePeople';

export interface Viewpoint {
  /**
   * Tells which choice is selected in the settings panel, so it must be unique.
   */
  readonly id: string;
  readonly mode: ImLiveBroadcastMode;
  readonly canHost: boolean;
  readonly label: string;
}

/**
 * The first entry is the one the sample room starts with.
 */
export const VIEWPOINTS = [
  { id: 'video-viewer', mode: 'video', canHost: false, label: '视频 · 观众' },
  { id: 'video-host', mode: 'video', canHost: true, label: '视频 · 主持人' },
  { id: 'audio-viewer', mode: 'audio', canHost: false, label: '语音 · 观众' },
  { id: 'audio-host', mode: 'audio', canHost: true, label: '语音 · 主持人' },
] as const satisfies readonly Viewpoint[];

interface SampleStatus {
  readonly label: string;
  readonly status: LiveRoomStatus;
  readonly streamPaused: boolean;
  readonly broadcastStatus: string;
}

/**
 * The keys become SampleStatusId, so a new entry also appears as a choice in the panel. A pause
 * keeps the status live and is told apart by streamPaused, while joining differs from live in its
 * status alone.
 */
export const STATUSES = {
  live: { label: '直播中', status: 'live', streamPaused: false, broadcastStatus: 'live' },
  paused: { label: '暂停', status: 'live', streamPaused: true, broadcastStatus: 'paused' },
  waiting: { label: '未开播', status: 'waiting', streamPaused: false, broadcastStatus: 'waiting' },
  joining: { label: '接入中', status: 'joining', streamPaused: false, broadcastStatus: 'live' },
  ended: { label: '已结束', status: 'ended', streamPaused: false, broadcastStatus: 'ended' },
} as const satisfies Record<string, SampleStatus>;
export type SampleStatusId = keyof typeof STATUSES;

const LOADED_AT = clock.now();
/**
 * Twenty minutes before loading. The sample room started then and was created a day earlier.
 */
const SAMPLE_TIME = LOADED_AT - 1_200_000;
const DAY_MS = 86_400_000;
const iso = (time: number) => new Date(time).toISOString();

const RECORD = {
  id: 'layout-room',
  name: '个人直播 · 布局调试',
  creatorUserId: CREATOR_ID,
  type: 'personal',
  visibility: 'public',
  broadcastMode: 'video',
  broadcastStatus: 'live',
  followedByViewer: true,
  canHost: false,
  audienceLimit: 500,
  seatLimit: LIVE_INDEPENDENT_SEAT_LIMIT,
  presenterLimit: LIVE_PRESENTER_LIMIT,
  createdAt: iso(SAMPLE_TIME - DAY_MS),
  startedAt: iso(SAMPLE_TIME),
};

/**
 * The changes are spread last, so they win over the record, and an explicit undefined clears a
 * field, as startedAt does for the room that has not begun. The throw spares the constants below a
 * null check.
 */
function sampleRoom(changes: object = {}): ImLiveRoomAccess {
  const room = parseImLiveRoomAccess({ ...RECORD, ...changes });
  if (!room) throw new Error('A sample room lacks a field');
  return room;
}

export const SAMPLE_ROOM = sampleRoom();

/**
 * Differs in status, mode, following and hosting, so that the sorting has something to work on.
 * The audio room started a minute after the video one, 19 minutes before loading.
 */
export const SAMPLE_DIRECTORY: readonly ImLiveRoomAccess[] = [
  sampleRoom({
    id: 'layout-waiting',
    name: '刚创建 · 未开播',
    canHost: true,
    broadcastStatus: 'waiting',
    startedAt: undefined,
    createdAt: iso(LOADED_AT),
  }),
  sampleRoom({ id: 'layout-paused', name: '关注的房间 · 已暂停', broadcastStatus: 'paused' }),
  SAMPLE_ROOM,
  sampleRoom({
    id: 'layout-live-audio',
    name: '公开语音直播 · 正在直播',
    followedByViewer: false,
    broadcastMode: 'audio',
    startedAt: iso(SAMPLE_TIME + 60_000),
  }),
];

/**
 * Counts guests from zero, after the places kept for presenters.
 */
const guestId = (guest: number) =>
  SAMPLE_PEOPLE[LIVE_PRESENTER_LIMIT + guest]?.profile.userId ?? '';

export const SAMPLE_COMMENT: LiveComment = {
  id: 'sample-comment',
  senderUserId: guestId(0),
  text: '这是本地评论。点右上角「…」可以切换语音、视频和主持人视角。',
  robot: false,
  sentAt: SAMPLE_TIME,
};

/**
 * Comes from the third guest, who has no seat while the room holds two. Approving it raises the
 * guests to three, which seats this very person.
 */
export const SAMPLE_REQUEST: ImLiveMicRequest = {
  id: '1',
  roomId: RECORD.id,
  userId: guestId(2),
  status: 'pending',
  createdAt: iso(SAMPLE_TIME),
  microphoneMuted: undefined,
};
