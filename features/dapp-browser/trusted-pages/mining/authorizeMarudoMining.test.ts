/*
 * Runs the whole authorization against a local server that plays both the wallet's API and the
 * mining site, then tests the reading of challenges by itself. The server is shared by all tests,
 * and only its faults are cleared between them. A moved clock or a changed installation time
 * therefore stays for the tests that follow, which is why they ask for new challenges and reckon
 * from the server's own time.
 */
import '../../../../tools/standin/startStandinForApp';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setInstallationTime } from '@/platform/app-info/readInstallationTime.node';
import { nodeFetch } from '../../../../tools/standin/nodeFetch';
import type { Standin } from '../../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../../tools/standin/startStandinForApp';
import { createBridgeError } from '../../scripts/bridgeError';
import { authorizeMarudoMining } from './authorizeMarudoMining';
import { getDeviceRiskIdentity } from './getDeviceRiskIdentity';
import { parseMiningChallenge, requireLiveChallenge } from './miningChallenge';

/**
 * Used both to place faults and to tell whether access was asked for.
 */
const ACCESS = '/wallet-app/v1/marudo/mining/access';

let standin: Standin;
beforeAll(async () => {
  standin = await startStandinForApp();
});
beforeEach(() => standin.faults.clear());
afterAll(() => standin.close());

/** What the mining page does. */
async function callSite(path: string, body: unknown) {
  // The request goes to the local server, while the host header below names the mining site.
  const response = await nodeFetch(standin.origin + path, {
    method: 'POST',
    headers: { host: 'marudo.example.localhost' },
    body: JSON.stringify(body),
  });
  return (await response.json()).data;
}

async function askForChallenge(): Promise<{ challengeId: string; challenge: string }> {
  // The challenge is bound to the device id of this moment, so a test that wants a mismatch
  // changes the device afterwards.
  const { deviceId } = await getDeviceRiskIdentity();
  return callSite('/api/mining/challenge', { action: 'start', deviceId });
}

/**
 * The check of a page that stays as it is: it never throws.
 */
const stay = () => {};

test('a signed-in device gets access, on which the mining service acts', async () => {
  const grant = await authorizeMarudoMining(await askForChallenge(), stay);
  expect(await callSite('/api/mining/act', grant)).toEqual({ done: 'start' });
});

test('a challenge for another installation is not signed', async () => {
  const challenge = await askForChallenge();
  // The device id is a hash over the installation time among others, so this makes the phone
  // another device than the one in the challenge.
  setInstallationTime('2026-02-02T00:00:00Z');
  // Taken after the challenge was fetched, so that the slice below holds only what the
  // authorization sent.
  const before = standin.requests.length;
  await expect(authorizeMarudoMining(challenge, stay)).rejects.toMatchObject({
    message: 'MARUDO_MINING_INVALID_CHALLENGE',
    code: -32602,
    marudoMiningFailure: { stage: 'device', reason: 'invalid_challenge' },
  });
  expect(standin.requests.slice(before).map(({ path }) => path)).not.toContain(ACCESS);
});

test('the server’s clock ends a challenge, not the phone’s', async () => {
  const challenge = await askForChallenge();
  // Only the server's clock jumps, by 121 seconds. The stage 'clock' below shows that the
  // challenge fell at the first test of its life, before device or signature came into play.
  standin.conditions.setClock(new Date(standin.conditions.now() + 121_000).toISOString());
  await expect(authorizeMarudoMining(challenge, stay)).rejects.toMatchObject({
    marudoMiningFailure: { stage: 'clock', reason: 'invalid_challenge' },
  });
});

test('access is kept from a page whose wallet changed while the server answered', async () => {
  let hasChanged = false;
  const pending = authorizeMarudoMining(await askForChallenge(), () => {
    if (hasChanged) throw createBridgeError('MARUDO_MINING_SCOPE_CHANGED', 4100);
    // The check that first finds the access request as the latest one still passes and only sets
    // the flag; the next check throws. The change thus falls after the request was sent, however
    // many checks came before.
    hasChanged = standin.requests.at(-1)?.path === ACCESS;
  });
  const failure = await pending.catch((error) => error);
  expect(failure).toMatchObject({
    code: 4100,
    marudoMiningFailure: { stage: 'authorize', reason: 'scope_changed' },
  });
  // Unlike a refusal by the server, this failure carries no session id.
  expect(failure.marudoMiningFailure).not.toHaveProperty('nativeSessionId');
});

