/*
 * Checks the derivation of EVM accounts from a phrase and of addresses from private keys against
 * fixed, publicly known results.
 */
import { mnemonicToEvmAccount, privateKeyToEvmAddress } from './keys';

/**
 * A phrase widely used in development tools, whose accounts other wallets derive alike.
 */
const PHRASE = 'test test test test test test test test test test test junk';

test('derives the accounts that every wallet derives from the phrase', async () => {
  expect(await mnemonicToEvmAccount(PHRASE)).toEqual({
    address: '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
    privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    bip44_path: "m/44'/60'/0'/0/0",
  });
  // The index becomes the last part of the path and defaults to 0; a negative one is rejected.
  expect(await mnemonicToEvmAccount(PHRASE, 3)).toMatchObject({
    address: '0x90F79bf6EB2c4f870365E785982E1f101E93b906',
    bip44_path: "m/44'/60'/0'/0/3",
  });
  await expect(mnemonicToEvmAccount(PHRASE, -1)).rejects.toThrow('INVALID_DERIVATION_INDEX');
});

// A key is accepted with or without 0x and in either letter case. Zero and the all-f value lie
// outside the range of secp256k1 keys, so they give undefined, as do a short key and a phrase.
test.each([
  [
    'ac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
  ],
  [
    '0xAC0974BEC39A17E36BA4A6B4D238FF944BACB478CBED5EFCAE784D7BF4F2FF80',
    '0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266',
  ],
  ['0'.repeat(64), undefined],
  ['f'.repeat(64), undefined],
  ['ac0974', undefined],
  [PHRASE, undefined],
])('the address of key %#', (key, address) => {
  expect(privateKeyToEvmAddress(key)).toBe(address);
});
