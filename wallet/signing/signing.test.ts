/*
 * Signs with a wallet that is really created and stored in the test database, and reads social
 * wallet addresses from many spellings. Signatures are judged by recovering the signer's address
 * from the expected hash, so one wrong byte in the signed text fails the test. Secure store,
 * device owner and database are shared and emptied before each test.
 */
import { hashMessage, keccak256, recoverAddress, stringToHex } from 'viem';
import { Network, WalletType } from '@/config/network';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { tronAddressToHex } from '@/wallet/tron/address';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { signLoginMessage } from './signLoginMessage';
import {
  type OwnershipSigningRequest,
  signWalletOwnershipChallenge,
} from './signWalletOwnershipChallenge';
import { socialWalletAddress, validSocialWalletAddress } from './socialWalletAddress';

/**
 * Belongs to ADDRESS: both recoveries below fail if one is replaced without the other.
 */
const KEY = '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80';
const ADDRESS = '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266';
/**
 * Bytes and characters differ here on purpose: 9 + 1 + 6 = 16 bytes, but only 12 characters.
 */
const MESSAGE = 'Zanthorel\n钱包';
const pin = { kind: 'pin', credential: '123456' } as const;

/**
 * Needs an empty database, since it takes the first account row as the one just made.
 */
async function createRequest(
  privateKeyNetwork: Network,
  security: Parameters<typeof createWalletV2>[0]['security'] = { type: 'pin', pin: '123456' },
): Promise<OwnershipSigningRequest> {
  const { id } = await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: KEY,
    privateKeyNetwork,
    security,
  });
  const [account] = await db.select().from(walletAccounts);
  return {
    accountId: account?.id ?? '',
    walletId: id,
    expectedAddress: account?.address ?? '',
    message: MESSAGE,
    authentication: pin,
    // Never throws, so the scope holds until a test puts in its own check.
    requireCurrent: () => undefined,
  };
}

beforeEach(async () => {
  resetSecureStore();
  resetDeviceOwner();
  await resetDatabase();
});

test('an EVM account proves its address, however the address is written', async () => {
  const request = await createRequest(Network.BSC);
  const signature = await signWalletOwnershipChallenge({
    ...request,
    expectedAddress: ADDRESS.toLowerCase(),
  });
  // 64 bytes for r and s, then the recovery byte 27 or 28, in lower-case hex.
  expect(signature).toMatch(/^0x[0-9a-f]{128}1[bc]$/);
  expect(
    await recoverAddress({ hash: hashMessage(MESSAGE), signature: signature as `0x${string}` }),
  ).toBe(ADDRESS);
});

test('a Tron account proves its address where that is allowed', async () => {
  const request = await createRequest(Network.TRON);
  await expect(signWalletOwnershipChallenge(request)).rejects.toThrow(
    'WALLET_OWNERSHIP_WALLET_CANNOT_SIGN',
  );
  // The address goes in as hex instead of its "T" form, so the comparison can't be one of plain
  // text.
  const signature = await signWalletOwnershipChallenge({
    ...request,
    expectedAddress: `0x${tronAddressToHex(request.expectedAddress)}`,
    allowTronSocialProof: true,
  });
  // "钱包" is six bytes long.
  const hash = keccak256(stringToHex(`\x19TRON Signed Message:\n16${MESSAGE}`));
  // The same key has the same 20 address bytes on both chains, hence the EVM address again.
  expect(await recoverAddress({ hash, signature: signature as `0x${string}` })).toBe(ADDRESS);
});

test('refusals name their reason', async () => {
  const request = await createRequest(Network.ETHEREUM);
  // Each call spoils one field of a good request, so the error can only come from that field.
  const sign = (changes: Partial<OwnershipSigningRequest>) =>
    signWalletOwnershipChallenge({ ...request, ...changes });
  await expect(sign({ walletId: 'other' })).rejects.toThrow('WALLET_OWNERSHIP_WALLET_CANNOT_SIGN');
  await expect(sign({ authentication: { kind: 'pin', credential: '0' } })).rejects.toThrow(
    'WRONG_PIN',
  );
  await expect(sign({ authentication: { kind: 'password', credential: '0' } })).rejects.toThrow(
    'WALLET_OWNERSHIP_INVALID_CREDENTIAL',
  );
  await expect(sign({ authentication: { kind: 'biometrics' } })).rejects.toThrow(
    'WALLET_OWNERSHIP_AUTH_CANCELLED',
  );
  // Stays last: the stored row is changed, and every later signing would be refused.
  await db.update(walletAccounts).set({ wallet_type: WalletType.WATCH });
  await expect(sign({})).rejects.toThrow('WALLET_OWNERSHIP_WALLET_CANNOT_SIGN');
});

test('a scope that changes during any step ends the signing with its own error', async () => {
  const request = await createRequest(Network.ETHEREUM, { type: 'biometrics' });
  setDeviceOwner({ answer: 'cancelled' });
  const authentication = { kind: 'biometrics' } as const;
  await expect(signWalletOwnershipChallenge({ ...request, authentication })).rejects.toThrow(
    'WALLET_OWNERSHIP_BIOMETRIC_UNAVAILABLE',
  );
  for (const answer of ['cancelled', 'authenticated'] as const) {
    setDeviceOwner({ answer });
    // With passes = 2 the first two checks pass and the third throws, so at least three checks
    // must be reached, even when the prompt fails.
    for (let passes = 0; passes < 3; passes++) {
      let left = passes;
      const requireCurrent = () => {
        // Throws just once, as the counter then runs below zero: an error swallowed on the way
        // would not be raised again.
        if (left-- === 0) throw new Error('SCOPE_CHANGED');
      };
      await expect(
        signWalletOwnershipChallenge({ ...request, authentication, requireCurrent }),
      ).rejects.toThrow('SCOPE_CHANGED');
    }
  }
});

test('login messages are signed on every chain that has a form for them', async () => {
  const sign = (network: Network, privateKey: string) =>
    signLoginMessage({ network, privateKey, message: MESSAGE });
  // The key is accepted without its "0x", too.
  expect(await sign(Network.BASE, KEY.slice(2))).toMatchObject({ address: ADDRESS });
  await expect(sign(Network.TRON, KEY)).rejects.toThrow(
    'Unsupported network for login signing: TRON',
  );
  // One byte too many: 66 hex digits instead of 64.
  const broken = sign(Network.BASE, `${KEY}ff`);
  await expect(broken).rejects.toThrow('EVM_PRIVATE_KEY_INVALID');
});

// An EVM address needs its "0x". The last letter of a Tron address belongs to its checksum, so "c"
// for "b" gives null.
test.each([
  [` ${ADDRESS} `, { namespace: 'evm', address: ADDRESS.toLowerCase() }],
  [ADDRESS.slice(2), null],
  [`41${'0'.repeat(40)}`, { namespace: 'tron', address: 'T9yD14Nj9j7xAB4dbGeiX9h8unkKHxuWwb' }],
  ['T9yD14Nj9j7xAB4dbGeiX9h8unkKHxuWwb', expect.objectContaining({ namespace: 'tron' })],
  ['T9yD14Nj9j7xAB4dbGeiX9h8unkKHxuWwc', null],
  [7, null],
])('the social wallet address of %s', (value, address) => {
  expect(socialWalletAddress(value)).toEqual(address);
  expect(validSocialWalletAddress('solana', value)).toBe(false);
});
