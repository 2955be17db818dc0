/*
 * Runs the device trust requests against the service that `startIdentityWorld` starts, with the
 * app's own validation and signing. One test follows a change through to its effect on the
 * session. The other alters a valid challenge in one respect at a time and expects the validator
 * to refuse it.
 */
import '@/tools/standin/startStandinForApp';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { reverifyWalletCoreSessionWithDevice } from '@/api/wallet-core/sessionRecovery';
import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { registerWallet } from '@/api/wallet-core/walletRegistry';
import { PIN, startIdentityWorld } from '@/tools/standin/messaging/testing/startIdentityWorld';
import { signWalletOwnershipChallenge } from '@/wallet/signing/signWalletOwnershipChallenge';
import {
  completeDeviceTrustAction,
  createDeviceTrustAction,
  listTrustedDevices,
} from './deviceTrust';
import { type DeviceTrustAction, validateDeviceTrustActionChallenge } from './deviceTrustChallenge';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
let walletAddressId: string;
// A new world for each test matters because revoking the own installation ends the session.
beforeEach(async () => {
  world = await startIdentityWorld();
  const { address } = world.first.account;
  const { addresses } = await registerWallet({ name: 'Mine', source: 'created', address });
  walletAddressId = addresses[0]?.id ?? '';
});
afterEach(() => world.standin.close());

/**
 * Returns the challenge unchecked, along with what it has to match, so that a test can alter it
 * before validation.
 */
async function askFor(action: DeviceTrustAction, targetDeviceId: string) {
  const request = { walletAddressId, targetDeviceId, action };
  const owner = await ensureWalletCoreSessionScope();
  const normalizedAddress = world.first.account.address.toLowerCase();
  return {
    challenge: (await createDeviceTrustAction(request)) as Record<string, string>,
    expected: { ...request, owner, normalizedAddress },
  };
}

async function change(action: DeviceTrustAction, targetDeviceId: string) {
  const asked = await askFor(action, targetDeviceId);
  // Widened to unknown, so that the fields used below get their types from the validator.
  const challenge: unknown = asked.challenge;
  validateDeviceTrustActionChallenge(challenge, asked.expected);
  const { account, wallet } = world.first;
  const signature = await signWalletOwnershipChallenge({
    accountId: account.id,
    walletId: wallet.id,
    expectedAddress: account.address,
    message: challenge.message,
    authentication: { kind: 'pin', credential: PIN },
    // Nothing changes the scope between these steps, so there is nothing to check.
    requireCurrent: () => undefined,
  });
  return completeDeviceTrustAction(challenge.challengeId, signature);
}

test('an owner trusts another installation and revokes the own one, which has to sign in anew', async () => {
  const { devices } = await listTrustedDevices(walletAddressId);
  const own = devices.find(({ current }) => current)?.deviceId ?? '';
  const other = devices.find(({ current }) => !current)?.deviceId ?? '';
  // Trusting makes the other installation familiar first, and not yet trusted.
  expect(await change('trust', other)).toMatchObject({ familiar: true, trusted: false });
  expect(await change('revoke', own)).toMatchObject({ current: true, revoked: true });
  // Completing the own revocation has recorded this status, so the list below is refused until the
  // session is verified anew. The same installation then returns under its old id, no longer
  // revoked.
  expect(getWalletCoreSessionScope().terminalStatus).toBe('disabled_or_revoked');
  await expect(listTrustedDevices(walletAddressId)).rejects.toThrow();
  await reverifyWalletCoreSessionWithDevice();
  const { devices: later } = await listTrustedDevices(walletAddressId);
  expect(later).toMatchObject([{ deviceId: own, revoked: false }, { deviceId: other }]);
});

test('a text that is good for anything else is not signed', async () => {
  const { challenge, expected } = await askFor('revoke', '7001');
  const { message = '', expiresAt = '' } = challenge;
  const end = Date.parse(expiresAt);
  // Gives back a function instead of a result, because `toThrow` has to make the call itself.
  const check = (changes: object, now?: number) => () =>
    validateDeviceTrustActionChallenge({ ...challenge, ...changes }, expected, now);
  // Exactly 600,000 ms, or ten minutes, before its end the challenge passes. One millisecond
  // earlier it is refused, and so it is at the end itself.
  expect(check({}, end - 600_000)).not.toThrow();
  // Besides the two times, these cover an id of the wrong type with the same digits, another
  // action, an added line break, another device in the text, and an end in the text that is 1 ms
  // off the field.
  for (const refused of [
    check({}, end - 600_001),
    check({}, end),
    check({ walletAddressId: Number(walletAddressId) }),
    check({ action: 'trust' }),
    check({ message: `${message}\n` }),
    check({ message: message.replace('device:7001', 'device:7002') }),
    check({ message: message.replace(expiresAt, new Date(end + 1).toISOString()) }),
  ]) {
    expect(refused).toThrow('DEVICE_TRUST_CHALLENGE_SCOPE_MISMATCH');
  }
});
