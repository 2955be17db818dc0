/*
 * Drives `walletCoreRequest` and `walletCoreBinaryRequest` over a fake HTTP layer:
 * `setHttpHandler` decides the answers and `httpRequests` keeps what was sent. The tests cover how
 * answers become data or errors, what stops a request or drops its answer, and what the device
 * proof signs. In the last group `Date.now()` plays the server's time while the phone's clock runs
 * an hour ahead.
 */
import { ed25519 } from '@noble/curves/ed25519.js';
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { base64urlnopad } from '@scure/base';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import { getDeviceIdentity } from '@/platform/device-identity/deviceIdentity';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import type { WalletCoreApiError } from './errors';
import { walletCoreBinaryRequest, walletCoreRequest } from './request';
import { refusal, success } from './testing/backend';

beforeEach(resetHttp);

/**
 * A scope that never goes stale; `42` comes back below as a line of the signed text.
 */
const deviceProof = { sessionId: '42', requireCurrent: () => {} };
const json = (body: unknown, status = 200) => Response.json(body, { status });
/**
 * Hands out one and the same `Response`, whose body can be read once. A test that sends several
 * requests needs a handler that builds a new answer per call.
 */
const answerWith = (response: Response) => setHttpHandler(() => response);

test.each([
  ['data', success([1, 2]), [1, 2]],
  ['no data', success(), undefined],
])('a success gives its %s', async (_, response, data) => {
  answerWith(response);
  expect(await walletCoreRequest('/app/config')).toEqual(data);
});

// A numeric code in the body beats the HTTP status, so 50000 under a 500 is still an auth error. A
// code in words gives way to the status, though its message is kept. A body that is no envelope
// leaves just the status, and a refusal without any code under a 200 becomes -1.
test.each<[string, Response, object]>([
  [
    'a refusal',
    refusal(40006, 'Slower'),
    { code: 40006, message: 'Slower', requestId: 'request-1' },
  ],
  ['a bare refusal', json({ success: false }), { code: -1, message: 'Unknown wallet-core error' }],
  ['an empty 401', json('', 401), { code: 401, message: 'HTTP 401', isAuthError: true }],
  ['an expired login', refusal(50000, 'Expired', 500), { code: 50000, isAuthError: true }],
  [
    'a 500 with a code in words',
    json({ error: { code: 'BROKEN', message: 'Broken' } }, 500),
    { code: 500, message: 'Broken' },
  ],
  ['a web page', new Response('<html>', { status: 403 }), { code: 403, message: 'HTTP 403' }],
])('%s becomes one kind of error', async (_, response, error) => {
  answerWith(response);
  const failure = walletCoreRequest('/app/config');
  await expect(failure).rejects.toMatchObject({ name: 'WalletCoreApiError', ...error });
});

test('a refused refresh can be traced, but not from its serialised error', async () => {
  const id = '0f8fad5b-d9cb-469f-a165-70867728950e';
  const refuse = async (diagnosticId: string) => {
    const response = refusal(50000);
    response.headers.set('X-Zant-Proof-Diagnostic-ID', diagnosticId);
    answerWith(response);
    // Turns the rejection into a value, so that the fields of the error can be looked at.
    return walletCoreRequest('/wallet-app/v1/auth/refresh').catch(
      (error: WalletCoreApiError) => error,
    ) as Promise<WalletCoreApiError>;
  };
  const error = await refuse(id);
  expect(error.proofDiagnosticId).toBe(id);
  // The id is a property that can't be enumerated, which is why `JSON.stringify` passes over it.
  expect(JSON.stringify(error)).not.toContain(id);
  // The pattern takes lower-case hex digits alone; an id in capitals is ignored, not converted.
  expect((await refuse(id.toUpperCase())).proofDiagnosticId).toBeUndefined();
});

test('tokens go to the configured origin only', async () => {
  answerWith(success());
  const elsewhere = walletCoreRequest('/app/config', { baseUrl: 'https://other.example' });
  await expect(elsewhere).rejects.toThrow('WALLET_API_ORIGIN_MISMATCH');
  // Origins are compared, not whole URLs, so another path on the same host passes. The one
  // recorded request shows that the first call was stopped before sending.
  await walletCoreRequest('/app/config', { baseUrl: 'https://wallet-core.zanthorel.example/v2' });
  expect(httpRequests.map(({ url }) => url)).toEqual([
    'https://wallet-core.zanthorel.example/v2/app/config',
  ]);
});

test('a redirect is refused', async () => {
  // Requests are made with `redirect: 'error'`; following the redirect would take the request to a
  // host that nobody checked.
  answerWith(new Response(null, { status: 302, headers: { location: 'https://other.example' } }));
  await expect(walletCoreRequest('/app/config')).rejects.toThrow('Network request failed');
});

