/*
 * Plays through the life of a wallet session: sign-in, storage, renewal, sign-out, the terminal
 * state and the ways out of it. `startApp` gives an app with its own backend and storage, and
 * passing it the `stored` of an earlier app stands for a restart. `backend.grant` issues
 * `access-1`, `access-2` and so on, counted per backend, so a token's number tells which grant it
 * came from. The paths from `takePaths` show that no request was made beyond those expected.
 */
import { ed25519 } from '@noble/curves/ed25519.js';
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64urlnopad } from '@scure/base';
import { type Call, holdAnswer, refusal, success } from './testing/backend';
import { startApp } from './testing/startApp';

/**
 * Short paths, as `takePaths` gives them; `backend.on` takes the full path, as in `REFRESH`.
 */
const LOGIN = ['/auth/challenge', '/auth/session'];
const REFRESH = '/wallet-app/v1/auth/refresh';

/** An app whose access token, the first of its session, is this close to its expiry. */
async function startSignedIn(secondsLeft = 600) {
  const app = startApp();
  await app.ensureSession();
  // A token lasts 600 seconds: for 90 seconds left the clock moves on by 510, and for 0 it stands
  // right at the expiry.
  app.advanceClock((600 - secondsLeft) * 1000);
  app.backend.takePaths();
  return app;
}

test('the first start signs in with the device key', async () => {
  const app = startApp();
  const logins: Call[] = [];
  app.backend.on('/wallet-app/v1/auth/session', (call) => {
    logins.push(call);
    return app.backend.grant();
  });
  expect(await app.ensureSession()).toBe('access-1');
  expect(app.backend.takePaths()).toEqual(LOGIN);
  expect(app.getWalletCoreSessionScope()).toEqual({
    accountId: '70',
    deviceId: '80',
    sessionId: '1',
    terminalStatus: null,
    generation: 1,
  });
  const { devicePublicKey, signature } = JSON.parse(logins[0]?.body ?? '');
  // Verified with the public key sent in the same call, so key and signature must belong together;
  // `sign this` is the text that was signed.
  const isSigned = ed25519.verify(
    base64urlnopad.decode(signature),
    utf8ToBytes('sign this'),
    base64urlnopad.decode(devicePublicKey),
  );
  expect(isSigned).toBe(true);
});

test('a restart goes on with the stored session', async () => {
  const { stored } = await startSignedIn();
  const app = startApp(stored);
  expect(await app.ensureSession()).toBe('access-1');
  // Without a request, the token can only have come from storage.
  expect(app.backend.takePaths()).toEqual([]);
  expect(app.getWalletCoreSessionScope()).toMatchObject({ accountId: '70', sessionId: '1' });
});

test('a token that expires within a minute is renewed, once for all who ask', async () => {
  const app = await startSignedIn(90);
  // With 90 seconds left the token is still good; a minute later 30 are left, and it is renewed.
  expect(await app.ensureSession()).toBe('access-1');
  app.advanceClock(60_000);
  const tokens = await Promise.all(Array.from({ length: 10 }, () => app.ensureSession()));
  expect(new Set(tokens)).toEqual(new Set(['access-2']));
  expect(app.backend.takePaths()).toEqual(['/auth/refresh']);
});

test('a refresh token that the server no longer takes leads to a new sign-in', async () => {
  const app = await startSignedIn(0);
  // 50000 is an auth error: the refresh token is of no more use, and the same `ensureSession` call
  // goes on to a full sign-in.
  app.backend.on(REFRESH, () => refusal(50000));
  expect(await app.ensureSession()).toBe('access-2');
  expect(app.backend.takePaths()).toEqual(['/auth/refresh', ...LOGIN]);
});

test('a server that is down costs nobody the session', async () => {
  const app = await startSignedIn(0);
  // An outage says nothing about the session, so the error reaches the caller and the refresh
  // token is kept.
  app.backend.on(REFRESH, () => new Response('', { status: 503 }));
  await expect(app.ensureSession()).rejects.toMatchObject({ code: 503 });
  app.backend.on(REFRESH, app.backend.grant);
  expect(await app.ensureSession()).toBe('access-2');
  // Two refreshes and no sign-in: the second attempt still had the stored session to work with.
  expect(app.backend.takePaths()).toEqual(['/auth/refresh', '/auth/refresh']);
});

test('a sign-out during a refresh drops its answer', async () => {
  const app = await startSignedIn(0);
  // Keeps the answer back until `release`, while `arrived` tells that the request is in. The
  // sign-out thus falls between request and answer.
  const held = holdAnswer(app.backend.grant);
  app.backend.on(REFRESH, held.answer);
  // Collects both outcomes from the start, so the rejections are handled even though they are
  // looked at much later.
  const callers = Promise.allSettled([app.ensureSession(), app.ensureSession()]);
  await held.arrived;
  await app.clearSession();
  held.release();
  for (const outcome of await callers) {
    expect(outcome).toMatchObject({ reason: { message: 'Wallet session changed' } });
  }
  // The late grant must not write the session back. The device key outlives the sign-out, so the
  // next sign-in comes from the same device.
  expect([...app.stored.keys()]).toEqual(['device_identity_ed25519']);
  expect(app.getWalletCoreSessionScope().accountId).toBeNull();
});

