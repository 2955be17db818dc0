/*
 * Runs authorizedRequest against a fake backend and compares the paths that reached it, in order.
 * A test starts an app, opens a session, sets the answers for its paths and then makes requests.
 * The first tests cover token renewal, sign-out and a disabled account; the later ones cover
 * sessions the server has not confirmed and the exchange of device evidence. takePaths also
 * empties the record, so each comparison covers just the calls since the last one.
 */
import { holdAnswer, refusal, success } from './testing/backend';
import { startApp } from './testing/startApp';

const ORDERS = '/wallet-app/v1/orders';

async function startSignedIn() {
  const app = startApp();
  await app.ensureSession();
  // Drops the calls that opened the session, so a test's record begins with its own first request.
  app.backend.takePaths();
  return app;
}

test('a refused token is renewed and the request sent once more', async () => {
  const app = await startSignedIn();
  // The first session's token is access-1. Refusing it alone lets the repeated request succeed
  // with the renewed token.
  app.backend.on(ORDERS, ({ headers }) =>
    headers.get('authorization') === 'Bearer access-1' ? refusal(50000) : success('orders'),
  );
  expect(await app.authorizedRequest(ORDERS, { method: 'POST' })).toBe('orders');
  expect(app.backend.takePaths()).toEqual(['/orders', '/auth/refresh', '/orders']);

  // Now the renewed token is refused as well. The second 401 goes to the caller, which shows that
  // a request is renewed and repeated once and can't loop.
  app.backend.on(ORDERS, () => new Response('', { status: 401 }));
  await expect(app.authorizedRequest(ORDERS)).rejects.toMatchObject({ code: 401 });
  expect(app.backend.takePaths()).toEqual(['/orders', '/auth/refresh', '/orders']);
});

test('many refused requests share one renewal', async () => {
  const app = await startSignedIn();
  app.backend.on(ORDERS, ({ headers }) =>
    headers.get('authorization') === 'Bearer access-1' ? refusal(50000) : success('orders'),
  );
  // All ten go out with access-1 and are refused. The set shows that each got the answer in the
  // end, and the count that they waited for the same renewal.
  const requests = Array.from({ length: 10 }, () => app.authorizedRequest(ORDERS));
  expect(new Set(await Promise.all(requests))).toEqual(new Set(['orders']));
  expect(app.backend.takePaths().filter((path) => path === '/auth/refresh')).toHaveLength(1);
});

test('other refusals are passed on as they are', async () => {
  const app = await startSignedIn();
  // This code says nothing against the token, so there is neither a renewal nor a repeat, and the
  // error keeps the server's code, text and request id.
  app.backend.on(ORDERS, () => refusal(40006, 'Too often'));
  await expect(app.authorizedRequest(ORDERS)).rejects.toMatchObject({
    code: 40006,
    message: 'Too often',
    requestId: 'request-1',
  });
  expect(app.backend.takePaths()).toEqual(['/orders']);
});

test('a sign-out drops the answer of a request under way', async () => {
  const app = await startSignedIn();
  const held = holdAnswer(() => success('orders'));
  app.backend.on(ORDERS, held.answer);
  const request = app.authorizedRequest(ORDERS);
  // Waits until the request has reached the backend. Without this the sign-out could come first,
  // and the test would no longer cover an answer under way.
  await held.arrived;
  await app.clearSession();
  held.release();
  await expect(request).rejects.toThrow('Wallet session changed');
});

test('a disabled account stops everything that follows', async () => {
  const app = await startSignedIn();
  app.backend.on(ORDERS, () => refusal(50001, 'Wallet app account disabled', 403));
  await expect(app.authorizedRequest(ORDERS)).rejects.toMatchObject({ code: 50001 });
  // Clears the refused call from the record. The next request must fail with the stored reason
  // before anything is sent, so the record stays empty.
  app.backend.takePaths();
  await expect(app.authorizedRequest(ORDERS)).rejects.toMatchObject({
    terminalDiagnostic: { reason: 'account_disabled' },
  });
  expect(app.backend.takePaths()).toEqual([]);
});

