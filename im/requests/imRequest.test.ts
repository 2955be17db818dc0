/*
 * Checks what `imRequest` sends, what it refuses to send and how it treats answers, using a
 * scripted backend and the record in `httpRequests`. Each test begins with a session and the user
 * "s1", and changes the user through `signInAs`. Handlers are set per path, and the tests move the
 * clock or hold an answer back to fix the order of events.
 */
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { holdAnswer, refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests } from '@/platform/http/http.node';
import { imRequest } from './imRequest';
import { setImRequestIdentity } from './requestIdentity';

/**
 * Callers name v1, while the handlers below are set under v2: a call to v1 `friends` is answered
 * by the v2 one.
 */
const V1 = 'wallet-app/v1/im';
const backend = startBackend();
/**
 * Ties the user to the session of this moment, so a session has to exist first.
 */
const signInAs = (uid: string | null) => setImRequestIdentity(uid, getWalletCoreSessionScope());
const lastHeaders = () => new Headers(httpRequests.at(-1)?.init.headers);

beforeEach(async () => {
  // An identity call works without a user and brings about the session that `signInAs` needs.
  await imRequest(`${V1}/identity`);
  signInAs('s1');
  // Takes the setup's own call off the record, so that the tests count only theirs.
  backend.takePaths();
});

test('a call names its user, its app and its session, whatever the caller says', async () => {
  backend.on('/wallet-app/v2/im/friends?page=2', () => success({ friends: [] }));
  // The caller's `authorization` must be replaced, while its harmless `accept` gets through.
  const headers = { authorization: 'Bearer stolen', accept: 'application/json' };
  const options = { searchParams: { page: 2 }, headers };
  expect(await imRequest(`/${V1}/friends`, options)).toEqual({ friends: [] });
  expect(Object.fromEntries(lastHeaders())).toMatchObject({
    accept: 'application/json',
    'cache-control': 'no-store',
    authorization: expect.stringMatching(/^Bearer access-/),
    'x-app-platform': 'android',
    'x-app-version': '2.6.0',
    'x-zant-social-uid': 's1',
    'x-zant-device-signature': expect.any(String),
  });
  // With "error", fetch fails on a redirect and doesn't carry these headers on to another place.
  expect(httpRequests.at(-1)?.init.redirect).toBe('error');
});

test("names can't turn the text after them around; a message stays as it was sent", async () => {
  // U+202E shows the text after it from right to left, so "gnp.exe" would read as "exe.png".
  const mei = 'Mei\u202e gnp.exe';
  const message = { content: { name: mei } };
  // U+200D joins the two emoji into one and has to stay; U+2066, another direction mark, has to
  // go.
  const groups = [{ name: mei, remark: '👩\u200d🚀\u2066' }];
  const answer = { groups, posts: [{ authorName: mei }], message };
  backend.on('/wallet-app/v2/im/groups', () => success(answer));
  expect(await imRequest(`${V1}/groups`)).toEqual({
    groups: [{ name: 'Mei gnp.exe', remark: '👩\u200d🚀' }],
    posts: [{ authorName: 'Mei gnp.exe' }],
    message,
  });
});

test('files go without a proof, and only where files are taken', async () => {
  const options = { method: 'POST', body: new FormData() };
  await imRequest(`${V1}/profile/avatar`, options);
  expect(lastHeaders().has('x-zant-device-signature')).toBe(false);
  // The same form data on a path that takes no files fails for want of a device proof, before
  // anything is sent.
  const misplaced = imRequest(`${V1}/profile`, options);
  await expect(misplaced).rejects.toThrow('WALLET_DEVICE_PROOF_SESSION_REQUIRED');
  expect(httpRequests).toHaveLength(1);
});

// The first two would climb out of the messaging root, as URL parsing reads "%2e%2e" like "..". A
// "#" would cut the rest off as a fragment, and "é" isn't ASCII.
test.each(['groups/../wallet', 'groups/%2e%2e/wallet', 'groups/a#x', 'groups/é'])(
  'the path %s is not sent',
  async (path) => {
    await expect(imRequest(`${V1}/${path}`)).rejects.toThrow('NATIVE_IM_REQUEST_PATH_INVALID');
    expect(httpRequests).toHaveLength(0);
  },
);

