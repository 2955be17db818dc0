/*
 * Checks how networks, tokens and bare addresses get their pictures: the lookups are called
 * directly, while the two icon components are drawn and searched for what they show. Three
 * addresses serve the lookups, one unknown and two known. The last test leads one token icon
 * through its sources in order by firing the image's own `error` and `load` events.
 */
import { fireEvent, screen } from '@testing-library/react-native';
import { TOKEN_ICON_CDN_BASE } from '@/config/deployment';
import { Network } from '@/config/network';
import { BSC_CORE_MARKET } from '@/wallet/cache/bscCoreMarket';
import { NATIVE_TOKEN_ADDRESS } from '@/wallet/format/tokenAddress';
import { renderWithUi } from '../testing/renderWithUi';
import { createIdenticon } from './identicon';
import { NetworkIcon } from './NetworkIcon';
import { getNetworkMark } from './networkMarks';
import { TokenIcon } from './TokenIcon';
import { buildTokenIconUrl } from './tokenIconUrl';
import { getKnownTokenIconSymbol } from './tokenMarks';

const UNKNOWN_TOKEN = '0x52908400098527886E0F7030069857D2E4169EE7';
const POLYGON_USDC = '0x2791Bca1f2de4661ED88A30C99A7a9449Aa84174';
/**
 * Written in capitals, while the table side holds it in small letters, so its rows also cover the
 * normalizing.
 */
const FLOKI = '0xFB5B838B6CFEEDC2873AB27866079AC55363D37E';

test('every network has a mark, and a test network that of its main network', () => {
  // Collects the networks that lack a mark, so a failure names them, for example a test network
  // whose ending isn't cut off.
  expect(Object.values(Network).filter((network) => !getNetworkMark(network))).toEqual([]);
  expect(getNetworkMark(Network.POLYGON_AMOY_TESTNET)).toBe(getNetworkMark(Network.POLYGON));
  expect(getNetworkMark(Network.BNB_CHAIN_TESTNET)).toBe(getNetworkMark(Network.BSC));
});

test('only test networks are marked as such, and only where the caller wants it', () => {
  const { rerender } = renderWithUi(<NetworkIcon network={Network.ETHEREUM_SEPOLIA} />);
  expect(screen.getByText('T')).toBeOnTheScreen();
  rerender(<NetworkIcon network={Network.ETHEREUM_SEPOLIA} showTestnetBadge={false} />);
  expect(screen.queryByText('T')).toBeNull();
  rerender(<NetworkIcon network={Network.ETHEREUM} />);
  expect(screen.queryByText('T')).toBeNull();
});

test('an address has one picture, however it is written', () => {
  const picture = createIdenticon(UNKNOWN_TOKEN);
  // This begins with "0X", so the text has to be put in small letters before its prefix is cut;
  // the other way round, the prefix would stay and change the picture.
  expect(createIdenticon(UNKNOWN_TOKEN.toUpperCase())).toEqual(picture);
  expect(createIdenticon(UNKNOWN_TOKEN.slice(2))).toEqual(picture);
  expect(createIdenticon(POLYGON_USDC)).not.toEqual(picture);
});

// Listed tokens are found without a network, but not on a wrong one. FLOKI needs one of the two
// BNB names, and MARUDO answers to `BSC` alone.
test.each([
  [POLYGON_USDC.toLowerCase(), Network.POLYGON, 'USDC'],
  [POLYGON_USDC, undefined, 'USDC'],
  [POLYGON_USDC, Network.ETHEREUM, undefined],
  [FLOKI, Network.BNB_CHAIN, 'FLOKI'],
  [FLOKI, undefined, undefined],
  [BSC_CORE_MARKET.marudo, Network.BSC, 'MARUDO'],
  [BSC_CORE_MARKET.marudo, Network.BNB_CHAIN, undefined],
  ['', Network.BSC, undefined],
])('the token %s on %s is %s', (address, network, symbol) => {
  expect(getKnownTokenIconSymbol(address, network)).toBe(symbol);
});

// One row each for a contract put in small letters, for the native token's own folder, and for
// slashes that must stay within one path segment.
test.each([
  [Network.BNB_CHAIN, UNKNOWN_TOKEN, `/bsc/assets/${UNKNOWN_TOKEN.toLowerCase()}/logo.png`],
  [Network.BTC, NATIVE_TOKEN_ADDRESS, '/bitcoin/info/logo.png'],
  [Network.BASE, '../../other', '/base/assets/..%2F..%2Fother/logo.png'],
])('the icon of a token on %s (%s) lies at %s', (network, address, path) => {
  expect(buildTokenIconUrl(network, address)).toBe(TOKEN_ICON_CDN_BASE + path);
});

test('a token icon tries the given picture, then the icon service, then shows letters, which nobody reads aloud', () => {
  const uri = 'https://swap.example/w.png';
  renderWithUi(
    <TokenIcon
      network={Network.BASE}
      address={UNKNOWN_TOKEN}
      alternateUri={uri}
      fallbackLabel="W"
    />,
  );
  const remote = { cachePolicy: 'memory-disk' };
  // Looks the image up anew at each call, since its props change with every source that fails.
  const image = () => screen.UNSAFE_getByProps(remote);
  expect(image().props.source).toEqual({ uri });
  fireEvent(image(), 'error');
  expect(image().props.source).toEqual({ uri: buildTokenIconUrl(Network.BASE, UNKNOWN_TOKEN) });
  fireEvent(image(), 'load');
  expect(screen.queryByText('W', { includeHiddenElements: true })).toBeNull();
  // A failure after a successful load counts as well: the image goes and the letters come.
  fireEvent(image(), 'error');
  expect(screen.UNSAFE_queryByProps(remote)).toBeNull();
  expect(screen.getByText('W', { includeHiddenElements: true })).toBeOnTheScreen();
  // The plain query skips what is hidden from screen readers, so finding nothing here while the
  // line above finds the letter proves that it is hidden.
  expect(screen.queryByText('W')).toBeNull();
});
