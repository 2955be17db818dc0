/*
 * Checks how an account's address becomes the id that the registry has for it, and how a network
 * becomes a chain number. The three registry calls are spied on, so each test sets what the
 * registry holds and can count the requests. The tested module remembers ids between calls, so
 * every test gets a server address of its own and starts with none remembered.
 */
import * as registry from '@/api/wallet-core/walletRegistry';
import { Network } from '@/config/network';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';

/**
 * Jest lifts the mock factory above the rest of the code and lets it use outside names only if
 * they begin with "mock". The url is read at each call, so a test can change servers midway.
 */
const mockServer = { url: '' };
jest.mock('@/config/environment', () => ({
  ...jest.requireActual('@/config/environment'),
  getAppApiBaseUrl: () => mockServer.url,
}));

import { resolveBackendWalletId, resolveChainId } from './backendWalletId';

const registered = (id: string, ...addresses: string[]) =>
  ({ id, addresses: addresses.map((address) => ({ address })) }) as registry.RegisteredWallet;

const list = jest.spyOn(registry, 'listWallets');
const register = jest.spyOn(registry, 'registerWallet');
const registerAll = jest.spyOn(registry, 'registerWalletsBatch');

/**
 * The empty name leads to the fallback "Wallet" in the registrations below.
 */
const first = accountRow('made', 'AA', { name: '' });
const second = accountRow('imported', 'BB', { name: 'Second' });

let count = 0;
beforeEach(() => {
  // Drops the answers along with the recorded calls, so no resolved value reaches the next test.
  jest.resetAllMocks();
  count += 1;
  mockServer.url = `https://server-${count}.example`;
  // The third account repeats the first one's address in lower case, and a batch must not contain
  // it twice.
  useWalletCacheStore.setState({
    wallets: [walletRow('made', { ext: { onboardingSource: 'create' } }), walletRow('imported')],
    walletAccounts: [first, second, accountRow('imported', 'aa')],
  });
});

test('a known address is asked for once, but anew on another server', async () => {
  // The match is the second address of the second wallet, in another case than the account's own.
  list.mockResolvedValue([registered('other', '0x1'), registered('id', '0xcc', '0xaa')]);
  expect(await resolveBackendWalletId(first)).toBe('id');
  expect(await resolveBackendWalletId({ ...first, address: '0xaa' })).toBe('id');
  expect(list).toHaveBeenCalledTimes(1);

  mockServer.url = 'https://elsewhere.example';
  list.mockResolvedValue([registered('foreign', '0xaa')]);
  expect(await resolveBackendWalletId(first)).toBe('foreign');
});

test('an address that the registry lacks is registered alone', async () => {
  list.mockResolvedValue([registered('other', '0x1')]);
  register.mockResolvedValue(registered('new', '0xaa'));
  expect(await resolveBackendWalletId(first)).toBe('new');
  expect(register.mock.calls).toEqual([[{ name: 'Wallet', source: 'created', address: '0xAA' }]]);
});

test('an empty registry takes every address once', async () => {
  list.mockResolvedValue([]);
  registerAll.mockResolvedValue([registered('1', '0xAA'), registered('2', '0xBB')]);
  expect(await resolveBackendWalletId(second)).toBe('2');
  // Answered from the batch that the other account set off, so there is still one call below.
  expect(await resolveBackendWalletId(first)).toBe('1');
  expect(registerAll.mock.calls).toEqual([
    [
      [
        { name: 'Wallet', source: 'created', address: '0xAA' },
        { name: 'Second', source: 'imported', address: '0xBB' },
      ],
    ],
  ]);
});

test('a refusal names the address, and the next payment tries again', async () => {
  list.mockResolvedValue([]);
  // The module catches this error itself; what the caller sees is that the id is still absent.
  registerAll.mockRejectedValueOnce(new Error('down'));
  await expect(resolveBackendWalletId(first)).rejects.toThrow(
    'SYNC_TX_WALLET_REGISTER_FAILED:0xaa',
  );
  registerAll.mockResolvedValue([registered('1', '0xAA')]);
  expect(await resolveBackendWalletId(first)).toBe('1');
});

test('chains are named by number, if the backend follows them', () => {
  expect(resolveChainId(Network.BSC)).toBe('56');
  expect(() => resolveChainId(Network.TRON)).toThrow('SYNC_TX_UNSUPPORTED_NETWORK:TRON');
  expect(() => resolveChainId(Network.SEI)).toThrow('SYNC_TX_UNSUPPORTED_NETWORK:SEI');
});