describe('a session that the server has not named itself', () => {
  async function startUnverified() {
    const app = startApp();
    // The session number stands only in the token's middle part, where a JWT keeps its claims, and
    // the answer's own sessionId is taken out below. The app can thus read 9, but the server has
    // not stated it.
    const claims = Buffer.from('{"sessionId":"9"}').toString('base64url');
    app.backend.on('/wallet-app/v1/auth/session', async () => {
      const { data } = await app.backend.grant().json();
      return success({ ...data, accessToken: `a.${claims}.b`, sessionId: undefined });
    });
    await app.ensureSession();
    app.backend.takePaths();
    return app;
  }

  test('proves ordinary requests', async () => {
    const app = await startUnverified();
    // The backend echoes the header, so the 9 proves that the number from the token was used,
    // without a renewal.
    app.backend.on(ORDERS, ({ headers }) => success(headers.get('x-zant-device-session')));
    expect(await app.authorizedRequest(ORDERS)).toBe('9');
    expect(app.backend.takePaths()).toEqual(['/orders']);
  });

  // The last column tells whether a renewal must come first. The rows include close neighbours:
  // /im/wallet/balance needs one and /im/wallets does not, so a shared beginning is not enough,
  // and a query does not keep a path from matching.
  test.each([
    ['POST', '/wallet-email/verify', true],
    ['GET', '/wallet-email/state', false],
    ['POST', '/pelvastra/test/email/code', true],
    ['POST', '/pelvastra/test/native-auth/challenge', false],
    ['GET', '/im/wallet/balance', true],
    ['GET', '/im/wallets', false],
    ['GET', '/device-trust/devices?limit=3', true],
    ['PUT', '/ucard/reservation-device', true],
  ])('is renewed before %s %s: %s', async (method, path, isRenewed) => {
    const app = await startUnverified();
    await app.authorizedRequest(`/wallet-app/v1${path}`, { method });
    expect(app.backend.takePaths()).toEqual(isRenewed ? ['/auth/refresh', path] : [path]);
  });

  test('refuses what needs more when a renewal does not help', async () => {
    const app = await startUnverified();
    // The renewal succeeds but names no session either. The request is then refused inside the
    // app: the record shows the renewal and not the request itself.
    app.backend.on('/wallet-app/v1/auth/refresh', async () => {
      const { data } = await app.backend.grant().json();
      return success({ ...data, sessionId: undefined });
    });
    const request = app.authorizedRequest('/wallet-app/v1/im/security');
    await expect(request).rejects.toThrow('WALLET_DEVICE_PROOF_SESSION_REQUIRED');
    expect(app.backend.takePaths()).toEqual(['/auth/refresh']);
  });
});

test('a client of its own gets a new token only when nobody has renewed it yet', async () => {
  const app = await startSignedIn();
  expect(await app.refreshSessionAfterAuthError('access-1')).toBe('access-2');
  // access-1 has been replaced by now, so the caller gets the current token and the record keeps a
  // single renewal.
  expect(await app.refreshSessionAfterAuthError('access-1')).toBe('access-2');
  expect(app.backend.takePaths()).toEqual(['/auth/refresh']);
});

