/*
 * Plays the view's part for ImagePreviewSource: the tests connect an input, report failures or ask
 * for the original, then read the state that comes out. Resolvers here are small async functions,
 * so a test waits for settle before it looks at an answer. Together they pin down how often an
 * address is asked for, which answer still counts, and that a request without a usable address
 * ends in an error.
 */
import { type ImagePreviewInput, ImagePreviewSource } from './ImagePreviewSource';

const isCurrent = () => true;
/**
 * setImmediate fires after the promise callbacks already queued, so a resolver that answers at
 * once has been dealt with by then.
 */
const settle = () => new Promise((resolve) => setImmediate(resolve));

function open(input: Omit<ImagePreviewInput, 'isCurrent'>) {
  const source = new ImagePreviewSource(input.uri);
  source.connect({ ...input, isCurrent });
  return source;
}

test('a picture that fails gets one fresh address by itself, and more on request', async () => {
  const asked: boolean[] = [];
  // push returns the new length, so the number at the address's end tells which request gave it:
  // /1, /2, /3.
  const resolveUri = async (force: boolean) => `https://media.example/${asked.push(force)}`;
  const source = open({ resolveUri });
  await settle();
  // The first failure asks again by force; the second and third find the kind already renewed and
  // set only the error.
  for (let failure = 0; failure < 3; failure += 1) {
    source.markFailed();
    await settle();
  }
  expect(asked).toEqual([false, true]);
  expect(source.getState().status).toBe('error');
  source.retry();
  await settle();
  // A retry by hand isn't held back by the one renewal. The view is 3 because three addresses were
  // shown.
  expect(source.getState()).toMatchObject({ address: 'https://media.example/3', view: 3 });
});

test('functions that are new at every redraw disturb no request', async () => {
  const asked = jest.fn(async () => 'https://media.example/a');
  const source = open({ resolveUri: () => asked() });
  // Same missing uri and same isCurrent, so connect returns before it would end the running
  // request.
  source.connect({ resolveUri: () => asked(), isCurrent });
  await settle();
  expect(asked).toHaveBeenCalledTimes(1);
  expect(source.getState().address).toBe('https://media.example/a');
});

test('what comes too late changes nothing', async () => {
  let answer = (_uri: string) => {};
  const resolveOriginal = () => new Promise<string>((resolve) => (answer = resolve));
  const source = open({ uri: 'file:///a.jpg', resolveOriginal });
  source.viewOriginal();
  expect(source.getState()).toMatchObject({ isResolvingOriginal: true, status: 'loading' });
  source.connect({ uri: 'file:///b.jpg', resolveOriginal, isCurrent });
  answer('https://media.example/original');
  await settle();
  expect(source.getState()).toMatchObject({ address: 'file:///b.jpg', isOriginal: false });
});

test.each([
  ['nothing to show', {}],
  ['a name without an address', { resolveUri: async () => 'im-media://abc' }],
  ['a service that fails', { resolveUri: () => Promise.reject(new Error('offline')) }],
])('%s is an error, not an endless wait', async (_name, input) => {
  const source = open(input);
  await settle();
  expect(source.getState()).toMatchObject({ status: 'error', isResolvingOriginal: false });
});
