/*
 * Checks the offline half of Tron payments: reading addresses, deriving keys, parsing amounts, and
 * building and signing transactions. No node is involved; a fixed block stands in for the chain,
 * so the expected fields can be worked out by hand.
 */
import { Network } from '@/config/network';
import { isTronAddress, tronAddressToHex, tronHexToAddress } from './address';
import { parseTronAmount } from './amount';
import { mnemonicToTronAccount, normalizeTronPrivateKey, privateKeyToTronAddress } from './keys';
import { signTronTransfer } from './signTransfer';
import { buildTronTransaction } from './transaction';

/**
 * Eleven times the same word plus a last one that makes the checksum right: a widely published
 * BIP-39 test phrase.
 */
const PHRASE = `${'abandon '.repeat(11)}about`;
const HEX = '41a614f803b6fd780986a42c78ec9c7f77e6ded13c';
const BASE58 = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';
/**
 * 64 digits with distinct parts, so that a wrong slice shows: digits 12 to 15 are `d6e7`, and the
 * `ab` run starts at 16.
 */
const BLOCK = { id: `${'0'.repeat(8)}04c5d6e7${'ab'.repeat(24)}`, timestamp: 1_700_000_000_000 };

describe('addresses', () => {
  // Blanks, a 0x prefix and capitals must all end in the same lower-case form.
  test.each([BASE58, ` ${BASE58} `, HEX, `0x${HEX}`, HEX.toUpperCase()])('%s is read', (text) => {
    expect(tronAddressToHex(text)).toBe(HEX);
  });

  test('the hexadecimal form turns back into the one that people see', () => {
    expect(tronHexToAddress(`0x${HEX}`)).toBe(BASE58);
  });

  test.each([
    ['a mistyped letter', BASE58.replace('R7', 'R8')],
    ['an EVM address', `0x${HEX.slice(2)}`],
    ['a letter too few', BASE58.slice(0, -1)],
    ['nothing', ''],
  ])('%s is no address', (_, text) => {
    // The mistyped letter is still valid Base58, so the checksum has to catch it. The EVM form
    // lacks the leading 41.
    expect(isTronAddress(text)).toBe(false);
  });
});

describe('keys', () => {
  test('a phrase gives the same account as in other wallets', async () => {
    const { address, privateKey, bip44_path } = await mnemonicToTronAccount(PHRASE);
    expect(address).toBe('TUEZSdKsoDHQMeZwihtdoBiN46zxhGWYdH');
    expect(bip44_path).toBe("m/44'/195'/0'/0/0");
    expect(privateKeyToTronAddress(privateKey)).toBe(address);
  });

  // 2^31 is the first index past the range of non-hardened BIP-32 children.
  test.each([-1, 1.5, 2 ** 31])('index %s is refused', async (index) => {
    await expect(mnemonicToTronAccount(PHRASE, index)).rejects.toThrow('INVALID_DERIVATION_INDEX');
  });

  test('a key may be pasted with blanks, capitals and 0x', () => {
    const key = 'ab'.repeat(32);
    expect(normalizeTronPrivateKey(` 0X${key.toUpperCase()}\n`)).toBe(`0x${key}`);
    // One digit less leaves 63, which must not be padded silently.
    expect(() => normalizeTronPrivateKey(key.slice(1))).toThrow('TRON_PRIVATE_KEY_INVALID');
  });
});

describe('amounts', () => {
  test.each([
    ['1.5', 6, 1_500_000n],
    [' 2 ', 0, 2n],
    ['0.000001', 6, 1n],
  ])('%s with %i decimals', (text, decimals, expected) => {
    expect(parseTronAmount(text, decimals)).toBe(expected);
  });

  // Too many decimal places get a code of their own, while malformed, zero and oversized amounts
  // share the other. 2^256 is the first value that a uint256 cannot hold.
  test.each<[string, number, string]>([
    ['1.1234567', 6, 'TRON_AMOUNT_PRECISION'],
    ['0.0', 6, 'TRON_AMOUNT_INVALID'],
    ['.5', 6, 'TRON_AMOUNT_INVALID'],
    ['5.', 6, 'TRON_AMOUNT_INVALID'],
    ['-1', 6, 'TRON_AMOUNT_INVALID'],
    ['1e3', 6, 'TRON_AMOUNT_INVALID'],
    ['1,5', 6, 'TRON_AMOUNT_INVALID'],
    ['1', 37, 'TRON_AMOUNT_INVALID'],
    [(2n ** 256n).toString(), 0, 'TRON_AMOUNT_INVALID'],
  ])('"%s" with %i decimals gives %s', (text, decimals, code) => {
    expect(() => parseTronAmount(text, decimals)).toThrow(code);
  });
});

// The shared amount, 2^53, is one more than a TRX transfer may carry, so tests that need a valid
// TRX payment replace it.
describe('transactions', () => {
  const transfer = {
    network: Network.TRON,
    fromAddress: BASE58,
    toAddress: tronHexToAddress(`41${'11'.repeat(20)}`),
    amount: 2n ** 53n,
  };

  test('refer to the block and expire 90 seconds after it', () => {
    const { raw_data } = buildTronTransaction({ ...transfer, amount: 1n }, BLOCK, 0n);
    expect(raw_data).toMatchObject({
      ref_block_bytes: 'd6e7',
      ref_block_hash: 'ab'.repeat(8),
      expiration: BLOCK.timestamp + 90_000,
    });
    // A plain TRX transfer runs no contract, so a limit must not slip into the hashed data.
    expect(raw_data).not.toHaveProperty('fee_limit');
  });

  test('token amounts may pass what TRX amounts may not', () => {
    expect(() => buildTronTransaction(transfer, BLOCK, 0n)).toThrow('TRON_AMOUNT_INVALID');
    // The same amount passes here because a token amount travels as a 32-byte word and not as a
    // JSON number.
    const token = { ...transfer, contractAddress: BASE58 };
    expect(buildTronTransaction(token, BLOCK, 1n).raw_data.fee_limit).toBe(1);
    expect(() => buildTronTransaction(token, BLOCK, 0n)).toThrow('TRON_FEE_LIMIT_INVALID');
  });

  test('an empty contract address never turns a token transfer into one of TRX', () => {
    const unclear = { ...transfer, amount: 1n, contractAddress: '' };
    expect(() => buildTronTransaction(unclear, BLOCK, 1n)).toThrow('TRON_ADDRESS_INVALID');
  });

  test("another account's key signs nothing", async () => {
    // The signer is checked before anything is built; otherwise the amount of 2^53 would fail
    // first with another code.
    await expect(signTronTransfer(transfer, BLOCK, 0n, 'ab'.repeat(32))).rejects.toThrow(
      'TRON_SIGNER_MISMATCH',
    );
  });
});
