/*
 * Runs `describeHostVideo` through a table in which each row lays its changes over one base, a
 * viewer on air who receives the host's picture. Only the fields a row names are compared.
 */
import { type ImLiveRoomAccess, parseImLiveRoomAccess } from '@/im/model/live/liveRoomAccess';
import { describeHostVideo } from './describeHostVideo';

const room = (canHost: boolean) =>
  parseImLiveRoomAccess({ id: 'r', name: 'Room', creatorUserId: 'u', canHost }) as ImLiveRoomAccess;
/**
 * Peer 'u' is also the room's creator, so the host counts as present until a row empties `peers`.
 */
const seen = {
  room: room(false),
  status: 'live',
  streamPaused: false,
  previewFlow: false,
  cameraEnabled: false,
  starting: null,
  mediaState: { mode: 'video', published: true, subscribed: true },
  peers: [{ userId: 'u', audio: true, video: true, videoSubscribed: true }],
} as const;
/**
 * The rows are spread shallowly, so the media state must be merged here or `subscribed` and the
 * rest would be lost.
 */
const media = (changes: object) => ({ mediaState: { ...seen.mediaState, ...changes } });

test.each([
  ['a viewer sees the host', {}, { isShown: true, needsState: false }],
  ['until the picture comes', media({ subscribed: false }), { isShown: true, isLoading: true }],
  [
    'with a way to try again',
    media({ failure: 'subscription' }),
    { canRetry: true, needsState: true },
  ],
  [
    'or a host who isn’t there',
    { ...media({ remoteCameraEnabled: false, subscribed: false }), peers: [] },
    { isLoading: true, title: 'social.liveVideoLoadingTitle' },
  ],
  ['but not a camera that is off', media({ remoteCameraEnabled: false }), { isShown: false }],
  [
    'nor a room that pauses',
    { streamPaused: true },
    { isShown: false, title: 'social.livePaused' },
  ],
  [
    'the host sees themselves',
    { room: room(true), cameraEnabled: true },
    { isShown: true, needsState: false },
  ],
  [
    'before anybody else does',
    { room: room(true), status: 'waiting', previewFlow: true, cameraEnabled: true },
    { isShown: true },
  ],
] as const)('%s', (_, change, expected) => {
  // For the absent host, `remoteCameraEnabled` is false but no peer matches, so the camera check
  // is passed over and `subscribed: false` gives loading.
  expect(describeHostVideo({ ...seen, ...change })).toMatchObject(expected);
});
