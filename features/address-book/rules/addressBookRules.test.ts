/*
 * Pins down the address rules without any screen: how typed text is normalized for storage, which
 * family an address belongs to and whether the form follows it, and where a saved entry is on
 * offer. The samples at the top are shared by all three tests, and several are made from one
 * checksummed address by changing its case or prefix.
 */
import { Network } from '@/config/network';
import { encodeStrKey } from '@/wallet/pi/strKey';
import { filterAddressBookItems } from '../addressBookItems';
import type { AddressBookItem } from '../addressBookStore';
import { detectAddressBookAddressNetworkFamily, followAddressFamily } from './networkFamily';
import { normalizeAddressForStorage } from './storedAddress';

const CHECKSUM = '0x55d398326f99059fF775485246999027B3197955';
const LOWER = CHECKSUM.toLowerCase();
/**
 * One letter changes case, so the digits stay the same but the checksum no longer fits.
 */
const MISTYPED = CHECKSUM.replace('fF', 'ff');
const TRON = 'TR7NHqjeKQxGTCi8q8ZY4pL8otSzgjLj6t';
/**
 * Encoded from 32 fixed bytes, so the sample is well formed without being copied from anywhere.
 */
const PI = encodeStrKey('address', new Uint8Array(32).fill(1));
const SOLANA = 'So11111111111111111111111111111111111111112';
const BTC = 'bc1qw508d6qejxtdg4y5r3zarvary0c5xw7kv8f3t4';

// The columns are network, typed text and stored text, where null means refused. All-lower-case
// input gains its checksum, with or without 0x, but a wrong checksum or a 0X prefix is not
// repaired.
test.each([
  [Network.BSC, ` ${LOWER} `, CHECKSUM],
  [Network.BSC, LOWER.slice(2), CHECKSUM],
  [Network.BSC, CHECKSUM, CHECKSUM],
  [Network.BSC, MISTYPED, null],
  [Network.BSC, LOWER.replace('0x', '0X'), null],
  [Network.PI_TESTNET, `${PI}\n`, PI],
  [Network.PI, PI.toLowerCase(), null],
  [Network.TRON, TRON, null],
  [Network.ETHEREUM, '', null],
])('on %s, %j is kept as %j', (network, text, expected) => {
  expect(normalizeAddressForStorage(network, text)).toBe(expected);
});

// Recognizing a family and switching to it are separate: a Solana address is recognized, yet the
// form stays on Ethereum because that family is not on offer.
test.each([
  [LOWER, 'evm', Network.ETHEREUM],
  [PI, 'pi', Network.PI],
  // Solana is switched off in this environment, and Bitcoin is never offered.
  [SOLANA, 'solana', Network.ETHEREUM],
  [BTC, 'btc', Network.ETHEREUM],
  [MISTYPED, null, Network.ETHEREUM],
])('%s belongs to %s', (address, family, network) => {
  expect(detectAddressBookAddressNetworkFamily(address)).toBe(family);
  expect(followAddressFamily(Network.ETHEREUM, address)).toBe(network);
});

test('an entry is offered on the networks of its family, or on those that it names', () => {
  // The list of networks is typed as unknown so that unreadable values can be passed in. Without
  // one, the entry has no extra fields at all.
  const item = (id: string, network: Network, networks?: unknown): AddressBookItem => ({
    id,
    network,
    address: id === 'pi' ? PI : CHECKSUM,
    name: id,
    ...(networks !== undefined && { ext: { networks } }),
  });
  const items = [
    item('evm', Network.ETHEREUM),
    item('bsc', Network.ETHEREUM, [Network.BSC, 'MOON', 7]),
    item('unreadable', Network.ETHEREUM, ['MOON']),
    item('pi', Network.PI),
  ];
  const offered = (network?: Network, excludeAddress?: string) =>
    filterAddressBookItems(items, { network, excludeAddress }).map(({ id }) => id);
  expect(offered(Network.BSC)).toEqual(['evm', 'bsc', 'unreadable']);
  // "bsc" drops out although Base is in the family of its stored network, because it names BSC
  // only. "unreadable" names nothing usable and is treated like "evm".
  expect(offered(Network.BASE)).toEqual(['evm', 'unreadable']);
  expect(offered(Network.PI_TESTNET)).toEqual(['pi']);
  expect(offered(Network.TRON)).toEqual([]);
  // Exclusion ignores letter case, so even the mistyped checksum removes the three entries that
  // share the address.
  expect(offered(Network.BSC, MISTYPED)).toEqual([]);
  // With no network given, nothing is filtered and the excluded address has no effect.
  expect(offered(undefined, CHECKSUM)).toHaveLength(4);
});
