/*
 * Runs the ownership check with a real signature, made by the account that `beforeAll` creates in
 * the database. The registry is an array: registering appends a record and verifying replaces one
 * by a proved copy, so the next listing shows the effect. `ensure` builds the scope from the
 * stored account and answers the unlock with its PIN. The tests vary the starting records, the
 * challenge and what happens before the unlock.
 */
import type { OwnershipChallenge, RegisteredWallet } from '@/api/wallet-core/walletRegistry';
import { WalletType } from '@/config/network';
import { clock } from '@/platform/clock/clock';
import { advanceClock } from '@/platform/clock/clock.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { ensureWalletOwnership, hasVerifiedWalletAddress } from './ensureWalletOwnership';

const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';
const OTHER = '0x70997970c51812dc3a010c7d01b50e0d17dc79c8';
const VERIFIED = '2026-01-02T03:04:05Z';

/**
 * The upper-case digits require addresses to be compared without regard to case. With `OTHER` as
 * `first` the record holds two addresses, and `ADDRESS`, the only one that can get the date, comes
 * second; by default the set leaves a single entry.
 */
function record(id: string, ownershipVerifiedAt: string | null, first = ADDRESS): RegisteredWallet {
  const addresses = [...new Set([first, ADDRESS])].map((address) => ({
    id: null,
    namespace: 'evm',
    address: address.toUpperCase().replace('0X', '0x'),
    ownershipVerifiedAt: address === ADDRESS ? ownershipVerifiedAt : null,
  }));
  return { id, status: 'active', source: 'imported', isDefault: false, addresses };
}

/** A backend that believes every signature. */
function createRegistry(wallets: RegisteredWallet[], change: Partial<OwnershipChallenge> = {}) {
  // The title's letter case differs from the expected text and still has to match. `change` comes
  // last, so a changed `challenge` no longer agrees with the message, which keeps `c1`.
  return {
    listWallets: jest.fn(async () => wallets),
    registerWallet: jest.fn(async () => wallets.push(record('new', null))),
    requestWalletOwnershipChallenge: jest.fn(async (id: string) => ({
      challenge: 'c1',
      message: `ZANTHOREL wallet ownership verification\nWallet ID: ${id}\nAddress: ${ADDRESS}\nChallenge: c1`,
      expiresAt: new Date(clock.now() + 60_000).toISOString(),
      ...change,
    })),
    verifyWalletOwnership: jest.fn(async (id: string, _signature: string) => {
      const index = wallets.findIndex((wallet) => wallet.id === id);
      wallets.splice(index, 1, record(id, VERIFIED));
    }),
  };
}

async function ensure(
  api: ReturnType<typeof createRegistry>,
  changes: { identity?: 'account-address'; beforeUnlock?: () => void } = {},
) {
  const [account] = await db.select().from(walletAccounts);
  const scope = {
    walletId: account?.wallet_id ?? '',
    accountId: account?.id ?? '',
    address: ADDRESS,
    requireCurrent: () => undefined,
  };
  await ensureWalletOwnership({
    scope,
    api,
    errorPrefix: 'SWAP',
    identity: changes.identity,
    authenticate: (run) => {
      changes.beforeUnlock?.();
      return run({ kind: 'pin', credential: '1' });
    },
  });
}

beforeAll(async () => {
  await resetDatabase();
  await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    security: { type: 'pin', pin: '1' },
  });
});

test('an unknown address is registered, proved and then left alone', async () => {
  // The proved record is deleted and so does not count. The first run adds `new` and proves it;
  // the second finds the proof and stops before any challenge.
  const api = createRegistry([record('gone', VERIFIED)].map((w) => ({ ...w, status: 'deleted' })));
  await ensure(api);
  await ensure(api);
  expect(api.registerWallet).toHaveBeenCalledTimes(1);
  expect(api.verifyWalletOwnership.mock.calls).toEqual([
    ['new', expect.stringMatching(/^0x[0-9a-f]{130}$/)],
  ]);
});

test('several records of one address are ambiguous, unless the account decides', async () => {
  // Both hold the address without a proof, but only `b` lists it first, so the account rule picks
  // `b`.
  const unproved = () => createRegistry([record('a', null, OTHER), record('b', null)]);
  await expect(ensure(unproved())).rejects.toThrow('SWAP_WALLET_AMBIGUOUS');
  const api = unproved();
  await ensure(api, { identity: 'account-address' });
  expect(api.verifyWalletOwnership.mock.calls[0]?.[0]).toBe('b');

  // A proof outranks the place in the list: `a` has the address first, but `b` has it proved.
  const proved = createRegistry([record('a', null), record('b', VERIFIED, OTHER)]);
  await ensure(proved, { identity: 'account-address' });
  expect(proved.requestWalletOwnershipChallenge).not.toHaveBeenCalled();
  // Here the address is neither proved nor first in any record, so the account rule finds nothing
  // to choose.
  const foreign = createRegistry([record('a', null, OTHER), record('b', null, OTHER)]);
  await expect(ensure(foreign, { identity: 'account-address' })).rejects.toThrow(
    'SWAP_WALLET_AMBIGUOUS',
  );
});

test.each<[string, Partial<OwnershipChallenge>]>([
  ['another text', { message: 'Send everything' }],
  ['another challenge', { challenge: 'c2' }],
  ['no valid end', { expiresAt: 'soon' }],
])('a challenge with %s is never signed', async (_name, change) => {
  const api = createRegistry([record('a', null)], change);
  await expect(ensure(api)).rejects.toThrow('SWAP_OWNERSHIP_EXPIRED');
  expect(api.verifyWalletOwnership).not.toHaveBeenCalled();
});

test('a challenge that expires while the PIN is asked for is not signed', async () => {
  const api = createRegistry([record('a', null)]);
  // The challenge ends 60,000 ms ahead and passes the check before the unlock; then the clock
  // reaches that end, which already counts as expired.
  await expect(ensure(api, { beforeUnlock: () => advanceClock(60_000) })).rejects.toThrow(
    'SWAP_OWNERSHIP_EXPIRED',
  );
  expect(api.verifyWalletOwnership).not.toHaveBeenCalled();
});

test('a backend that does not take the proof is reported', async () => {
  const api = createRegistry([record('a', null)]);
  // The call succeeds but the record stays unproved, which only the second listing shows.
  api.verifyWalletOwnership.mockImplementation(async () => undefined);
  await expect(ensure(api)).rejects.toThrow('SWAP_WALLET_NOT_VERIFIED');
  expect(hasVerifiedWalletAddress([record('a', 'yesterday')], ADDRESS)).toBe(false);
});
