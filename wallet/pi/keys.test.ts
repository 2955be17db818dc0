/*
 * Tests the offline side of Pi accounts: deriving keys from phrases, telling addresses from secret
 * keys, reading asset addresses and cutting memos. The fixed address and secret belong together,
 * so most tests need no other data.
 */
import { mnemonicToSeed } from '@scure/bip39';
import { deriveEd25519Key } from '@/wallet/ed25519HdKey';
import { isPiAddress, isPiSecretKey } from './address';
import { parsePiAssetAddress } from './assetAddress';
import { isValidPiMnemonic, mnemonicToPiAccount, privateKeyToPiAddress } from './keys';
import { cutPiMemo } from './memo';
import { encodeStrKey } from './strKey';

/**
 * 23 times "abandon" and a last word that makes the checksum right: 24 words.
 */
const WORDS = `${'abandon '.repeat(23)}art`;
const ADDRESS = 'GDRXE2BQUC3AZNPVFSCEZ76NJ3WWL25FYFK6RGZGIEKWE4SOOHSUJUJ6';
const SECRET = 'SBGWSG6BTNCKCOB3DIFBGCVMUPQFYPA2G4O34RMTB343OYPXU5DJDVMN';

test('keys follow the published vectors of ed25519 derivation', async () => {
  const seed = await mnemonicToSeed(
    'illness spike retreat truth genius clock brain pass fit cave bargain toe',
  );
  expect(encodeStrKey('secretSeed', deriveEd25519Key(seed, "m/44'/148'/0'"))).toBe(SECRET);
  expect(await privateKeyToPiAddress(` ${SECRET} `)).toBe(ADDRESS);
  // The last step lacks its apostrophe, and ed25519 keys can be derived by hardened steps only.
  expect(() => deriveEd25519Key(seed, "m/44'/148'/0")).toThrow('INVALID_DERIVATION_PATH');
});

test('only phrases of 24 words open a Pi account', async () => {
  // Extra spaces and line breaks between the words do no harm.
  expect(isValidPiMnemonic(`  ${WORDS.replaceAll(' ', ' \n ')}`)).toBe(true);
  const account = await mnemonicToPiAccount(WORDS, 1);
  expect(account.bip44_path).toBe("m/44'/314159'/1'");
  expect(await privateKeyToPiAddress(account.privateKey)).toBe(account.address);
  // These 12 words are a valid phrase in themselves, so it is their number that is refused.
  await expect(mnemonicToPiAccount(`${'abandon '.repeat(11)}about`)).rejects.toThrow(
    'PI_MNEMONIC_INVALID',
  );
});

test('addresses and secret keys are told apart and checked', () => {
  expect(isPiAddress(`${ADDRESS}\n`)).toBe(true);
  expect(isPiSecretKey(SECRET)).toBe(true);
  expect(isPiAddress(SECRET)).toBe(false);
  expect(isPiSecretKey(ADDRESS)).toBe(false);
  // One changed letter breaks the checksum, though the text still looks like an address.
  expect(isPiAddress(ADDRESS.replace('GDR', 'GDS'))).toBe(false);
  expect(isPiAddress('')).toBe(false);
});

test('an invalid secret key is not repeated in the error', async () => {
  const mistyped = SECRET.replace('SBG', 'SBH');
  // The anchors make sure that nothing, such as the mistyped key, is added to the message.
  await expect(privateKeyToPiAddress(mistyped)).rejects.toThrow(/^PI_PRIVATE_KEY_INVALID$/);
});

// Capitals and a space after the colon are forgiven, but not a space before it, nor a code of 13
// letters.
test.each([
  [`usd: ${ADDRESS}`, { code: 'USD', issuer: ADDRESS }],
  [`:${ADDRESS}`, null],
  ['USD:', null],
  [`USD :${ADDRESS}`, null],
  [`ABCDEFGHIJKLM:${ADDRESS}`, null],
  [undefined, null],
])('the asset address %s', (text, expected) => {
  expect(parsePiAssetAddress(text)).toEqual(expected);
});

// The limit is 28 bytes, not characters. Ten Chinese characters of 3 bytes take 30, so nine remain
// with 27; after 26 letters an emoji of 4 bytes would make 30 and is left out whole.
test.each([
  [' rent ', 'rent'],
  ['x'.repeat(40), 'x'.repeat(28)],
  ['祝你生日快乐万事如意', '祝你生日快乐万事如'],
  [`${'x'.repeat(26)}😀`, 'x'.repeat(26)],
])('the memo "%s" fits the network', (text, memo) => {
  expect(cutPiMemo(text)).toBe(memo);
});
