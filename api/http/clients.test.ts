/*
 * Drives the three API clients and their helpers against a fake HTTP platform. A test sets the
 * next answer with answerWith, makes a call, and then looks at the result or at httpRequests,
 * which records what was sent. The record and the links are set up afresh before each test.
 */
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { useAppStore } from '@/wallet/store/appStore';
import { reportActivityTransfer } from '../activity/reportActivityTransfer';
import { resolveAcceptLanguageHeader } from './acceptLanguage';
import { connectAppLinks } from './appLinks';
import { appHttpPost } from './appRequest';
import { httpGet } from './request';
import { retryAfterMilliseconds } from './retryAfter';
import { walletHttpGet } from './walletRequest';

beforeEach(() => {
  resetHttp();
  // The translation keeps the key visible, so a translated text can be told from one the server
  // wrote.
  connectAppLinks({ translate: (key) => `text of ${key}`, getActivityToken: () => 'activity' });
});

/**
 * A string is served as raw text, anything else as JSON. The handler builds a new Response for
 * each request, because a body can be read only once.
 */
const answerWith = (body: unknown, init?: ResponseInit) =>
  setHttpHandler(() =>
    typeof body === 'string' ? new Response(body, init) : Response.json(body, init),
  );

test('the app client gives the data of an envelope', async () => {
  answerWith({ success: true, data: [1, 2] });
  expect(await appHttpPost('app/versions', { platform: 1 })).toEqual([1, 2]);
  expect(httpRequests[0]).toMatchObject({
    url: 'https://wallet-core.zanthorel.example/app/versions',
    init: { method: 'POST', body: '{"platform":1}' },
  });
});

// Each row gives a name, a body, its status and headers, and the fields the error must have. The
// refusal shows that Retry-After reaches the error too: 2 seconds become 2000 ms.
test.each<[string, unknown, ResponseInit, object]>([
  [
    'a refusal',
    { success: false, requestId: 'r1' },
    { status: 409, headers: { 'retry-after': '2' } },
    { code: 409, message: '', httpContext: { requestId: 'r1', retryAfterMs: 2000 } },
  ],
  [
    'a web page',
    'Bad gateway',
    { status: 502 },
    { code: 502, message: 'text of home.refreshFailed' },
  ],
  ['a success that failed', { success: true }, { status: 500 }, { message: 'HTTP 500' }],
])('the app client refuses %s', async (_, body, init, error) => {
  answerWith(body, init);
  await expect(appHttpPost('app/versions')).rejects.toMatchObject(error);
  // One recorded request shows that a failed call is not repeated.
  expect(httpRequests).toHaveLength(1);
});

test('a lost connection tells which call it was', async () => {
  // No answer is set up here, so the request itself fails. The client adds its context to that
  // error, with ?x=1 left out of the address.
  await expect(appHttpPost('app/versions?x=1')).rejects.toMatchObject({
    message: 'Network request failed',
    httpContext: {
      requestName: 'appRequest:/app/versions',
      url: 'https://wallet-core.zanthorel.example/app/versions',
    },
  });
});

test('the wallet client has an envelope and a credential of its own', async () => {
  answerWith({ code: 200, data: 'balance' });
  expect(await walletHttpGet('balance')).toBe('balance');
  expect(new Headers(httpRequests[0]?.init.headers).get('satoken')).toBe('activity');
  // The HTTP status is 200 here; the refusal lies in the envelope's code alone.
  answerWith({ code: 500, msg: 'service.busy' });
  await expect(walletHttpGet('balance')).rejects.toMatchObject({
    name: 'WalletBusinessError',
    code: 500,
    message: 'text of service.busy',
  });
});

test('the product client gives bodies as they are', async () => {
  answerWith({ any: 'thing' });
  expect(await httpGet('news')).toEqual({ any: 'thing' });
  // 401 has an error of its own, where other failing statuses give an HttpStatusError.
  answerWith('', { status: 401 });
  await expect(httpGet('news')).rejects.toMatchObject({ name: 'AppBusinessError', code: 401 });
});

test.each([
  ['zh-Hant', 'zh-Hans'],
  ['vi', 'en-US'],
  [undefined, 'zh-Hans'],
] as const)('a user who reads %s is served %s', (language, header) => {
  useAppStore.setState({ language });
  expect(resolveAcceptLanguageHeader()).toBe(header);
});

// With the time at 10,000 ms, a date 30 seconds after the epoch leaves 20,000 ms, and one at 5
// seconds is already past. 0 is raised to the shortest wait and 900 seconds are cut to the
// longest.
test.each([
  ['0', 1000],
  [' 120 ', 120_000],
  ['900', 300_000],
  ['Thu, 01 Jan 1970 00:00:30 GMT', 20_000],
  ['Thu, 01 Jan 1970 00:00:05 GMT', undefined],
  ['soon', undefined],
  [' ', undefined],
])('Retry-After %j waits %s ms', (value, wait) => {
  expect(retryAfterMilliseconds(value, 10_000)).toBe(wait);
});

test('a transfer report says the hash and no more, whatever the answer', async () => {
  answerWith('', { status: 500 });
  // Resolves despite the 500, as the response is not looked at. The token travels in a header and
  // stays out of the body.
  await reportActivityTransfer({ hash: '0xabc', activityToken: 'activity' });
  expect(httpRequests[0]?.init.body).toBe('{"hash":"0xabc"}');
});
