/*
 * Checks launches of the stock pages against a fake backend: which registered wallet entry is
 * used, what is posted, how the answer is read or refused, and when a launch is tried again. A
 * wallet list with two proved entries is set up before each test. The helper ask() sets the answer
 * to the launch and records the posted bodies, so tests can tell what was sent and that nothing
 * was.
 */
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { PELVASTRA_PRODUCTION_ORIGIN } from '@/config/deployment';
import { productionEnvConfig } from '@/config/environmentRecords';
import { requestPelvastraLaunch } from './launchApi';
import { describePelvastraLaunchError } from './launchErrors';
import { recoverPelvastraLaunch } from './recoverPelvastraLaunch';
import { findVerifiedPelvastraWalletAddressId } from './stockWallet';
import type { PelvastraLaunchResult } from './types';

/**
 * Mixed case, while the registry entries hold it in lower case, so a match has to ignore case.
 */
const ADDRESS = '0xAbCdef0123456789abcdef0123456789ABCDEF01';
const LAUNCH = '/wallet-app/v1/pelvastra/launch';
const PRODUCTION = productionEnvConfig.zantAppApiBaseUrl;
const backend = startBackend();
const entry = (id: string, changes = {}) => ({
  id,
  namespace: 'evm',
  address: ADDRESS.toLowerCase(),
  ownershipVerifiedAt: '2026-01-02T03:04:05Z',
  ...changes,
});
const wallet = (addresses: object[], changes = {}) => ({
  id: '1',
  status: 'active',
  source: 'created',
  addresses,
  ...changes,
});

let bodies: unknown[];
beforeEach(() => {
  bodies = [];
  backend.on('/wallet-app/v1/wallets', () =>
    success({ list: [wallet([entry('12'), entry('9')])] }),
  );
});

/** Asks for a launch that the service answers so. */
async function ask(answer: object, baseUrl = PRODUCTION, more = {}) {
  backend.on(LAUNCH, ({ body }) => {
    bodies.push(JSON.parse(body));
    return success(answer);
  });
  return requestPelvastraLaunch({ address: ADDRESS, baseUrl, requireCurrent: () => {}, ...more });
}

const page = (origin = PELVASTRA_PRODUCTION_ORIGIN) => ({
  launchUrl: `${origin}/?ssoToken=a&userCode=u1`,
  externalUid: '77',
});

test('the smallest proved entry of an own, active wallet stands for the address', () => {
  const find = (...wallets: ReturnType<typeof wallet>[]) =>
    findVerifiedPelvastraWalletAddressId(wallets as never, ADDRESS);
  // By number 9 comes before 12, though as text 12 and 012 would come first; the entry with a
  // leading zero isn't chosen either.
  expect(find(wallet([entry('12'), entry('9'), entry('012')]))).toBe('9');
  expect(find(wallet([entry('9', { ownershipVerifiedAt: null })]))).toBeNull();
  expect(find(wallet([entry('9', { namespace: 'tron' })]))).toBeNull();
  expect(find(wallet([entry('9')], { status: 'removed' }))).toBeNull();
  expect(find(wallet([entry('9')], { source: 'watched' }))).toBeNull();
});

test('a launch is asked for the proved wallet and read field by field', async () => {
  const result = await ask({
    ...page(),
    pageRevision: 'r.1',
    depositVersion: 1,
    withdrawalVersion: '1',
    standardWebViewVersion: 1,
  });
  // The lower of the two listed ids is posted, and production adds skipEmail without an e-mail
  // question before.
  expect(bodies).toEqual([{ walletAddressId: '9', skipEmail: true }]);
  expect(result).toEqual({
    status: 'ready',
    launch: { uri: page().launchUrl, origin: PELVASTRA_PRODUCTION_ORIGIN },
    owner: expect.anything(),
    walletAddressId: '9',
    walletAddress: ADDRESS.toLowerCase(),
    externalUid: '77',
    pageRevision: 'r.1',
    depositVersion: 1,
  });
});

// A link needs the right origin and an externalUid. A link together with a status is ambiguous,
// and "ready" is a status of the app's own result, not one that is accepted from the service.
test.each([
  ['INVALID_LAUNCH_URL', { ...page('https://other.example') }],
  ['INVALID_LAUNCH_URL', { ...page(), externalUid: undefined }],
  ['INVALID_LAUNCH_URL', {}],
  ['AMBIGUOUS_LAUNCH_RESPONSE', { ...page(), status: 'account_required' }],
  ['UNKNOWN_LAUNCH_STATUS', { status: 'ready' }],
  ['INVALID_EMAIL_DOMAINS', { status: 'email_required', emailDomains: ['UPPER.example'] }],
])('%s: the answer %j is refused', async (code, answer) => {
  const error = await ask(answer).catch((reason) => reason);
  expect(describePelvastraLaunchError(error)).toEqual({ stage: 'launch-response', code });
});

