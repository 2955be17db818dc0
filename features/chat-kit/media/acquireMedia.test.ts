import { utf8ToBytes } from '@noble/hashes/utils.js';
import { clock } from '@/platform/clock/clock';
import { fileContents } from '@/platform/files/files.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { acquireMedia, type MediaRequest } from './acquireMedia';

const DAY = 86_400_000;
const MIB = 2 ** 20;
const ROOT = 'file:///cache/im-attachments-v1/';
const film: MediaRequest = { scope: 'me', uri: 'https://media.example/a/film.mp4?sign=1' };

/** A server that sends what the test tells it to, when it does. */
function answerByHand() {
  const bodies: ReadableStreamDefaultController<Uint8Array>[] = [];
  setHttpHandler(() => {
    const body = new ReadableStream({ start: (stream) => void bodies.push(stream) });
    return new Response(body, { headers: { 'content-type': 'video/mp4', 'content-length': '4' } });
  });
  return bodies;
}

const answerWith = (body: string, headers: Record<string, string> = {}, status = 200) =>
  setHttpHandler(() => {
    const all = { 'content-type': 'video/mp4', ...headers };
    return new Response(body, { status, headers: all });
  });
const settle = () => jest.advanceTimersByTimeAsync(0);
const outcome = (promise: Promise<unknown>) => promise.then(() => 'done', String);
const foldersLeft = () => new Set([...fileContents.keys()].map((uri) => uri.split('/')[5])).size;

