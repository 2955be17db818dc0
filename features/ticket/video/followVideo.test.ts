/*
 * Tests `followVideo` against a test player and a service that logs each request. Every test
 * begins with a video that is already playing, then changes the player, the app status or the
 * media lease and compares the phase and the log. Time moves only through `pass`, as the timers
 * are fake.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { TestVideo } from '@/platform/video/video.node';
import { followVideo } from './followVideo';
import { createVideoService, VIDEO } from './testing/videoService';

let service: ReturnType<typeof createVideoService>;
let player: TestVideo;
let followed: ReturnType<typeof followVideo>;
let isFullscreen: boolean;
let media: string;

// Fake timers have to be in place before `followVideo` sets its interval, or `pass` would not
// drive the reports.
beforeEach(async () => {
  jest.useFakeTimers();
  setAppStatus('active');
  service = createVideoService();
  player = new TestVideo();
  isFullscreen = false;
  followed = followVideo({
    video: VIDEO,
    player,
    scope: { baseUrl: getAppApiBaseUrl(), address: '', accessToken: 'a', requireCurrent() {} },
    isFullscreen: () => isFullscreen,
    onState: () => {},
    onMedia: (state) => {
      media = state;
    },
    onError: () => {},
  });
  // 60 seconds match the 60000 ms of `VIDEO`, so the media counts as ready before the start.
  // Taking the log afterwards drops what the start itself sent, which is why the tests expect
  // numbers from 2 on.
  player.finishLoading(60);
  await followed.playback.start();
  service.takeLog();
});

afterEach(() => followed.stop());

/**
 * The async variant also lets promises settle, so `pass(0)` is enough to finish a request already
 * under way.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const phase = () => followed.playback.state.phase;

// The first ten seconds hold two beats, reports 2 and 3; the end is report 4, and the next ten
// seconds add none. A completed watch cannot be played again from the player either.
test('a running watch is reported every five seconds, a paused one never', async () => {
  await pass(10_000);
  player.playToEnd();
  await pass(10_000);
  expect(service.takeLog()).toEqual(['2: playing at 0', '3: playing at 0', '4: end at 60000']);
  player.play();
  expect(player.playing).toBe(false);
});

test('another speed ends the watch', async () => {
  player.changeRate(2);
  await pass(0);
  expect([player.playbackRate, phase()]).toEqual([1, 'paused']);
  expect(service.takeLog()).toEqual(['2: paused at 0']);
});

// In full screen both the background and a pause from outside leave the video playing, and the
// beat at five seconds still reports. Without full screen the same background pauses it and sends
// one last report.
test('out of sight the video stops, unless it fills the screen', async () => {
  isFullscreen = true;
  setAppStatus('background');
  player.pause();
  await pass(5000);
  expect([player.playing, phase()]).toEqual([true, 'playing']);
  setAppStatus('active');
  isFullscreen = false;
  setAppStatus('background');
  await pass(5000);
  expect([player.playing, phase()]).toEqual([false, 'paused']);
  expect(service.takeLog()).toEqual(['2: playing at 0', '3: paused at 0']);
});

test.each([
  ['a playing video, also in full screen', () => {}],
  [
    'one that is about to play',
    async () => {
      // The start is not awaited, so the call arrives while it is still under way.
      followed.playback.pause();
      await pass(0);
      void followed.playback.start();
    },
  ],
])('a call ends %s', async (_name, prepare) => {
  isFullscreen = true;
  await prepare();
  // As long as the lease is held, a new start does not play; after its release the next one does.
  const lease = tryAcquireNativeImMediaLease('call');
  await pass(5000);
  expect([player.playing, phase()]).toEqual([false, 'paused']);
  await followed.playback.start();
  expect(player.playing).toBe(false);
  lease?.release();
  await followed.playback.start();
  expect(player.playing).toBe(true);
});

// 60.06 seconds are 60060 ms, 60 away from the announced length and so beyond the tolerance of 50.
test('what is no longer the announced film is not played', async () => {
  player.finishLoading(60.06);
  expect([media, phase()]).toEqual(['error', 'paused']);
});