describe('after a 429', () => {
  const busy = () => {
    const response = refusal(429, 'Slow down', 429);
    response.headers.set('retry-after', '5');
    return response;
  };

  test('the same call waits as long as the server says, and no other does', async () => {
    backend.on('/wallet-app/v2/im/groups', busy);
    const failure = await imRequest(`${V1}/groups`).catch((error: unknown) => error);
    // The very same error object comes back, and the count of one below shows that no second
    // request went out.
    await expect(imRequest(`${V1}/groups`)).rejects.toBe(failure);
    expect(httpRequests).toHaveLength(1);
    await imRequest(`${V1}/friends`);
    // The wait belongs to the user as well as to the path, so "s2" gets an answer at once.
    signInAs('s2');
    backend.on('/wallet-app/v2/im/groups', () => success('other user'));
    expect(await imRequest(`${V1}/groups`)).toBe('other user');

    signInAs('s1');
    // "retry-after: 5" means 5000 ms, so 5001 is just past the wait.
    advanceClock(5001);
    expect(await imRequest(`${V1}/groups`)).toBe('other user');
  });

  test('a user who left meanwhile holds nobody up', async () => {
    const late = holdAnswer(busy);
    backend.on('/wallet-app/v2/im/profile', late.answer);
    const call = imRequest(`${V1}/profile`);
    // The user must change after the request has arrived and before its 429 is released.
    await late.arrived;
    signInAs('s2');
    late.release();
    await expect(call).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
    backend.on('/wallet-app/v2/im/profile', () => success('mine'));
    // Back as "s1" without moving the clock: had the late 429 been noted for that user, this call
    // would be held up.
    signInAs('s1');
    expect(await imRequest(`${V1}/profile`)).toBe('mine');
  });
});

test('nobody can call while no user is known, but to become one', async () => {
  signInAs(null);
  await expect(imRequest(`${V1}/groups`)).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
  // Paths under `identity` stay open, since they are the way to get a user.
  await imRequest(`${V1}/identity/challenge`, { method: 'POST' });
  expect(backend.takePaths()).toEqual(['/im/identity/challenge']);
});

test('a silent server is given up in time', async () => {
  backend.on('/wallet-app/v2/im/groups', () => new Promise(() => undefined));
  const call = imRequest(`${V1}/groups`, { timeout: 20 });
  await expect(call).rejects.toMatchObject({ name: 'ImRequestTimeoutError' });
  // The request itself is cancelled, not merely left unanswered for.
  expect(httpRequests.at(-1)?.init.signal?.aborted).toBe(true);
});

test('the caller can stop a call before it leaves and while it runs', async () => {
  // Whatever this hook throws reaches the caller unchanged, and nothing is sent.
  const beforeSend = () => {
    throw new Error('SCREEN_CLOSED');
  };
  await expect(imRequest(`${V1}/friends`, { beforeSend })).rejects.toThrow('SCREEN_CLOSED');
  expect(httpRequests).toHaveLength(0);

  const never = holdAnswer(() => success());
  backend.on('/wallet-app/v2/im/groups', never.answer);
  const controller = new AbortController();
  const call = imRequest(`${V1}/groups`, { signal: controller.signal });
  // Makes sure that the abort meets a running request and not one still being prepared.
  await never.arrived;
  controller.abort();
  await expect(call).rejects.toMatchObject({ name: 'AbortError' });
});

test('a disabled device ends the session, and the refusal can be traced', async () => {
  backend.on('/wallet-app/v2/im/groups', () => refusal(50001, 'Device disabled'));
  await expect(imRequest(`${V1}/groups`)).rejects.toThrow('Device disabled');
  // Even an identity call, which needs no user, is refused now, and its diagnostic names the
  // request whose refusal ended the session.
  const next = imRequest(`${V1}/identity`);
  await expect(next).rejects.toMatchObject({
    terminalDiagnostic: { reason: 'device_disabled', originalServerRequestId: 'request-1' },
  });
});