test('a change of environment during a call drops its answer and the session', async () => {
  // The flag matters while the app starts; it is removed right after, so that later tests don't
  // inherit it.
  process.env.EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT = 'false';
  const app = await startSignedIn();
  delete process.env.EXPO_PUBLIC_PRODUCTION_MONOLITH_DEPLOYMENT;
  const held = holdAnswer(() => success('of the former environment'));
  app.backend.on('/wallet-app/v1/chains', held.answer);
  const call = app.authorizedRequest('/wallet-app/v1/chains');
  await held.arrived;
  require('@/config/apiEnvOverride').setApiEnvOverride('dev');
  held.release();
  await expect(call).rejects.toThrow('Wallet session changed');
  // Drops the path of the call above, so that the list below holds just what the new environment
  // was asked.
  app.backend.takePaths();
  await app.ensureSession();
  // A full sign-in, not a refresh: tokens of one environment are not offered to another.
  expect(app.backend.takePaths()).toEqual(LOGIN);
});

test('a session that can not be stored is not used', async () => {
  const app = startApp();
  // Creates the device key beforehand, as it is kept in the same storage. The failure set below
  // then hits the session and not the key.
  await require('@/platform/device-identity/deviceIdentity').getDeviceIdentity();
  app.backend.on('/wallet-app/v1/auth/session', () => {
    app.storage.failSecureStore(new Error('full'));
    return app.backend.grant();
  });
  await expect(app.ensureSession()).rejects.toThrow('full');
  // Storing comes before use: a session held in memory alone would be gone after a restart.
  expect(app.getWalletCoreSessionScope().accountId).toBeNull();
});

describe('a session id', () => {
  // The middle part of the token. The id is a number in there and comes out as the text `55`.
  const claims = base64urlnopad.encode(utf8ToBytes(JSON.stringify({ sessionId: 55 })));
  // Names no session id unless `fields` brings one, which then counts.
  const grantWith = (fields: object) => () =>
    success({
      accessToken: `head.${claims}.tail`,
      refreshToken: 'refresh',
      accessTokenExpiresIn: 600,
      accountId: '70',
      deviceId: '80',
      ...fields,
    });

  test('is read from the token where the server names none', async () => {
    const app = startApp();
    app.backend.on('/wallet-app/v1/auth/session', grantWith({}));
    await app.ensureSession();
    expect(app.getWalletCoreSessionScope().sessionId).toBe('55');
  });

  // Both consist of digits, which is not enough: a leading zero is refused, and so is a length of
  // 21.
  test.each(['0123', '1'.repeat(21)])('%s is refused', async (sessionId) => {
    const app = startApp();
    app.backend.on('/wallet-app/v1/auth/session', grantWith({ sessionId }));
    await expect(app.ensureSession()).rejects.toThrow('WALLET_DEVICE_PROOF_SESSION_INVALID');
    // Just the device key is stored, so the check comes before the session is saved.
    expect([...app.stored.keys()]).toEqual(['device_identity_ed25519']);
  });
});