test('an answer for a stale scope is dropped', async () => {
  let isCurrent = true;
  setHttpHandler(() => {
    // The scope goes stale while the request is under way: the checks before sending pass, and the
    // one made on the answer throws.
    isCurrent = false;
    return success('late');
  });
  const requireCurrent = () => {
    if (!isCurrent) throw new Error('TEST_SCOPE_CHANGED');
  };
  await expect(walletCoreRequest('/app/config', { requireCurrent })).rejects.toThrow(
    'TEST_SCOPE_CHANGED',
  );
});

test('a server that does not answer is given up', async () => {
  // A signal that is aborted from the start lets the deadline pass at once. The handler never
  // answers, so nothing else can end the request.
  const timeout = jest.spyOn(AbortSignal, 'timeout').mockReturnValue(AbortSignal.abort());
  setHttpHandler(() => new Promise(() => {}));
  await expect(walletCoreRequest('/app/config')).rejects.toMatchObject({ name: 'AbortError' });
  expect(timeout).toHaveBeenCalledWith(15_000);
  timeout.mockRestore();
});

test('binary content goes to its reader, an envelope does not', async () => {
  const read = (response: Response) => {
    answerWith(response);
    return walletCoreBinaryRequest('/card.png', {}, (answer) => answer.text());
  };
  const headers = { 'content-type': 'image/png; q=1' };
  expect(await read(new Response('pixels', { headers }))).toBe('pixels');
  // The success envelope is JSON, so the reader is not called, although its data is a text that
  // could have been read.
  await expect(read(success('pixels'))).rejects.toThrow('Expected a binary response');
  // The refusal keeps its own code instead of being reported as the wrong kind of content.
  await expect(read(refusal(40004))).rejects.toMatchObject({ code: 40004 });
});

test('the device proof covers the whole request', async () => {
  answerWith(success());
  await walletCoreRequest('/wallets?x=1', {
    method: 'POST',
    body: { name: 'Añ' },
    deviceProof,
  });
  const headers = new Headers(httpRequests[0]?.init.headers);
  const header = (name: string) => headers.get(`x-zant-device-${name}`) ?? '';
  expect(header('nonce')).toMatch(/^[0-9a-f]{32}$/);
  // `ñ` takes two bytes in UTF-8, so the hash matches only if the body was hashed as the bytes
  // that are sent.
  const bodyHash = bytesToHex(sha256(utf8ToBytes('{"name":"Añ"}')));
  // Six lines in a fixed order, with the query as part of the path. Changing a part, its place or
  // the line breaks makes the signature fail.
  const text = ['POST', '/wallets?x=1', bodyHash, '42', header('time'), header('nonce')].join('\n');
  const { publicKey } = await getDeviceIdentity();
  const isSigned = ed25519.verify(
    base64urlnopad.decode(header('signature')),
    utf8ToBytes(text),
    base64urlnopad.decode(publicKey),
  );
  expect(isSigned).toBe(true);
});

describe('a phone whose clock is an hour fast', () => {
  /** Refuses what was signed more than a minute before or after its own time. */
  const answerInTime = (_url: string, { headers }: RequestInit): Response => {
    // A request without a proof has no time header and counts as signed now, so it passes.
    const signedAt = Number(new Headers(headers).get('x-zant-device-time') ?? Date.now());
    const isTimely = Math.abs(signedAt - Date.now()) < 60_000;
    const response = isTimely ? success('done') : refusal(40001, 'Out of date', 403);
    response.headers.set('date', new Date().toUTCString());
    return response;
  };
  // Whole minutes, because the `Date` header has no fractions of a second and the test itself
  // takes some time.
  const ahead = () => Math.round((clock.now() - Date.now()) / 60_000);

  // The clock is moved once for the group, so the order of the tests counts: the first needs the
  // clock still uncorrected, the second corrects it.
  beforeAll(() => advanceClock(3_600_000));
  afterAll(() => advanceClock(-3_600_000));
  beforeEach(() => setHttpHandler(answerInTime));

  test('an answer that a cache may have given teaches it nothing', async () => {
    // A GET without a device proof doesn't go through `sendTimed`, so its `Date` header is not
    // used and the clock stays 60 minutes ahead.
    await walletCoreRequest('/app/config');
    expect(ahead()).toBe(60);
  });

  test('a request that was refused for its time is signed anew and sent once more', async () => {
    const [first, second] = await Promise.all([
      walletCoreRequest('/wallets', { deviceProof }),
      walletCoreRequest('/wallets', { deviceProof }),
    ]);
    // Four requests: both calls are refused, and both are signed again and repeated. The
    // correction of about 3,600,000 ms is far above the 10,000 ms that allow a repeat.
    expect([first, second, httpRequests.length]).toEqual(['done', 'done', 4]);
    expect(ahead()).toBe(0);
  });

  test('any other refusal stands', async () => {
    // Same code and status as the refusal for a wrong time. What differs is that the backend's
    // time, as known to the phone, doesn't move, so nothing is repeated.
    answerWith(refusal(40001, 'Not yours', 403));
    const failure = walletCoreRequest('/wallets', { deviceProof });
    await expect(failure).rejects.toMatchObject({ message: 'Not yours' });
    expect(httpRequests).toHaveLength(1);
  });
});