test.each([
  ['for another device', { deviceId: 'app-v1-other' }],
  ['for ever', { expiresAt: '2099-01-01T00:00:00Z' }],
  ['that has run out', { expiresAt: '2020-01-01T00:00:00Z' }],
])('access %s is refused', async (_, change) => {
  const { deviceId } = await getDeviceRiskIdentity();
  const expiresAt = new Date(standin.conditions.now() + 60_000).toISOString();
  // The change is spread last, so each row replaces one field of an answer that otherwise names
  // this device and runs for 60 seconds.
  const data = { accessToken: 'a'.repeat(43), expiresAt, deviceId, ...change };
  // The answer claims success with status 200, so the refusal has to come from the app's own
  // reading of it.
  standin.faults.add({ path: ACCESS, status: 200, body: { success: true, data } });
  await expect(authorizeMarudoMining(await askForChallenge(), stay)).rejects.toMatchObject({
    message: 'MARUDO_MINING_INVALID_RESPONSE',
    code: 56106,
    marudoMiningFailure: { stage: 'response' },
  });
});

test('a refusal keeps its own code and names the session for support', async () => {
  const { challengeId, challenge } = await askForChallenge();
  // Uses the challenge up, so that the server refuses the second attempt with a message of its
  // own.
  await authorizeMarudoMining({ challengeId, challenge }, stay);
  await expect(authorizeMarudoMining({ challengeId, challenge }, stay)).rejects.toMatchObject({
    message: 'Mining challenge unknown or expired',
    marudoMiningFailure: {
      stage: 'authorize',
      nativeSessionId: getWalletCoreSessionScope().sessionId,
    },
  });
});

test('a session that was revoked is taken up again, where the server lets it', async () => {
  // The attempt that meets the revocation still fails, at the access request. The next one, with a
  // new challenge, gets through.
  standin.sessions.revoke();
  await expect(authorizeMarudoMining(await askForChallenge(), stay)).rejects.toMatchObject({
    marudoMiningFailure: { stage: 'authorize', terminalReason: 'session_revoked' },
  });
  const grant = await authorizeMarudoMining(await askForChallenge(), stay);
  expect(await callSite('/api/mining/act', grant)).toEqual({ done: 'start' });
});

describe('a challenge', () => {
  const id = 'c'.repeat(43);
  // The lines of a valid challenge in their order. Object.values keeps that order, and a changed
  // line stays in its place.
  const lines = {
    title: 'Zanthorel MARUDO mining access v1',
    challenge: `Challenge: ${id}`,
    subject: 'Subject: 1001',
    action: 'Action: claim',
    device: `Device: ${'0'.repeat(64)}`,
    request: 'Request: claim-1234',
    expires: 'Expires: 2026-01-01T00:03:00.123456789Z',
    nonce: `Nonce: ${'n'.repeat(43)}`,
  };
  const write = (changes: Partial<typeof lines> = {}) =>
    Object.values({ ...lines, ...changes }).join('\n');
  // The id handed over stays the same, so a text with another id contradicts it.
  const parse = (challenge: string) => parseMiningChallenge({ challengeId: id, challenge });

  test('lives for at most three minutes', () => {
    const challenge = parse(write());
    // The text has nine decimals of a second; the expiry keeps the first three, as .123456789
    // becomes .123.
    const expiry = Date.parse('2026-01-01T00:03:00.123Z');
    expect(challenge.expiresAt).toBe(expiry);
    // Exactly 180,000 ms before the expiry is still accepted, and one millisecond earlier is too
    // long a life. At the expiry itself the challenge is over.
    requireLiveChallenge(challenge, expiry - 180_000);
    expect(() => requireLiveChallenge(challenge, expiry - 180_001)).toThrow();
    expect(() => requireLiveChallenge(challenge, expiry)).toThrow();
  });

  // Each row spoils one thing in a text that is otherwise valid.
  test.each([
    ['a line more', `${write()}\n`],
    ['other line ends', write().replaceAll('\n', '\r\n')],
    ['another id', write({ challenge: `Challenge: ${'d'.repeat(43)}` })],
    ['an unknown action', write({ action: 'Action: withdraw' })],
    ['a short label', write({ request: 'Request: 1234567' })],
    ['a control character', write({ request: 'Request: claim\u007f1234' })],
    ['an impossible time', write({ expires: 'Expires: 2026-13-01T00:00:00Z' })],
  ])('with %s is none', (_, text) => {
    expect(() => parse(text)).toThrow('MARUDO_MINING_INVALID_CHALLENGE');
  });

  test('may have a label of few characters but enough bytes, and no further field', () => {
    // Three characters of three bytes each make nine bytes, which is enough, while the seven bytes
    // of "1234567" above are too few.
    const challenge = write({ request: 'Request: 矿工号' });
    expect(parse(challenge)).toMatchObject({ challengeId: id });
    // The challenge is the valid one from above, so the extra field alone causes the refusal.
    expect(() => parseMiningChallenge({ challengeId: id, challenge, note: '' })).toThrow();
  });
});
