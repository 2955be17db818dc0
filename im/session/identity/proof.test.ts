/*
 * Runs the proof store against a simulated backend and wallets from the vault, through biometrics,
 * PIN and password. Where a credential is needed, a test starts the proof, waits until the dialog
 * opens and only then submits, because a credential without a waiting target is ignored. Both the
 * promise and the store's state are checked, as they end separately.
 */
import '@/tools/standin/startStandinForApp';
import { Network, WalletType } from '@/config/network';
import { createImIdentityScope } from '@/im/requests/identity';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import {
  PIN,
  startIdentityWorld,
  until,
} from '@/tools/standin/messaging/testing/startIdentityWorld';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { createWallet } from '@/wallet/vault/createWallet';
import { unlockWithPin } from '@/wallet/vault/unlockWallet';
import { bindBiometrics } from '@/wallet/vault/walletProtection';
import { ensureImIdentityCandidateAddress, type ImIdentitySigner } from './candidates';
import { createNativeImIdentityProof } from './proof';

let world: Awaited<ReturnType<typeof startIdentityWorld>>;
beforeEach(async () => {
  // The first test leaves the device owner refusing biometrics, which would carry over to the next
  // test.
  resetDeviceOwner();
  world = await startIdentityWorld();
});
afterEach(() => world.standin.close());

/**
 * Builds for a connect what prepareSelectedProof returns, without a resolution. Each call creates
 * its own scope.
 */
async function prepare({ account, wallet }: ImIdentitySigner) {
  const scope = await createImIdentityScope();
  const walletAddressId = await ensureImIdentityCandidateAddress({ account, wallet }, scope);
  const target = { operation: 'connect', walletAddressId } as const;
  return { accountId: account.id, walletId: wallet.id, address: account.address, scope, target };
}

test('biometrics prove a wallet without a dialog, and its PIN does when the user refuses them', async () => {
  const { first } = world;
  await bindBiometrics(first.wallet.id, await unlockWithPin(first.wallet.id, PIN));
  const proof = createNativeImIdentityProof(() => undefined);
  expect(await proof.startAndWait(() => prepare(first))).toMatchObject({ connected: true });

  setDeviceOwner({ answer: 'cancelled' });
  const second = proof.startAndWait(() => prepare(first));
  // The promise stays pending through the refusal; the proof goes on with the PIN instead of
  // failing.
  await until(() => proof.state.getState().credentialModalOpen);
  expect(proof.state.getState().credentialKind).toBe('pin');
  // The second proof still has its waiter, so this one is turned away at once and leaves the
  // dialog as it is.
  const third = proof.startAndWait(() => prepare(first));
  await expect(third).rejects.toThrow('NATIVE_IM_IDENTITY_BUSY');
  await proof.submitCredential(PIN);
  expect(await second).toMatchObject({ connected: true });
});

test('a wallet of the older security version is proved by its password', async () => {
  const { id } = await createWallet({
    name: 'Old',
    password: 'secret-1',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: '7c852118294e51e653712a81e05800f419141751be58f605c371e15141b007a6',
  });
  // createWallet yields the id here; the account and wallet records are read from the cache, which
  // has to be loaded again to include them.
  await loadWalletCache();
  const { wallets, walletAccounts } = getWalletCacheSnapshot();
  const wallet = wallets.find((each) => each.id === id);
  const account = walletAccounts.find(
    (each) => each.wallet_id === id && each.network === Network.ETHEREUM,
  );
  if (!wallet || !account) throw new Error('No old wallet');
  const proof = createNativeImIdentityProof(() => undefined);
  const result = proof.startAndWait(() => prepare({ account, wallet }));
  await until(() => proof.state.getState().credentialModalOpen);
  // A wrong password keeps the target, so the same promise can still be fulfilled by the next
  // submission.
  await proof.submitCredential('secret-2');
  expect(proof.state.getState()).toMatchObject({
    credentialKind: 'password',
    credentialErrorCode: 'invalid-credential',
  });
  await proof.submitCredential('secret-1');
  expect(await result).toMatchObject({ connected: true });
});

test('an owner that refuses the result leaves nobody waiting', async () => {
  // The callback throws after the proof succeeded, when the target is already cleared. The run
  // therefore ends through finish, which rejects the waiter.
  const proof = createNativeImIdentityProof(() => {
    throw new Error('NATIVE_IM_IDENTITY_RESULT_MISMATCH');
  });
  const result = proof.startAndWait(() => prepare(world.first));
  await until(() => proof.state.getState().credentialModalOpen);
  // Not awaited, because the result is rejected while the submission still runs and needs its
  // handler by then.
  void proof.submitCredential(PIN);
  await expect(result).rejects.toThrow('RESULT_MISMATCH');
  expect(proof.state.getState()).toMatchObject({
    credentialModalOpen: false,
    credentialErrorCode: 'verification-failed',
  });
});
