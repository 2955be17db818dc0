/*
 * Builds one picker from rows that each stand for a different case and checks the order, the
 * entries and the set of shown contracts. Most rows use their id as symbol, so the resulting
 * symbols tell which rows got through.
 */
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { TEST_COIN, TEST_ROUTER, TEST_TOKEN } from '../testing/swapFixtures';
import { buildSwapPickerTokens } from './buildSwapPickerTokens';

const contract = (digit: string) => `0x${digit.repeat(40)}`;
const token = (id: string, address: string, symbol = id, network = Network.BSC) => ({
  id,
  network,
  address,
  symbol,
  name: '',
  ext: { bitgetIcon: 'https://icons-1.swap.example/a.png' },
});
const asset = (id: string, visible = 1) => ({ token_id: id, network: Network.BSC, visible });
const held = (id: string, account = 'me') => ({ token_id: id, wallet_account_id: account });

test('the coin comes first, then what the wallet has, then the catalog', () => {
  // Differs from `TEST_TOKEN` by its address alone, so "TKN" appears twice: once as held, once at
  // the end from the catalog.
  const unheld = { ...TEST_TOKEN, address: TEST_ROUTER };
  // "hidden" is listed because it is held, although its asset row is not visible. "theirs" belongs
  // to another account and "far" to another network, so both drop out.
  const { tokens, assetAddresses } = buildSwapPickerTokens({
    catalog: [unheld, TEST_TOKEN, TEST_COIN],
    network: Network.BSC,
    chainId: 56,
    accountIds: ['me'],
    assets: [asset('own'), asset('hidden', 0), asset('nameless'), asset('coin'), asset('qorlx')],
    walletTokens: [held('listed'), held('theirs', 'other'), held('hidden'), held('far')],
    tokens: [
      token('coin', NATIVE_TOKEN_ADDRESS),
      token('own', contract('A')),
      token('listed', TEST_TOKEN.address),
      token('hidden', contract('b')),
      token('theirs', contract('c')),
      token('nameless', contract('d'), ' '),
      token('far', contract('e'), 'FAR', Network.ETHEREUM),
      token('qorlx', BSC_CORE_MARKET.qorlx),
    ],
  });
  expect(tokens.map(({ symbol }) => symbol)).toEqual(['BNB', 'own', 'TKN', 'hidden', 'TKN']);
  // The address is in lower case, and the empty name gives way to the symbol.
  expect(tokens[1]).toEqual({
    chainId: 56,
    address: contract('a'),
    symbol: 'own',
    name: 'own',
    isNative: false,
    logoURI: 'https://icons-1.swap.example/a.png',
  });
  expect(tokens.slice(2, 3)).toEqual([TEST_TOKEN]);
  expect(tokens.at(-1)).toBe(unheld);
  // "nameless" and "qorlx" are missing from the picker but still count as shown by the asset list.
  expect([...assetAddresses]).toEqual([contract('a'), contract('d'), BSC_CORE_MARKET.qorlx]);
});
