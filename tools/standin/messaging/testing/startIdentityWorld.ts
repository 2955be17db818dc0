/*
 * Prepares a clean phone for identity tests: it empties the stores, starts the service, creates
 * wallets from fixed keys and offers signers for them. The clearing comes first, so nothing from
 * an earlier test is left when the wallets are made. Signers are looked up in a snapshot of the
 * wallet cache, which is why the cache is loaded after the last wallet is created.
 */
import '../../startStandinForApp';
import { clearSession } from '@/api/wallet-core/session';
import { Network, WalletType } from '@/config/network';
import type { ImIdentitySigner } from '@/im/session/identity/candidates';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { getWalletCacheSnapshot } from '@/wallet/cache/walletCacheStore';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { startStandinForApp } from '../../startStandinForApp';

/**
 * Exported because the identity proof must be given the same PIN that the wallets were created
 * with.
 */
export const PIN = '123456';
export const IDENTITY_PATH = '/wallet-app/v1/im/identity';

const KEYS = [
  [Network.BSC, 'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80'],
  [Network.ETHEREUM, '59c6995e998f97a5a0044966f0945389dc9e86dae88c7a8412f4603b6b78690d'],
  [Network.TRON, '5de4111afa1a4b94908f83103eb1f1706367c2e68ca870fc3fb9a804cdab365a'],
] as const;

/** For tests: a phone with three wallets that nobody knows yet, and a messaging service. */
export async function startIdentityWorld() {
  resetSecureStore();
  await clearSession();
  await resetDatabase();
  const standin = await startStandinForApp();
  // Awaited one at a time, so the wallets are created in the order of the list.
  for (const [privateKeyNetwork, privateKey] of KEYS) {
    const security = { type: 'pin', pin: PIN } as const;
    const walletType = WalletType.PRIVATE_KEY;
    await createWalletV2({ name: 'W', walletType, privateKey, privateKeyNetwork, security });
  }
  await loadWalletCache();
  // The snapshot is taken once; wallets added later by a test are not found by signerOn.
  const { wallets, walletAccounts } = getWalletCacheSnapshot();
  // The index counts only accounts on the given network, from 0. The second signer uses index 1,
  // so the cache must hold two Ethereum accounts or the start itself throws.
  const signerOn = (network: Network, index = 0) => {
    const account = walletAccounts.filter((each) => each.network === network)[index];
    const wallet = wallets.find(({ id }) => id === account?.wallet_id);
    if (!account || !wallet) throw new Error(`No account on ${network}`);
    return { account, wallet } satisfies ImIdentitySigner;
  };
  const { messaging } = standin;

  // Taking the calls empties the whole request log, including requests to other paths, which are
  // dropped. The common prefix is cut off, so a POST to the identity path followed by "/x" is
  // given as "POST /x".
  return {
    standin,
    first: signerOn(Network.ETHEREUM),
    second: signerOn(Network.ETHEREUM, 1),
    tron: signerOn(Network.TRON),
    /** Whom the service takes for the owner of an account. */
    ownerOf: ({ account }: ImIdentitySigner) =>
      messaging.identities.ownerOf({
        namespace: account.network === Network.TRON ? 'tron' : 'evm',
        address: account.address,
      })?.socialUid,
    /** What the identity service was asked since the last call. */
    takeCalls: () =>
      standin.requests
        .splice(0)
        .filter(({ path }) => path.startsWith(IDENTITY_PATH))
        .map(({ method, path }) => `${method} ${path.slice(IDENTITY_PATH.length)}`),
  };
}

/** Until what the test waits for has come about. */
export async function until(isTrue: () => unknown): Promise<void> {
  // Looks again every 5 ms and has no limit of its own, so a condition that never comes true is
  // ended only by the test's timeout.
  while (!isTrue()) await new Promise((resolve) => setTimeout(resolve, 5));
}
