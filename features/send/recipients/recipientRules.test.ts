/*
 * Checks the rules about recipient addresses: when two spellings mean one payee, what a scanned
 * code yields and which name a payee goes by. The tables run over several networks, since letter
 * case and notation count differently on each.
 */
import { Network } from '@/config/network';
import { isSameRecipientAddress } from '@/features/address-book/isSameRecipientAddress';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import {
  isRecipientAddressFormatValid,
  normalizeScannedRecipientAddress,
} from './recipientAddress';
import { resolveRecipientAddressTag } from './recipientTag';

/**
 * The mixed case is this address's checksum; the tests below change it on purpose.
 */
const EVM = '0x55d398326f99059fF775485246999027B3197955';
const TRON = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';
/**
 * The same account as TRON in hex: the prefix 41 and 20 bytes, 42 digits in all.
 */
const TRON_HEX = '41a614f803b6fd780986a42c78ec9c7f77e6ded13c';
const SOLANA = 'So11111111111111111111111111111111111111112';

// The tag's label is put together with t, which needs the messages loaded.
beforeAll(initI18n);

// Case can be ignored for hex but not for base58, where another case is another character. Two
// empty texts aren't one payee.
test.each([
  [Network.BSC, EVM, ` ${EVM.toLowerCase()} `, true],
  [Network.TRON, TRON, `0x${TRON_HEX.toUpperCase()}`, true],
  [Network.TRON, TRON, TRON.toLowerCase(), false],
  [Network.SOLANA, SOLANA, SOLANA.toLowerCase(), false],
  [Network.BSC, '', '', false],
])('on %s, %s and %s are one payee: %s', (network, a, b, expected) => {
  expect(isSameRecipientAddress(a, b, network)).toBe(expected);
});

// One letter in another case breaks the EVM checksum, and another last character the one in a Tron
// address. Hex from a Tron code comes out as base58.
test.each([
  [Network.BSC, `${EVM}\n`, EVM],
  [Network.BSC, EVM.replace('fF', 'ff'), ''],
  [Network.BSC, `ethereum:${EVM}`, ''],
  [Network.BSC, TRON, ''],
  [Network.TRON, ` ${TRON_HEX}`, TRON],
  [Network.TRON, `${TRON.slice(0, -1)}u`, ''],
  [Network.BNB_CHAIN, TRON, ''],
])('a code scanned for %s: %j gives %j', (network, text, expected) => {
  expect(normalizeScannedRecipientAddress(text, network)).toBe(expected);
  // An empty result and an invalid format have to go together, as "" is the sole sign of a useless
  // code.
  expect(isRecipientAddressFormatValid(text, network)).toBe(expected !== '');
});

test('a payee goes by the name of the own account before that in the address book', () => {
  const own = accountRow('w', 'a', { address: EVM, name: 'Savings' });
  // The payee is in lower case and the saved entry belongs to Ethereum, yet both names match on
  // BSC.
  const input = {
    address: EVM.toLowerCase(),
    network: Network.BSC,
    accounts: [own],
    wallets: [walletRow('w', { name: 'Family' })],
    addressBookItems: [{ id: '1', network: Network.ETHEREUM, address: EVM, name: 'Anna' }],
    t,
  };
  const tag = resolveRecipientAddressTag(input);
  expect(tag?.kind).toBe('wallet');
  expect(tag?.label).toMatch(/Family.*Savings/);
  expect(resolveRecipientAddressTag({ ...input, accounts: [] })).toEqual({
    kind: 'addressBook',
    label: 'Anna',
  });
  // The same entries give no name on Tron, where an EVM address is nobody's.
  expect(resolveRecipientAddressTag({ ...input, network: Network.TRON })).toBeNull();
});
