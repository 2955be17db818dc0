/*
 * Runs wallet proofs, identity changes and reads against a standin service started afresh for each
 * test. The setup wipes stored state, opens a session scope, imports an EVM and a Tron key and
 * registers their addresses, so that `evm` and `tron` can prove themselves with both their local
 * and their registry ids. Tests then steer the service through faults, mocked challenges or its
 * switches, and look at `standin.requests` for what was really sent.
 */
import '@/tools/standin/startStandinForApp';
import { clearSession } from '@/api/wallet-core/session';
import { Network, WalletType } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import type { Standin } from '@/tools/standin/startStandin';
import { startStandinForApp } from '@/tools/standin/startStandinForApp';
import { WalletRegistry } from '@/tools/standin/wallet-core/wallets';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import {
  createImIdentityScope,
  ensureImDeviceIdentity,
  getImIdentity,
  type ImIdentityOperation,
  type ImIdentityScope,
  selectImIdentity,
} from './identity';
import { completeNativeImIdentityProof, type ImIdentityProofTarget } from './identityProof';
import { listImIdentityWallets, registerImIdentityWallet } from './identityWallets';

/**
 * Locks the imported keys and also answers the proofs, which is why another credential fails with
 * WRONG_PIN.
 */
const PIN = { kind: 'pin' as const, credential: '123456' };
const COMPLETE = '/wallet-app/v1/im/identity/complete';

let standin: Standin;
let scope: ImIdentityScope;
/** Of accounts on this phone that the registry knows. */
let evm: ReturnType<typeof targetOf>;
let tron: ReturnType<typeof targetOf>;

