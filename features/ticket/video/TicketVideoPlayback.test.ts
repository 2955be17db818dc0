/*
 * Runs `TicketVideoPlayback` against a test service and a test player, both new for each test, and
 * checks the log of requests, the playback state and the player. The tests move the player's
 * position by hand and call `tick`, `pause` and `end` themselves. Answers can be held back or
 * replaced, which lets a test step in while a request is on its way.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { getAppApiBaseUrl } from '@/config/environment';
import { TestVideo } from '@/platform/video/video.node';
import { TicketVideoPlayback } from './TicketVideoPlayback';
import { createVideoService, progressAnswer, VIDEO } from './testing/videoService';

let service: ReturnType<typeof createVideoService>;
let player: TestVideo;
let playback: TicketVideoPlayback;
let isCurrent: boolean;

beforeEach(() => {
  service = createVideoService();
  player = new TestVideo();
  // Slightly longer than the video's 60 seconds: 60.04 rounds to 60040 ms, which a sample caps at
  // 60000.
  player.duration = 60.04;
  isCurrent = true;
  playback = new TicketVideoPlayback({
    video: VIDEO,
    player,
    scope: {
      baseUrl: getAppApiBaseUrl(),
      address: '',
      accessToken: 'a',
      // Throws once a test clears `isCurrent`, as if the funds account had changed.
      requireCurrent: () => {
        if (!isCurrent) throw new Error('TICKET_FUNDS_SCOPE_CHANGED');
      },
    },
    onChange: () => {},
  });
});

afterEach(() => playback.dispose());

/**
 * Neither a refusal by the service nor an "Invalid Ticket" error, so playback keeps the report and
 * repeats it later.
 */
const offline = () => {
  throw new TypeError('Network request failed');
};
/**
 * Waits for a timer, by which time promise callbacks that are ready have run. Needed after
 * `pause`, which returns before its report is sent.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));
const watchUntil = (seconds: number) => {
  player.currentTime = seconds;
};
/** An answer that comes when the test wants it. */
function holdAnswer(): () => Promise<unknown> {
  let release = () => {};
  const held = new Promise<void>((resolve) => {
    release = resolve;
  });
  service.answerLater(held);
  return () => {
    release();
    return settle();
  };
}

test('a watch is reported from its start over each beat and break to its end', async () => {
  await playback.start();
  watchUntil(5);
  await playback.tick();
  watchUntil(7);
  playback.pause();
  await settle();
  expect(player.playing).toBe(false);
  await playback.start();
  watchUntil(60.04);
  await playback.tick();
  await playback.end();
  // Numbers start again at 1 with each watch, and the second watch resumes at the 7000 confirmed
  // by the pause.
  expect(service.takeLog()).toEqual([
    ...['start', '1: playing at 0', '2: playing at 5000', '3: paused at 7000'],
    ...['start', '1: playing at 7000', '2: playing at 60000', '3: end at 60000'],
  ]);
  expect(playback.state).toMatchObject({ phase: 'completed', confirmedMs: 60_000 });
});

test('the end that comes during a report follows it', async () => {
  await playback.start();
  const answer = holdAnswer();
  watchUntil(59);
  void playback.tick();
  // The report is still held, so the end is queued behind it. The `tick` that follows does
  // nothing, because the phase is already "saving".
  void playback.end();
  await playback.tick();
  await answer();
  // The player stands at 59 seconds, but the end is reported at the video's full length.
  expect(service.takeLog().slice(2)).toEqual(['2: playing at 59000', '3: end at 60000']);
  expect(playback.state.phase).toBe('completed');
});

