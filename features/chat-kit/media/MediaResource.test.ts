import { tryAcquireNativeImMediaLease } from '@/im/rtc/mediaLease';
import { fileContents } from '@/platform/files/files.node';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { MediaResource, type MediaResourceInput } from './MediaResource';

let input: MediaResourceInput;
let resource: MediaResource;
let isCurrent: boolean;

const connect = (changes: Partial<MediaResourceInput> = {}) => {
  input = { ...input, ...changes };
  resource.connect(input);
};
const answerWith = (status: number) => setHttpHandler(() => new Response('film', { status }));
const cached = () => [...fileContents.keys()].filter((uri) => uri.endsWith('.mp4'));
const nothing = async () => {};

beforeEach(() => {
  fileContents.clear();
  resetHttp();
  answerWith(200);
  isCurrent = true;
  resource = new MediaResource();
  connect({
    request: { scope: 'me', uri: 'https://media.example/film.mp4', cacheKey: `${Math.random()}` },
    owner: 'me, film',
    isActive: true,
    isCurrent: () => isCurrent,
  });
});
afterEach(() => resource.disconnect());

test('one thing at a time; a failure shows until the next attempt', async () => {
  answerWith(500);
  const first = resource.run(nothing);
  expect(resource.getState()).toEqual({ busy: true, error: false, progress: null });
  expect(await resource.run(nothing)).toBe(false);
  expect(await first).toBe(false);
  expect(resource.getState()).toMatchObject({ busy: false, error: true });
  answerWith(200);
  const second = resource.run(nothing);
  expect(resource.getState()).toMatchObject({ busy: true, error: false });
  expect(await second).toBe(true);
});

test.each([
  ['the user gives up', () => resource.cancel()],
  ['the app or the chat is left', () => connect({ isActive: false })],
  ['somebody else signs in', () => connect({ owner: 'somebody else' })],
  ['the view goes', () => resource.disconnect()],
])('a download ends without a word when %s', async (_name, leave) => {
  let end = () => {};
  setHttpHandler(() => new Promise((resolve) => (end = () => resolve(new Response('film')))));
  const action = jest.fn(nothing);
  const run = resource.run(action);
  await new Promise((resolve) => setImmediate(resolve));
  leave();
  end();
  expect(await run).toBe(false);
  expect(action).not.toHaveBeenCalled();
  expect(resource.getState()).toMatchObject({ busy: false, error: false });
  expect(cached()).toEqual([]);
});

test('nothing that sounds is begun during a call, nor handed over after one', async () => {
  connect({ request: { ...input.request, kind: 'video' } });
  const call = tryAcquireNativeImMediaLease('call');
  expect(await resource.run(nothing)).toBe(false);
  call?.release();
  const action = jest.fn(nothing);
  const run = resource.run(action);
  tryAcquireNativeImMediaLease('recording')?.release();
  expect(await run).toBe(false);
  expect(action).not.toHaveBeenCalled();
});