describe('device evidence', () => {
  const evidence = { model: 'Phone', rooted: false, signals: { sensors: 12 } };
  const view = {
    deviceId: '80',
    deviceName: 'Phone',
    platform: 'android',
    current: true,
    familiar: false,
    trusted: false,
    revoked: false,
    sameDeviceClue: false,
    environmentState: 'unknown',
    proofLevel: 'client_reported',
    lastSeenAt: null,
    trustedAfter: null,
  };

  // By default the backend issues a challenge that the app accepts. A test spoils it through
  // changes, which replace fields of the message, or through lifetime, the milliseconds until it
  // expires by the app's clock.
  async function startWithDeviceTrust(changes: object = {}, lifetime = 120_000) {
    const app = await startSignedIn();
    const signChallenge = jest.fn(async () => 'signature');
    require('@/platform/native-modules/deviceTrust.node').setDeviceTrust({
      collect: async () => evidence,
      signChallenge,
    });
    app.backend.on('/wallet-app/v1/device-trust/challenge', () => {
      const challengeId = 'ab'.repeat(32);
      const expiresAt = new Date(app.clock.now() + lifetime).toISOString();
      // Account and session come as a number and a string, and the evidence has an extra field,
      // yet this message is accepted. The checks must go on allowing both.
      const message = JSON.stringify({
        protocol: 'ZANTHOREL-DEVICE-EVIDENCE-V1',
        identity: { AccountID: 70, DeviceID: '80', SessionID: '1' },
        nonce: challengeId,
        expiresAt,
        evidence: { ...evidence, extra: 1 },
        ...changes,
      });
      return success({ challengeId, message, expiresAt });
    });
    app.backend.on('/wallet-app/v1/device-trust/complete', () => success(view));
    return { ...app, signChallenge };
  }

  const EXCHANGE = ['/device-trust/challenge', '/device-trust/complete'];

  test('is shown once for all requests of a session', async () => {
    const app = await startWithDeviceTrust();
    // Twenty requests at once share one exchange of challenge and completion. The single request
    // afterwards needs none, as the session has already shown its evidence.
    await Promise.all(Array.from({ length: 20 }, () => app.authorizedRequest(ORDERS)));
    const paths = app.backend.takePaths();
    expect(paths.filter((path) => path !== '/orders')).toEqual(EXCHANGE);

    await app.authorizedRequest(ORDERS);
    expect(app.backend.takePaths()).toEqual(['/orders']);
  });

  test('may outlast a session: the request then goes out for the new one alone', async () => {
    const app = await startWithDeviceTrust();
    // Holds the challenge back so that the session can be renewed while the request waits for it.
    // The refusal it finally gives does not stop the request.
    const held = holdAnswer(() => refusal(40006));
    app.backend.on('/wallet-app/v1/device-trust/challenge', held.answer);
    app.backend.on(ORDERS, ({ headers }) =>
      success([headers.get('authorization'), headers.get('x-zant-device-session')]),
    );
    const request = app.authorizedRequest(ORDERS);
    await held.arrived;
    await app.refreshSessionAfterAuthError('access-1');
    held.release();
    // Token and session number must both belong to the new session. Had they been read before the
    // wait, they would be access-1 and 1.
    expect(await request).toEqual(['Bearer access-2', '2']);
  });

  // Each row spoils one thing in an otherwise valid challenge. The first protocol differs in its
  // letter case alone; a life of 200,000 ms is too long where the usual 120,000 is accepted, and
  // -1 has expired on arrival.
  test.each([
    ['another protocol', { protocol: 'zanthorel-device-evidence-v1' }, undefined],
    ['another account', { identity: { AccountID: 71, DeviceID: 80, SessionID: 1 } }, undefined],
    ['other evidence', { evidence: { ...evidence, rooted: true } }, undefined],
    ['other signals', { evidence: { ...evidence, signals: {} } }, undefined],
    ['too long a life', {}, 200_000],
    ['no life left', {}, -1],
  ])(
    'is not signed for a challenge with %s, which holds up no request',
    async (_, changes, life) => {
      const app = await startWithDeviceTrust(changes, life);
      await app.authorizedRequest(ORDERS);
      await app.authorizedRequest(ORDERS);
      expect(app.signChallenge).not.toHaveBeenCalled();
      // One challenge for two requests: after a failed attempt the app does not ask again at once,
      // and both requests still go out.
      expect(app.backend.takePaths()).toEqual(['/device-trust/challenge', '/orders', '/orders']);
      // The pause is over after 61 seconds, so the next request tries a new challenge.
      app.advanceClock(61_000);
      await app.authorizedRequest(ORDERS);
      expect(app.backend.takePaths()).toEqual(['/device-trust/challenge', '/orders']);
    },
  );
});
