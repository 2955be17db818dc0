/*
 * Holds httpFetch to its promises about failures, and checks that a good answer passes through.
 * The answers come from handlers set in http.node, and resetHttp takes the device offline again
 * before each test.
 */
import { httpFetch } from '@/platform/http/http';
import { resetHttp, setHttpHandler } from './http.node';

beforeEach(resetHttp);

const URL = 'https://host.example/';
const noAnswer = { name: 'TypeError', message: 'Network request failed' };

test('a request ends with its signal, whatever reason that gives', async () => {
  // This handler never answers, so only the abort can end the request.
  setHttpHandler(() => new Promise(() => undefined));
  const controller = new AbortController();
  const request = httpFetch(URL, { signal: controller.signal });
  // The reason is named "TimeoutError", yet "AbortError" is expected: the translation asks whether
  // the signal has aborted, not why.
  controller.abort(new DOMException('Too late', 'TimeoutError'));
  await expect(request).rejects.toMatchObject({ name: 'AbortError' });
});

test('without an answer a request fails alike on every platform', async () => {
  // No handler is set yet, so the request meets the offline one.
  await expect(httpFetch(URL)).rejects.toMatchObject(noAnswer);
  setHttpHandler(() => new Response(null, { status: 302 }));
  await expect(httpFetch(URL, { redirect: 'error' })).rejects.toMatchObject(noAnswer);
});

test('an answer that breaks off is none, one that is no JSON is', async () => {
  // The request itself succeeds here; the failure shows only when text() reads the body.
  const broken = new ReadableStream({ start: (body) => body.error(new Error('connection reset')) });
  setHttpHandler(() => new Response(broken));
  await expect((await httpFetch(URL)).text()).rejects.toMatchObject(noAnswer);
  setHttpHandler(() => new Response('<html>'));
  // An answer did come, so the parser's own error must pass untranslated.
  await expect((await httpFetch(URL)).json()).rejects.toMatchObject({ name: 'SyntaxError' });
});

test('answers carry their body', async () => {
  setHttpHandler((url) => Response.json({ url }, { status: 201 }));
  const response = await httpFetch(`${URL}a`);
  expect(response.status).toBe(201);
  expect(await response.json()).toEqual({ url: `${URL}a` });
});