beforeEach(() => {
  jest.useFakeTimers({ doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  fileContents.clear();
  resetHttp();
});

test('all who ask for a file share one download, which ends with the last of them', async () => {
  const [body] = [answerByHand()];
  const signals = [new AbortController(), new AbortController()];
  const told: (number | null)[] = [];
  const [first, second] = signals.map(({ signal }) =>
    outcome(acquireMedia({ ...film, signal, onProgress: (fraction) => told.push(fraction) })),
  );
  await settle();
  body[0]?.enqueue(new Uint8Array(2));
  await settle();
  expect(told).toEqual([0.5, 0.5]);

  signals[0]?.abort();
  expect(await first).toContain('AbortError');
  body[0]?.enqueue(new Uint8Array(1));
  await settle();
  expect(told).toEqual([0.5, 0.5, 0.75]);

  signals[1]?.abort();
  // Somebody asks while the download is still being ended.
  const third = acquireMedia(film);
  expect(await second).toContain('AbortError');
  await settle();
  expect([httpRequests.length, foldersLeft()]).toEqual([2, 0]);
  body[1]?.enqueue(new Uint8Array(4));
  body[1]?.close();
  const { uri, release } = await third;
  expect(uri).toMatch(/^file:\/\/\/cache\/im-attachments-v1\/[\da-f]{64}\/media-film\.mp4$/);
  expect(fileContents.get(uri)).toHaveLength(4);
  release();
});

test('whoever asks again gets the whole file, at whatever moment the first one gave up', async () => {
  answerWith('film', { 'content-length': '4' });
  for (let moment = 0; moment < 60; moment += 1) {
    fileContents.clear();
    const other = await acquireMedia({ ...film, cacheKey: 'other' });
    const leaving = new AbortController();
    const first = acquireMedia({ ...film, signal: leaving.signal });
    const gone = first.then(({ release }) => release(), String);
    const wait = async (turns: number) => {
      for (let turn = 0; turn < turns; turn += 1) await Promise.resolve();
    };
    await wait(moment);
    // The last hold on a file begins a sweep.
    other.release();
    leaving.abort();
    await wait(moment % 7);
    const again = await acquireMedia(film);
    await gone;
    await settle();
    expect([moment, fileContents.get(again.uri)?.length]).toEqual([moment, 4]);
    again.release();
    await settle();
  }
});

test('a download may take as long as it likes, but not stand still', async () => {
  const bodies = answerByHand();
  const waiting = [outcome(acquireMedia(film)), outcome(acquireMedia(film))];
  await settle();
  for (let piece = 0; piece < 3; piece += 1) {
    bodies[0]?.enqueue(new Uint8Array(1));
    await jest.advanceTimersByTimeAsync(80_000);
  }
  expect(foldersLeft()).toBe(0);
  await jest.advanceTimersByTimeAsync(10_000);
  const timedOut = 'Error: Media download timed out';
  expect(await Promise.all(waiting)).toEqual([timedOut, timedOut]);
});

test.each([
  ['an error page', () => answerWith('no', {}, 404), 'Media download failed (404)'],
  [
    'another type',
    () => answerWith('png', { 'content-type': 'image/png' }),
    'content is not video',
  ],
  ['half a file', () => answerWith('film', { 'content-length': '5' }), 'Incomplete media download'],
  ['an empty file', () => answerWith(''), 'Incomplete media download'],
])('%s is no film, and leaves nothing behind', async (_name, prepare, message) => {
  prepare();
  expect(await outcome(acquireMedia({ ...film, kind: 'video' }))).toContain(message);
  expect([...fileContents.keys()]).toEqual([]);
});

test('a file is fetched once for each account, whatever address it has, until a week has passed', async () => {
  answerWith('film', { 'content-type': 'Video/MP4; codecs=avc1' });
  const now = jest.spyOn(clock, 'now').mockReturnValue(10 * DAY);
  const ask = async (changes: Partial<MediaRequest> = {}) => {
    const media = await acquireMedia({ ...film, cacheKey: 'f1', ...changes });
    media.release();
    await settle();
    return media.mimeType;
  };
  expect(await ask()).toBe('video/mp4');
  await ask({ uri: 'https://media.example/a/film.mp4?sign=2', cacheKey: ' f1 ' });
  expect(httpRequests).toHaveLength(1);
  await expect(ask({ kind: 'audio' })).rejects.toThrow('Downloaded content is not audio');
  await ask({ scope: 'somebody else' });
  expect(httpRequests).toHaveLength(2);
  now.mockReturnValue(17 * DAY + 1);
  await ask();
  expect(httpRequests).toHaveLength(3);
  now.mockRestore();
});

test('the sweep makes room where a file was used longest ago, and not where one is in use', async () => {
  const put = (key: string, mebibytes: number, accessedAt: number) => {
    const folder = `${ROOT}${key.repeat(64)}/`;
    const size = mebibytes * MIB;
    fileContents.set(`${folder}media-a.mp4`, { length: size } as Uint8Array);
    const entry = { name: 'media-a.mp4', mimeType: '', size, accessedAt };
    fileContents.set(`${folder}entry.json`, utf8ToBytes(JSON.stringify(entry)));
  };
  const now = clock.now();
  put('a', 200, now - 3);
  put('b', 100, now - 2);
  put('c', 50, now - 1);
  fileContents.set(`${ROOT}${'d'.repeat(64)}/download.part`, new Uint8Array(9));
  fileContents.set(`${ROOT}notes/mine.txt`, new Uint8Array(9));
  answerWith('film');
  const held = await acquireMedia(film);
  const shortly = await acquireMedia({ ...film, cacheKey: 'other' });
  shortly.release();
  await settle();
  const left = [...fileContents.keys()].map((uri) => uri.slice(ROOT.length, ROOT.length + 1));
  expect(new Set(left)).toEqual(
    new Set(['b', 'c', 'n', held.uri[ROOT.length], shortly.uri[ROOT.length]]),
  );
  held.release();
});

test.each([
  ['ftp://media.example/a', 'Unsupported media URL'],
  ['https://me:secret@media.example/a', 'Unsupported media URL'],
  ['file:///gone.mp4', 'Unsupported media URL'],
])('%s is never fetched', async (uri, message) => {
  await expect(acquireMedia({ scope: 'me', uri })).rejects.toThrow(message);
  expect(httpRequests).toEqual([]);
});

test('a file that is still on the device is taken as it lies there', async () => {
  fileContents.set('file:///data/x.mp4', new Uint8Array(1));
  const media = await acquireMedia({ ...film, scope: '', localUri: '/data/x.mp4' });
  expect(media).toMatchObject({ uri: 'file:///data/x.mp4', mimeType: '' });
});