test('going on without an e-mail is for the wallet that was asked, and only where it may', async () => {
  const gate = (changes = {}) =>
    ask({ status: 'email_required', emailDomains: ['mail.example'], ...changes });
  const skippedGate = await gate({ zanthorelEmailOnly: true });
  // Empties the record of the wallet list and the launch that the gate itself asked for, so what
  // follows shows that going on doesn't list wallets again.
  backend.takePaths();
  await ask(page(), PRODUCTION, { skippedGate });
  expect(backend.takePaths()).toEqual(['/pelvastra/launch']);
  expect(bodies.at(-1)).toEqual({ walletAddressId: '9', skipEmail: true });
  // Without zanthorelEmailOnly the gate's wallet was never remembered, so the request ends before
  // anything is posted.
  await expect(ask(page(), PRODUCTION, { skippedGate: await gate() })).rejects.toThrow(
    'PELVASTRA_EMAIL_CONTINUATION_INVALID',
  );
});

test('without a proved entry nothing is launched', async () => {
  backend.on('/wallet-app/v1/wallets', () => success({ list: [] }));
  await expect(ask(page())).rejects.toThrow('PELVASTRA_VERIFIED_WALLET_REQUIRED');
  // The answer was a usable page, so empty bodies prove that the launch was never posted.
  expect(bodies).toEqual([]);
});

describe('a busy service', () => {
  beforeEach(() => jest.useFakeTimers());
  afterEach(() => jest.useRealTimers());

  const busy = { status: 'partner_unavailable' } as PelvastraLaunchResult;
  const start = (launch: () => Promise<PelvastraLaunchResult>, isProduction = true) => {
    const abort = new AbortController();
    const { signal } = abort;
    const ending = recoverPelvastraLaunch({
      launch,
      requireCurrent: () => {},
      signal,
      isProduction,
    });
    // Handled at once, since a rejection while the timers are advanced would otherwise count as
    // unhandled.
    return { abort, ending: ending.catch((error: Error) => error.message) };
  };

  test('is asked once more after a while, and no third time', async () => {
    const launch = jest.fn(async () => busy);
    const { ending } = start(launch);
    // The second attempt is due at 10,250 ms: one call at 10,249, two a millisecond later.
    await jest.advanceTimersByTimeAsync(10_249);
    expect(launch).toHaveBeenCalledTimes(1);
    await jest.advanceTimersByTimeAsync(1);
    expect(await ending).toBe(busy);
    expect(launch).toHaveBeenCalledTimes(2);
  });

  test('is left alone once nobody waits any more', async () => {
    const launch = jest.fn(async () => busy);
    const { abort, ending } = start(launch);
    await jest.advanceTimersByTimeAsync(5000);
    abort.abort();
    expect(await ending).toBe('PELVASTRA_SELECTION_CHANGED');
    await jest.advanceTimersByTimeAsync(20_000);
    expect(launch).toHaveBeenCalledTimes(1);
  });
});

// Both steps can be refused with the same code, but only the launch itself is asked again.
test.each([
  ['a rate limit at the launch', LAUNCH, refusal(40006), true],
  ['a rate limit at the registry', '/wallet-app/v1/wallets', refusal(40006), false],
  ['another refusal', LAUNCH, refusal(40001), false],
])('%s is worth another try: %s', async (_name, path, answer, expected) => {
  backend.on(path, () => answer);
  const abort = new AbortController();
  const ending = recoverPelvastraLaunch({
    launch: async () => {
      // The wait for another try then ends at once.
      abort.abort();
      return requestPelvastraLaunch({
        address: ADDRESS,
        baseUrl: PRODUCTION,
        requireCurrent: () => {},
      });
    },
    requireCurrent: () => {},
    signal: abort.signal,
    isProduction: true,
  });
  // The message shows which way was taken: a retry meets the aborted signal in its wait, while
  // anything else passes the first error on.
  await expect(ending).rejects.toThrow(
    expected ? 'PELVASTRA_SELECTION_CHANGED' : 'PELVASTRA_LAUNCH_FAILED',
  );
});