test('a pause during the start opens nothing that plays, and is reported once there is a watch', async () => {
  const open = holdAnswer();
  void playback.start();
  await settle();
  // No watch is open yet, so this pause has no progress to report and only withdraws the wish to
  // play.
  playback.pause();
  await open();
  expect(service.takeLog()).toEqual(['start']);
  const report = holdAnswer();
  service.answerLater(Promise.resolve());
  void playback.start();
  await report();
  playback.pause();
  await settle();
  // This time a watch is open: the pause queues a sample, which goes out as number 2.
  expect(service.takeLog()).toEqual(['start', '1: playing at 0', '2: paused at 0']);
  expect([playback.state.phase, player.playing]).toEqual(['paused', false]);
});

test('a report without answer is repeated as it was before a new watch begins', async () => {
  await playback.start();
  watchUntil(5);
  // The first failure meets the tick, the second the repeat by the next start; only the start
  // after that gets through.
  service.answerWith(offline, offline);
  await playback.tick();
  expect(playback.state).toMatchObject({ phase: 'error', confirmedMs: 0 });
  await playback.start();
  await playback.start();
  const repeated = '2: playing at 5000';
  // The failed report is kept whole, so number and position stay the same however often it is
  // sent. Once it is accepted, the new watch begins at 5000.
  expect(service.takeLog().slice(2)).toEqual([
    ...[repeated, repeated, repeated],
    ...['start', '1: playing at 5000'],
  ]);
  expect(playback.state.phase).toBe('playing');
});

test.each([
  ['refused', () => refusal(40005)],
  ['answered with nonsense', () => success({})],
])('a repeated report that is %s gives way to a new watch', async (_how, answer) => {
  await playback.start();
  service.answerWith(offline, answer);
  await playback.tick();
  service.takeLog();
  await playback.start();
  // The repeat is tried once, then dropped, and the new watch starts from 0, as nothing was
  // confirmed.
  expect(service.takeLog()).toEqual(['2: playing at 0', 'start', '1: playing at 0']);
  expect(playback.state.phase).toBe('playing');
});

test('a position that is not believed sends the player back', async () => {
  await playback.start();
  watchUntil(50);
  // The player claims 50 seconds, the service grants 9000 ms, so playback jumps to 9000 / 1000 = 9
  // and pauses.
  const doubt = { coveredMs: 9000, resumePositionMs: 9000, nextSequence: 3, resyncRequired: true };
  service.answerWith(() => success(progressAnswer(doubt)));
  await playback.tick();
  expect(playback.state).toMatchObject({ phase: 'paused', resyncRequired: true });
  expect([player.currentTime, player.playing]).toEqual([9, false]);
});

test('all watched but never confirmed: the last second is played again', async () => {
  const covered = { coveredMs: 60_000, resumePositionMs: 60_000, watchToken: 'b'.repeat(64) };
  service.answerWith(() => success(progressAnswer(covered)));
  await playback.start();
  expect(service.takeLog()).toEqual(['start', '1: playing at 60000']);
  // The resume position equals the length, so the player goes back to 60 - 1 = 59 and can reach
  // the end once more.
  expect([player.currentTime, player.playing]).toEqual([59, true]);
});

test('what was watched on another phone needs no second time', async () => {
  service.answerWith(() => success(progressAnswer({ dailyCompleted: true })));
  await playback.start();
  expect([playback.state.phase, player.playing]).toEqual(['completed', false]);
  await playback.start();
  // The second start returns at once, as the phase is "completed".
  expect(service.takeLog()).toEqual(['start']);
});

test('a film of another length is never reported', async () => {
  // Only 20 ms more than in the other tests, yet too much. The length is checked before any
  // request, hence the empty log.
  player.duration = 60.06;
  await playback.start();
  expect(playback.state.error?.message).toMatch('duration does not match');
  expect(service.takeLog()).toEqual([]);
});

test('whoever has left hears nothing more', async () => {
  const answer = holdAnswer();
  void playback.start();
  await settle();
  playback.dispose();
  isCurrent = false;
  await answer();
  expect(service.takeLog()).toEqual(['start']);
  // After `dispose` state changes are ignored, so the phase stays as it was when the user left.
  expect([playback.state.phase, player.playing]).toEqual(['preparing', false]);
});
