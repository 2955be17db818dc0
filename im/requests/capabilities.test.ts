/*
 * Drives startImCapabilities with a mocked request and fake timers, and checks when it asks again.
 * The capabilities module keeps its state across tests, so each test starts the following anew and
 * afterwards signs out and ends it.
 */
import { HttpStatusError } from '@/api/http/errors';
import * as reports from '@/api/log/captureError';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { getImCapabilitiesSnapshot, startImCapabilities } from './capabilities';
import { imRequest } from './imRequest';
import { setImRequestIdentity } from './requestIdentity';

jest.mock('./imRequest', () => ({ imRequest: jest.fn() }));

const OFFER = {
  wallet: true,
  redPackets: true,
  shop: true,
  paidInvitation: true,
  shopAppearance: true,
};
const request = jest.mocked(imRequest);
const refusal = (status: number) =>
  new HttpStatusError(status, { requestName: 'im', method: 'GET', url: '/capabilities' });
/**
 * The async variant also lets promises settle between timers; pass(0) is therefore enough for a
 * first answer to arrive.
 */
const pass = (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000);
const signInAs = (uid: string | null) => setImRequestIdentity(uid, getWalletCoreSessionScope());

let end: () => void;
beforeEach(() => {
  jest.useFakeTimers();
  request.mockReset().mockResolvedValue(OFFER);
  end = startImCapabilities();
});
afterEach(() => {
  // Signing out comes before end(), while the identity is still followed, so that what this user
  // left in the module is cleared for the next test.
  signInAs(null);
  end();
  jest.useRealTimers();
});

test('who comes back without a connection has everything again soon after it', async () => {
  const report = jest.spyOn(reports, 'captureError');
  signInAs('s1');
  await pass(0);
  setAppStatus('background');
  request.mockRejectedValue(new TypeError('Network request failed'));
  setAppStatus('active');
  await pass(45);
  expect(getImCapabilitiesSnapshot().wallet).toBe(false);
  // Several looks fail within the 45 seconds, but only the first failure of an outage is reported.
  expect(report).toHaveBeenCalledTimes(1);
  request.mockResolvedValue(OFFER);
  await pass(30);
  expect(getImCapabilitiesSnapshot().wallet).toBe(true);
  // mockClear forgets the calls but keeps the answer, so the next 300 seconds count from zero.
  request.mockClear();
  await pass(300);
  expect(request).not.toHaveBeenCalled();
});

// The number is how many requests follow within 15 seconds of the first. A 403 and an empty record
// are final answers; 503 and 429 may pass by themselves.
test.each([
  ['a refusal', () => Promise.reject(refusal(403)), 0],
  ['an answer that says nothing', () => Promise.resolve({}), 0],
  ['a service that is down', () => Promise.reject(refusal(503)), 1],
  ['a service that asks to wait', () => Promise.reject(refusal(429)), 1],
])('after %s', async (_case, answer, looks) => {
  request.mockImplementation(answer);
  signInAs('s1');
  await pass(0);
  request.mockClear();
  await pass(15);
  expect(request).toHaveBeenCalledTimes(looks);
});

test('nobody asks for a user who has left', async () => {
  request.mockRejectedValue(new TypeError('Network request failed'));
  signInAs('s1');
  await pass(15);
  signInAs(null);
  request.mockClear();
  await pass(300);
  expect(request).not.toHaveBeenCalled();
  signInAs('s2');
  await pass(0);
  expect(request).toHaveBeenCalledTimes(1);
  // s1 had already failed for a while, yet the second look for s2 comes within 10 seconds.
  await pass(10);
  expect(request).toHaveBeenCalledTimes(2);
});
