/*
 * Checks which answers the two parsers let through and how far a measured length may be off. Each
 * case puts a small change into a sample answer. An accepted answer must still carry the changed
 * values, and a refused one must throw the message that both parsers share.
 */
import { matchesTicketVideoDuration, parseTicketVideo } from './parseTicketVideo';
import { parseTicketVideoProgress } from './parseTicketVideoProgress';
import { progressAnswer, VIDEO, videoAnswer } from './testing/videoService';

const NOT_OUT = {
  mediaReady: false,
  watchingEnabled: false,
  durationMs: null,
  version: '',
  url: '',
};
/**
 * The sample film lasts 60 seconds, so both positions stand at its end. The same answer with a
 * resume position of 5 is refused below.
 */
const DONE = { completed: true, dailyCompleted: true, coveredMs: 60_000, resumePositionMs: 60_000 };
const TOKEN = { watchToken: 'a'.repeat(64) };

// The market day turns at 16:00 UTC: that moment on 5 May already belongs to 6 May, the sample's
// day.
test.each<[string, object]>([
  ['a video that is not out yet', NOT_OUT],
  ['the first second of a day', { serverTime: '2026-05-05T16:00:00Z' }],
  ['a version of 64 letters', { version: 'a'.repeat(64) }],
])('%s passes', (_name, change) => {
  expect(parseTicketVideo(videoAnswer(change), 'en')).toMatchObject(change);
});

test.each<[string, object]>([
  ['a watch without a video', { ...NOT_OUT, watchingEnabled: true }],
  ['another language', { locale: 'zh-Hans' }],
  ['no word on the length', { durationMs: undefined }],
  ['an unprotected address', { url: 'http://video.example/a' }],
  ['an address with a user', { url: 'https://me@video.example/a' }],
  ['a placeholder address', { url: 'https://video.INVALID./a' }],
  ['a padded version', { version: ' 1' }],
  ['the day before', { businessDay: '2026-05-05' }],
])('a video with %s is refused', (_name, change) => {
  expect(() => parseTicketVideo(videoAnswer(change), 'en')).toThrow('Invalid Ticket video data');
});

// The mode decides about the token. A status answer must not carry one, while a start answer needs
// one unless the day's task is already done.
test.each<['status' | 'start' | 'progress', string, object]>([
  ['status', 'no watch yet', { taskId: '0' }],
  ['status', 'a task that was done in another language', { taskId: '0', dailyCompleted: true }],
  ['start', 'a new watch', TOKEN],
  ['start', 'a task that is done', { dailyCompleted: true }],
  ['progress', 'the end', { ...DONE, nextSequence: 9 }],
])('%s: %s passes', (mode, _name, change) => {
  expect(parseTicketVideoProgress(progressAnswer(change), VIDEO, mode)).toMatchObject(change);
});

test.each<['status' | 'start' | 'progress', string, object]>([
  ['status', 'another version', { version: '2' }],
  ['status', 'something watched without a watch', { taskId: '0', coveredMs: 5 }],
  ['status', 'a token', TOKEN],
  ['status', 'an end before the end', { ...DONE, resumePositionMs: 5 }],
  ['status', 'another hour of expiry', { expiresAt: '2026-05-06T15:00:00Z' }],
  ['start', 'no token', {}],
  ['start', 'a watch that began before', { ...TOKEN, nextSequence: 2 }],
  ['progress', 'no watch', { taskId: '0' }],
])('%s: %s is refused', (mode, _name, change) => {
  const parse = () => parseTicketVideoProgress(progressAnswer(change), VIDEO, mode);
  expect(parse).toThrow('Invalid Ticket video data');
});

// Against 60 000 ms, 59.96 s is 40 ms short and fits, while 59.94 s is 60 ms short and doesn't. An
// infinite length is refused as well.
test('players may measure a film 50 ms longer or shorter', () => {
  const fits = [59.94, 59.96, 60.04, 60.06, Number.POSITIVE_INFINITY].map((seconds) =>
    matchesTicketVideoDuration(VIDEO, seconds),
  );
  expect(fits).toEqual([false, true, true, false, false]);
});
