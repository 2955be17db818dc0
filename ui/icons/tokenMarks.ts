/*
 * Recognizes tokens by contract and network, and gives the marks of those that the app draws
 * itself. A list of known tokens is turned into a map by address once, when the module loads; a
 * lookup normalizes the address, tries the tokens with rules of their own, and only then reads the
 * map. The symbol found is the key into the table of marks.
 */
import { Network } from '@/config/network';
import { isMarudoIdentity, isQorlxIdentity } from '@/wallet/cache/bscCoreMarket';
import { DEFAULT_STABLE_TOKENS } from '@/wallet/db/defaultStableTokens';
import { normalizeTokenContractAddress } from '@/wallet/format/tokenAddress';
import type { Mark } from './MarkDisc';

const WHITE = '#FFFFFF';

/** Tokens that the app draws itself. */
const TOKEN_MARKS: Readonly<Record<string, Mark>> = {
  USDT: { letters: '₮', background: '#26A17B', color: WHITE },
  USDT0: { letters: '₮0', background: '#0B6B53', color: WHITE },
  USDC: { letters: '$', background: '#2775CA', color: WHITE },
  USDG: { letters: '$G', background: '#12352B', color: '#9BE8C4' },
  PAXG: { letters: 'Au', background: '#E5C46B', color: '#3E3111' },
  MARUDO: { letters: 'M', background: '#6D3DF0', color: WHITE },
  QORLX: { letters: 'Q', background: '#14213D', color: '#6FE3FF' },
  FLOKI: { letters: 'F', background: '#F5B53D', color: '#3B2507' },
};

const KNOWN_TOKENS: readonly { network: Network; address: string; iconSymbol: string }[] = [
  ...DEFAULT_STABLE_TOKENS,
  {
    network: Network.POLYGON,
    address: '0x2791Bca1f2de4661ED88A30C99A7a9449Aa84174',
    iconSymbol: 'USDC',
  },
  {
    network: Network.ETHEREUM,
    address: '0x45804880De22913dAFE09f4980848ECE6EcbAf78',
    iconSymbol: 'PAXG',
  },
];

/**
 * Has to stay in small letters, because it is compared with a normalized address.
 */
const FLOKI_ADDRESS = '0xfb5b838b6cfeedc2873ab27866079ac55363d37e';

/** By contract: most icons of a list ask here, and one contract may stand on several networks. */
const tokensByAddress = new Map<string | null, { network: Network; iconSymbol: string }[]>();
// Keys are normalized just as in the lookup, or an address in mixed case would never be found. A
// contract listed for several networks keeps all its entries, in list order.
for (const { network, address, iconSymbol } of KNOWN_TOKENS) {
  const key = normalizeTokenContractAddress(address);
  tokensByAddress.set(key, [...(tokensByAddress.get(key) ?? []), { network, iconSymbol }]);
}

/** Without a network, the contract is looked for on all of them. */
export function getKnownTokenIconSymbol(
  address: string | null | undefined,
  network: Network | undefined,
): string | undefined {
  const normalized = normalizeTokenContractAddress(address);
  if (!normalized) return undefined;
  const isBnb = network === Network.BSC || network === Network.BNB_CHAIN;
  // Needs the network to be given: FLOKI's address without one isn't recognized, unlike that of a
  // listed token.
  if (isBnb && normalized === FLOKI_ADDRESS) return 'FLOKI';
  if (isMarudoIdentity(network, normalized)) return 'MARUDO';
  if (isQorlxIdentity(network, normalized)) return 'QORLX';
  const tokens = tokensByAddress.get(normalized);
  // Without a network the first entry wins. The Polygon USDC contract gives "USDC" for Polygon or
  // for no network, and undefined for Ethereum.
  return tokens?.find((token) => !network || token.network === network)?.iconSymbol;
}

/**
 * Undefined both for an unknown token and for a known one whose symbol has no entry in
 * `TOKEN_MARKS`, so a new stable token needs its mark added there.
 */
export function getTokenMark(
  address: string | null | undefined,
  network: Network | undefined,
): Mark | undefined {
  return TOKEN_MARKS[getKnownTokenIconSymbol(address, network) ?? ''];
}