// The session is cleared before the scope is made: a scope is bound to the session of its
// creation, and every later proof would end as NATIVE_IM_IDENTITY_STALE.
beforeEach(async () => {
  resetSecureStore();
  await clearSession();
  await resetDatabase();
  standin = await startStandinForApp();
  scope = await createImIdentityScope();
  await importKey(Network.BSC, 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80');
  await importKey(Network.TRON, '59c6995e998f97a5a0044966f0945389dc9e86dae88c7a8412f4603b6b78690d');
  const accounts = await db.select().from(walletAccounts);
  // `Promise.all` keeps the order of the accounts, whichever registration ends first.
  const targets = await Promise.all(
    accounts.map(async ({ id, wallet_id, address }) => {
      const wallet = { name: 'K', source: 'imported', address } as const;
      const registered = await registerImIdentityWallet(wallet, scope);
      return targetOf(id, wallet_id, address, registered);
    }),
  );
  // Counts on one account for each imported key, read back in the order of the imports; the cast
  // checks neither.
  [evm, tron] = targets as [typeof evm, typeof tron];
});
afterEach(() => standin.close());

function importKey(privateKeyNetwork: Network, privateKey: string) {
  const security = { type: PIN.kind, pin: PIN.credential };
  const walletType = WalletType.PRIVATE_KEY;
  return createWalletV2({ name: 'K', walletType, privateKey, privateKeyNetwork, security });
}

/**
 * Joins the ids under which this phone knows an account with those the registry gave it, since a
 * proof needs both.
 */
function targetOf(
  accountId: string,
  walletId: string,
  address: string,
  { id: backendWalletId, addresses }: Awaited<ReturnType<typeof registerImIdentityWallet>>,
) {
  const walletAddressId = addresses[0]?.id ?? '';
  const proof = (target: ImIdentityProofTarget['target']) => ({
    accountId,
    walletId,
    address,
    scope,
    target,
  });
  return {
    address,
    walletAddressId,
    // Without a `socialUid` the proof accepts whatever identity the challenge leads to; "bind"
    // passes one to have it compared.
    prove: (operation: ImIdentityOperation, socialUid?: string, authentication = PIN) =>
      completeNativeImIdentityProof(
        proof({ operation, walletAddressId, socialUid }),
        authentication,
      ),
    // The legacy proof names the wallet in the registry, where the others name its address.
    proveLegacy: () =>
      completeNativeImIdentityProof(proof({ operation: 'legacy', backendWalletId }), PIN),
  };
}

test('each wallet proves its own identity, and the device returns to a proved one without a signature', async () => {
  expect(await getImIdentity(scope)).toMatchObject({ connected: false });
  const first = await evm.prove('connect');
  expect(first?.wallets).toMatchObject([{ namespace: 'evm', address: evm.address }]);
  const second = await tron.prove('switch');
  expect(second?.wallets).toMatchObject([{ namespace: 'tron', address: tron.address }]);
  expect(second?.socialUid).not.toBe(first?.socialUid);

  // The second argument is the identity the device is leaving, here the Tron wallet's.
  const back = await selectImIdentity(evm.walletAddressId, second?.socialUid ?? '', scope);
  expect(back).toEqual(first);
  expect(await getImIdentity(scope)).toEqual(first);
  // From here on the service wants a proof even for a wallet that has already given one, which
  // `selectImIdentity` reports as null.
  standin.messaging.proofs.asksAlways = true;
  expect(await selectImIdentity(tron.walletAddressId, back?.socialUid ?? '', scope)).toBeNull();
});

test("a device's own identity takes its first wallet, and only that identity", async () => {
  const { socialUid, deviceIdentity } = await ensureImDeviceIdentity(scope);
  expect(deviceIdentity).toBe(true);
  // The challenge leads to the device's own identity, not to the one named here, so the proof
  // stops before anything is signed and the identity is still free for the bind below.
  await expect(evm.prove('bind', 'ZP00000000')).rejects.toThrow(
    'NATIVE_IM_IDENTITY_CHALLENGE_MISMATCH',
  );
  // The id stays while `deviceIdentity` turns false: an identity with a wallet can't be the
  // device's own any more.
  expect(await evm.prove('bind', socialUid)).toMatchObject({ socialUid, deviceIdentity: false });
});

test('a new wallet is prepared without becoming the one in use', async () => {
  const current = await evm.prove('connect');
  // `prepared` is accepted only as the result of "prepare-social"; the read below would throw if
  // its answer carried it.
  expect(await tron.prove('prepare-social')).toMatchObject({ prepared: true });
  expect(await getImIdentity(scope)).toEqual(current);
});

test('a proof counts when only its answer got lost, and fails when it never arrived', async () => {
  // The completion never reaches the service, so the identity read afterwards shows no bound
  // wallet and the first error is thrown on.
  standin.faults.add({ path: COMPLETE, status: 0, times: 1 });
  await expect(evm.prove('connect')).rejects.toThrow('Network request failed');
  // Now the service does its work and only the answer is lost. The read that follows finds the
  // challenge's identity with this wallet in it, and that becomes the result.
  standin.faults.add({ path: COMPLETE, loseAnswer: true, times: 1 });
  expect(await evm.prove('connect')).toMatchObject({ connected: true });
});

test('a wrong PIN proves nothing, and neither does one that comes too late', async () => {
  const wrong = { kind: PIN.kind, credential: '000000' };
  await expect(evm.prove('connect', undefined, wrong)).rejects.toThrow('WRONG_PIN');
  // The credential is read only after the challenge has been received and accepted, so the getter
  // lets time pass in the middle of a proof, as a slow user would.
  const late = {
    kind: PIN.kind,
    get credential() {
      // Moving on by exactly the challenge's life is enough, as a challenge whose end equals the
      // present counts as expired.
      advanceClock(standin.messaging.proofs.challengeLife);
      return PIN.credential;
    },
  };
  await expect(evm.prove('connect', undefined, late)).rejects.toThrow(
    'NATIVE_IM_IDENTITY_CHALLENGE_EXPIRED',
  );
  // Both attempts fail before the signature would be sent.
  expect(standin.requests.some(({ path }) => path === COMPLETE)).toBe(false);
});

test('a service that asks for the signature of another text gets none', async () => {
  const { proofs } = standin.messaging;
  // The text speaks of wallet ownership, but its operation isn't one that messaging may have
  // signed.
  const message = 'Zanthorel funds wallet ownership\nOperation: funds-login';
  // Taken before the spy replaces the method; looked up later, it would be the mock calling
  // itself.
  const challenge = proofs.challenge.bind(proofs);
  // The address, ids and expiry stay genuine, so that only the text can cause the refusal.
  jest.spyOn(proofs, 'challenge').mockImplementation((...request) => ({
    ...challenge(...request),
    message,
  }));
  await expect(evm.prove('connect')).rejects.toThrow('NATIVE_IM_IDENTITY_INVALID_CHALLENGE');

  const registry = jest.spyOn(WalletRegistry.prototype, 'challengeOwner');
  // The far expiry rules out lateness as the reason for the refusal.
  registry.mockReturnValue({ challenge: 'c', message, expiresAt: '2999-01-01T00:00:00Z' });
  await expect(evm.proveLegacy()).rejects.toThrow('NATIVE_IM_IDENTITY_INVALID_CHALLENGE');
  // This spy sits on the class's prototype, which outlives the test's standin.
  registry.mockRestore();
});

test('a read waits for the change that is under way', async () => {
  standin.faults.add({ path: COMPLETE, delay: 50 });
  const proof = evm.prove('connect');
  // Polls until the completion has reached the service. Only then is it certain that the change
  // holds the queue when the read begins.
  while (!standin.requests.some(({ path }) => path === COMPLETE)) {
    await new Promise((resolve) => setTimeout(resolve, 1));
  }
  // The read starts while the completion is still delayed; without its turn in the queue it could
  // tell of a device that isn't connected yet.
  expect(await getImIdentity(scope)).toEqual(await proof);
});

test('where the service knows no identities, the registry hears who owns a wallet', async () => {
  standin.messaging.identities.isOffered = false;
  expect(await getImIdentity(scope)).toBeNull();
  expect(await evm.proveLegacy()).toBeNull();
  const [wallet] = await listImIdentityWallets(scope);
  expect(wallet?.addresses[0]?.ownershipVerifiedAt).toBeTruthy();

  // Left running while the session ends. The scope is checked before the failure is looked at, so
  // this 404 doesn't become null as the one above did.
  const late = getImIdentity(scope);
  await clearSession();
  await expect(late).rejects.toThrow('NATIVE_IM_IDENTITY_STALE');
});
