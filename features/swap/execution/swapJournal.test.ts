/*
 * Checks the journal's storage rules: which scopes share a key, which stored records are refused
 * on reading, and that a failed write is noticed. The records carry a really signed transaction,
 * so the parser's comparison of intent and signature runs for real. The store is reset before each
 * test.
 */
import '../testing/routerSettings';
import { type Hex, keccak256 } from 'viem';
import { Network } from '@/config/network';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { parseEvmPrivateKey } from '@/wallet/evm/keys';
import { signEvmTransaction } from '@/wallet/evm/signTransaction';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import * as journal from './swapJournal';
import type { SwapScope } from './swapScope';

const SCOPE: SwapScope = {
  baseUrl: 'https://core.example',
  userId: 'u',
  walletId: 'w',
  accountId: 'a',
  address: SENDER.address,
  network: Network.BSC,
  requireCurrent: () => {},
};

/**
 * A valid key of another address than SENDER's, for a signature that doesn't fit the intent's
 * from.
 */
const OTHER_KEY = '0x59c6995e998f97a5a0044966f0945389dc9e86dae88c7a8412f4603b6b78690d';

/**
 * The change reaches only the intent, never the signed transaction. With value '6' the intent
 * therefore disagrees with the 5 wei that were signed, while hash and signature still fit each
 * other.
 */
function createRecord(change: Record<string, unknown> = {}, privateKey = SENDER.privateKey) {
  const key = parseEvmPrivateKey(privateKey);
  if (!key) throw new Error('NO_KEY');
  const call = { chainId: 56, to: RECIPIENT as Hex, data: '0xabcd' as Hex };
  const terms = { type: 'legacy', nonce: 0, gas: 21_000n, gasPrice: 1n, value: 5n } as const;
  const rawTransaction = signEvmTransaction(key, { ...call, ...terms });
  const intent = {
    ...call,
    from: SENDER.address,
    value: '5',
    action: 'swap',
    expiresAt: 1,
    fingerprint: `0x${'1'.repeat(64)}`,
    ...change,
  };
  return {
    version: 1,
    stage: 'unknown',
    intent,
    rawTransaction,
    txHash: keccak256(rawTransaction),
  };
}

beforeEach(resetSecureStore);

test('a journal belongs to one user, wallet and environment; a barrier to all of an address', () => {
  // The same scope spelled differently: capitals in scheme and host, the default port, extra
  // slashes at the end and an address in lower case.
  const same = { baseUrl: 'HTTPS://Core.example:443//', address: SENDER.address.toLowerCase() };
  expect(journal.key({ ...SCOPE, ...same })).toBe(journal.key(SCOPE));
  for (const change of [
    { userId: 'v' },
    { walletId: 'v' },
    { baseUrl: 'https://test.example' },
    { network: Network.ETHEREUM },
  ]) {
    expect(journal.key({ ...SCOPE, ...change })).not.toBe(journal.key(SCOPE));
  }
  // Another wallet with the same address on the same chain must meet the same barrier, as both
  // draw on one sequence of nonces.
  expect(journal.barrierKey({ ...SCOPE, ...same, walletId: 'v' })).toBe(journal.barrierKey(SCOPE));
  // An empty user, credentials inside the URL and a network outside the EVM family each make a
  // scope unusable.
  for (const change of [
    { userId: '' },
    { baseUrl: 'https://user@core.example' },
    { network: Network.TRON },
  ]) {
    expect(() => journal.key({ ...SCOPE, ...change })).toThrow('SWAP_SCOPE_INVALID');
  }
});

test('a journal is believed only when its signed transaction does what it says', async () => {
  // Writes straight to the store, past save(), so that broken records can get there at all.
  const readBack = async (record: unknown) => {
    await secureStore.set(journal.key(SCOPE), JSON.stringify(record));
    return journal.read(SCOPE);
  };
  const record = createRecord();
  expect(await readBack(record)).toEqual(record);
  // In order: a hash in capitals, no signed transaction, an unknown version, four intents that
  // differ from what was signed, a foreign signer, and valid JSON that is no object.
  for (const broken of [
    { ...record, txHash: record.txHash.toUpperCase() },
    { ...record, rawTransaction: undefined, txHash: undefined },
    { version: 2, stage: 'signing', intent: record.intent },
    createRecord({ to: SENDER.address }),
    createRecord({ data: '0xabce' }),
    createRecord({ value: '6' }),
    createRecord({ chainId: 1 }),
    createRecord({}, OTHER_KEY),
    'no record',
  ]) {
    await expect(readBack(broken)).rejects.toThrow('SWAP_STORAGE_INVALID');
  }
});

test('a write that does not read back is an error', async () => {
  const owner = journal.key(SCOPE);
  const barrier = { version: 1, owner, txHash: createRecord().txHash, stage: 'unknown' } as const;
  // The write itself goes through, but reading back gives another text, which is all that save()
  // has to go by.
  const get = jest.spyOn(secureStore, 'get').mockResolvedValue('{}');
  await expect(journal.save(journal.barrierKey(SCOPE), barrier)).rejects.toThrow(
    'SWAP_STORAGE_INVALID',
  );
  get.mockRestore();
});