describe('a terminal session', () => {
  // Starts with an expired token, so that `ensureSession` has to refresh and meets the 50001. The
  // message matters as well: the reason in the diagnostic is read from it.
  async function startTerminal(message: string) {
    const app = await startSignedIn(0);
    app.backend.on(REFRESH, () => refusal(50001, message));
    const error = await app.ensureSession().catch((reason) => reason);
    expect(error).toMatchObject({ code: 50001 });
    // From here on the server would grant a refresh again, so a later 50001 comes from the
    // remembered state and not from a new answer.
    app.backend.on(REFRESH, app.backend.grant);
    app.backend.takePaths();
    return app;
  }

  test('survives a restart and a sign-out without a single request', async () => {
    const { stored } = await startTerminal('Wallet app device disabled');
    const app = startApp(stored);
    const terminal = { code: 50001, terminalDiagnostic: { reason: 'device_disabled' } };
    await expect(app.ensureSession()).rejects.toMatchObject(terminal);
    await expect(app.authorizedRequest('/wallet-app/v1/chains')).rejects.toMatchObject(terminal);
    // A sign-out does not lift the terminal state; otherwise signing out and in again would get
    // round it.
    await app.clearSession();
    await expect(app.ensureSession()).rejects.toMatchObject(terminal);
    expect(app.backend.takePaths()).toEqual([]);
    expect(app.getWalletCoreSessionScope().terminalStatus).toBe('disabled_or_revoked');
  });

  test('ends when the device is verified again', async () => {
    const { stored } = await startTerminal('Wallet app device disabled');
    const app = startApp(stored);
    await expect(app.ensureSession()).rejects.toMatchObject({ code: 50001 });
    // Taken after the failed call, when the terminal state has been loaded from storage. Verifying
    // replaces the owner, so work tied to the old one can be told apart.
    const terminalOwner = app.getWalletCoreSessionOwner();
    const [first, second] = await Promise.all([
      app.reverifyWalletCoreSessionWithDevice(),
      app.reverifyWalletCoreSessionWithDevice(),
    ]);
    // Both callers get the same object, and the paths below show a single sign-in for the two.
    expect(first).toBe(second);
    expect(first).toMatchObject({ accountId: '70', terminalStatus: null });
    expect(app.getWalletCoreSessionOwner()).not.toBe(terminalOwner);
    expect(app.backend.takePaths()).toEqual(LOGIN);
    expect(await startApp(app.stored).ensureSession()).toBe('access-1');
  });

  test('stays when the server refuses the device again', async () => {
    const app = await startTerminal('Wallet app device disabled');
    app.backend.on('/wallet-app/v1/auth/session', () => refusal(50001, 'Account disabled'));
    await expect(app.reverifyWalletCoreSessionWithDevice()).rejects.toMatchObject({ code: 50001 });
    // The reason is now that of the latest refusal, no longer `device_disabled`.
    await expect(app.ensureSession()).rejects.toMatchObject({
      terminalDiagnostic: { reason: 'account_disabled' },
    });
  });

  test('can be recovered with the stored refresh token once the server lifts it', async () => {
    const app = await startTerminal('Wallet app session revoked');
    const error = await app.ensureSession().catch((reason) => reason);
    // A refresh is enough here, as the session was revoked and the device was not disabled; the
    // callback has nothing to check.
    const owner = await app.recoverWalletCoreSessionFromStoredRefresh(error, () => {});
    expect(owner).toMatchObject({ accountId: '70', terminalStatus: null });
    expect(app.backend.takePaths()).toEqual(['/auth/refresh']);
    // The new app's own backend would start at `access-1`, so `access-2` must have come from
    // storage.
    expect(await startApp(app.stored).ensureSession()).toBe('access-2');
  });

  test('leaves no renewal behind that a recovered session would wait for', async () => {
    const app = await startSignedIn();
    const held = holdAnswer(app.backend.grant);
    app.backend.on(REFRESH, held.answer);
    const formerRenewal = app.refreshSessionAfterAuthError('access-1');
    await held.arrived;
    // The session turns terminal through another call while the renewal above is still waiting for
    // its answer.
    app.backend.on('/wallet-app/v1/chains', () => refusal(50001, 'Wallet app session revoked'));
    await expect(app.authorizedRequest('/wallet-app/v1/chains')).rejects.toThrow('revoked');

    app.backend.on(REFRESH, app.backend.grant);
    const error = await app.ensureSession().catch((reason) => reason);
    await app.recoverWalletCoreSessionFromStoredRefresh(error, () => {});
    // If the former renewal still counted as running, this call would join it and wait for an
    // answer that is released only further down.
    expect(await app.refreshSessionAfterAuthError('access-2')).toBe('access-3');
    held.release();
    await expect(formerRenewal).rejects.toThrow('Wallet session changed');
    // The late answer was dropped and has not replaced the newer token.
    expect(await app.ensureSession()).toBe('access-3');
  });

  test('is not recovered for a disabled device, nor with a session that is not new', async () => {
    const disabled = await startTerminal('Device disabled');
    const refused = await disabled.ensureSession().catch((reason) => reason);
    const recovery = disabled.recoverWalletCoreSessionFromStoredRefresh(refused, () => {});
    // The very error that was passed in comes back, and no request is made: a disabled device
    // can't be recovered by a refresh.
    await expect(recovery).rejects.toBe(refused);
    expect(disabled.backend.takePaths()).toEqual([]);

    const app = await startTerminal('Wallet app session revoked');
    const error = await app.ensureSession().catch((reason) => reason);
    app.backend.on(REFRESH, async () => {
      const { data } = await app.backend.grant().json();
      // The server grants a refresh but names session `1`, the one that became terminal, so the
      // grant doesn't count as a recovery.
      return success({ ...data, sessionId: '1' });
    });
    for (let attempt = 0; attempt < 2; attempt += 1) {
      const again = app.recoverWalletCoreSessionFromStoredRefresh(error, () => {});
      await expect(again).rejects.toBe(error);
    }
    // One refresh for two attempts: the second fails with the same error without asking the server
    // again.
    expect(app.backend.takePaths()).toEqual(['/auth/refresh']);
  });
});
