/*
 * Checks the account derived from a known phrase, and the address test against samples that must
 * pass or fail.
 */
import { isBtcAddress } from './address';
import { mnemonicToBtcAccount, privateKeyToBtcAddress } from './keys';

const PHRASE =
  'abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon abandon about';

test('derives the first native segwit account of the published vectors', async () => {
  const account = await mnemonicToBtcAccount(PHRASE);
  expect(account).toEqual({
    address: 'bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu',
    privateKey: 'KyZpNDKnfs94vbrwhJneDi77V6jF64PWPF8x5cdJb8ifgg2DUc9d',
    bip44_path: "m/84'/0'/0'/0/0",
  });
  expect(privateKeyToBtcAddress(account.privateKey)).toBe(account.address);
  // Changing the last character breaks the key's checksum. The anchored pattern allows no further
  // text, so the message can't repeat the key.
  expect(() => privateKeyToBtcAddress(`${account.privateKey.slice(0, -1)}e`)).toThrow(
    /^BTC_PRIVATE_KEY_INVALID$/,
  );
});

test.each([
  ['1BvBMSEYstWetqTFn5Au4m4GFg7xJaNVN2', true],
  ['3J98t1WpEZ73CNmQviecrnyiWrnqRhWNLy', true],
  ['bc1qcr8te4kr609gcawutmrza0j4xv80jy8z306fyu', true],
  ['BC1QW508D6QEJXTDG4Y5R3ZARVARY0C5XW7KV8F3T4', true],
  ['bc1p0xlxvlhemja6c4dqv22uapctqupfhlxm9h8z3k2e72q4k9hcz7vqzk5jj0', true],
  ['1BvBMSEYstWetqTFn5Au4m4GFg7xJaNVN3', false],
  ['tb1qw508d6qejxtdg4y5r3zarvary0c5xw7kxpjzsx', false],
  ['mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn', false],
  ['bc1p0xlxvlhemja6c4dqv22uapctqupfhlxm9h8z3k2e72q4k9hcz7vqh2y7hd', false],
  ['0xf39Fd6e51aad88F6F4ce6aB8827279cffFb92266', false],
  ['', false],
])('%s is an address: %s', (text, expected) => {
  // The rejected samples include a changed last character, testnet addresses and a version 1
  // program with bech32's checksum. The upper-case one passes because bech32 allows either case,
  // only not mixed.
  expect(isBtcAddress(text)).toBe(expected);
});
