/*
 * Runs the reads of the user's identity and picture, and the activation, against one shared
 * standin. The tests depend on their order: the second one signs messaging in and fills
 * `socialUid`, which the later ones build on. Each change of the request identity therefore lasts
 * into the tests below it.
 */
import '@/tools/standin/startStandinForApp';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { getImBootstrap } from '@/im/requests/bootstrap';
import { createImIdentityScope, ensureImDeviceIdentity } from '@/im/requests/identity';
import { setImRequestIdentity } from '@/im/requests/requestIdentity';
import type { Standin } from '@/tools/standin/startStandin';
import { startStandinForApp } from '@/tools/standin/startStandinForApp';
import { getMarudoProfileAvatar } from './getMarudoProfileAvatar';
import { activateDappSocialIdentity, getDappSocialIdentity } from './socialIdentity';

const NOBODY = { activated: false };
let standin: Standin;
let socialUid: string;
beforeAll(async () => {
  standin = await startStandinForApp();
});
afterAll(() => standin.close());

test('where nobody messages, pages learn so without a request', async () => {
  setImRequestIdentity(null, await ensureWalletCoreSessionScope());
  // Emptied after the session is set up, so that the list holds only what the two reads send.
  standin.requests.length = 0;
  expect(await getDappSocialIdentity()).toEqual(NOBODY);
  expect(await getMarudoProfileAvatar()).toEqual({ available: false });
  expect(standin.requests).toEqual([]);
});

test('a page learns who the user is once messaging has let them in', async () => {
  const scope = await createImIdentityScope();
  // Unlike null, undefined lets the read go on to ask for the identity, which isn't usable yet.
  setImRequestIdentity(undefined, scope.session);
  expect(await getDappSocialIdentity()).toEqual(NOBODY);
  ({ socialUid } = await ensureImDeviceIdentity(scope));
  setImRequestIdentity(socialUid, scope.session);
  // Messaging knows the user now, but the activation is still missing; the same read succeeds
  // after getImBootstrap below.
  expect(await getDappSocialIdentity()).toEqual(NOBODY);
  standin.messaging.activation.isAvailable = false;
  await expect(getDappSocialIdentity()).rejects.toThrow('NATIVE_IM_ACTIVATION_STATUS_UNAVAILABLE');
  standin.messaging.activation.isAvailable = true;
  await getImBootstrap();
  expect(await getDappSocialIdentity()).toEqual({ activated: true, socialUid });
  // A connected and activated identity that may still be recovered counts as nobody.
  standin.messaging.identities.allowsRecovery = true;
  expect(await getDappSocialIdentity()).toEqual(NOBODY);
  standin.messaging.identities.allowsRecovery = false;
});

test.each([
  ['', ''],
  [' https://cdn.example/me.png ', 'https://cdn.example/me.png'],
  ['javascript:alert(1)', null],
  ['/me.png', null],
])('the picture "%s" is %j to a page', async (portraitUri, avatarUrl) => {
  Object.assign(standin.messaging.people.latest ?? {}, { portraitUri });
  const reading = getMarudoProfileAvatar();
  // Null marks the rows that must be refused.
  if (avatarUrl === null) {
    await expect(reading).rejects.toThrow('NATIVE_IM_PROFILE_INVALID_AVATAR');
  } else expect(await reading).toEqual({ available: true, avatarUrl });
});

test('an activation gives the user that it led to, or tells that the user has cancelled', async () => {
  expect(await activateDappSocialIdentity(async () => socialUid)).toEqual({ socialUid });
  const activate = (result: Promise<string>) => activateDappSocialIdentity(() => result);
  // This uid fits the pattern, so it is the comparison with the bootstrap that refuses it.
  await expect(activate(Promise.resolve('ZP00000000'))).rejects.toThrow('RESULT_MISMATCH');
  const cancelled = Promise.reject(new Error('NATIVE_IM_AUTH_CANCELLED'));
  await expect(activate(cancelled)).rejects.toMatchObject({ code: 4001 });
});

test('what was read for one user is not given to the next', async () => {
  const reading = getDappSocialIdentity();
  // The expectation is attached before the user changes, so that the rejection already has a
  // handler when it comes.
  const refused = expect(reading).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
  setImRequestIdentity('ZP00000000', await ensureWalletCoreSessionScope());
  await refused;
});
