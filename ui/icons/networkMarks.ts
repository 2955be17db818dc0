/*
 * Gives the drawing for a network and tells whether it is a test network. The two answers come
 * from different places: the mark follows from the network's name, whose test ending is cut off
 * before the table is read, while being a test network is read from the network's configuration. A
 * new network therefore has to fit both.
 */
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import type { Mark } from './MarkDisc';

const WHITE = '#FFFFFF';

/** Test networks have the marks of their main networks. */
type NetworkWithMark = Exclude<
  `${Network}`,
  'BNB_CHAIN' | `${string}_${'TESTNET' | 'SEPOLIA' | 'FUJI' | 'DEVNET' | 'NILE'}`
>;

/**
 * A main network without an entry fails the type check. Each entry has either a `path` or
 * `letters`, and the paths are drawn roughly around the point 16, 16, so a new one needs the same
 * scale.
 */
const NETWORK_MARKS: Record<NetworkWithMark, Mark> = {
  [Network.ETHEREUM]: {
    background: '#627EEA',
    color: WHITE,
    path: 'M16 5.5 22.5 16 16 19.8 9.5 16ZM9.5 18.4 16 22.2 22.5 18.4 16 26.5Z',
  },
  [Network.BASE]: { background: '#0052FF', color: WHITE, letters: 'B' },
  [Network.BSC]: {
    background: '#F0B90B',
    color: '#1E2026',
    path: 'M16 6.5 19.7 10.2 16 13.9 12.3 10.2ZM21.8 12.3 25.5 16 21.8 19.7 18.1 16ZM10.2 12.3 13.9 16 10.2 19.7 6.5 16ZM16 18.1 19.7 21.8 16 25.5 12.3 21.8Z',
  },
  [Network.ARBITRUM]: {
    background: '#2D374B',
    color: '#9DCCED',
    path: 'M15 8H19L12 24H8ZM20.2 14.5 24 24H20L18.2 19.3Z',
  },
  [Network.OPTIMISM]: { background: '#FF0420', color: WHITE, letters: 'OP' },
  [Network.ROBINHOOD]: {
    background: '#CCFF00',
    color: '#110E08',
    path: 'M23.5 7C14.5 7.5 9.5 13 9.8 20.5L8 25H10.4L12 21.2C19 20.5 23.5 15.5 23.5 7Z',
  },
  [Network.BTC]: { background: 'rgb(247,147,26)', color: WHITE, letters: '₿' },
  [Network.SOLANA]: {
    background: '#292C33',
    color: '#5CF2B0',
    path: 'M11 8.5H25L21.5 12H7.5ZM7.5 14.2H21.5L25 17.7H11ZM11 20H25L21.5 23.5H7.5Z',
  },
  [Network.PI]: { background: '#703D92', color: '#FBB44A', letters: 'π' },
  [Network.POLYGON]: {
    background: '#7B3FE4',
    color: WHITE,
    path: 'M16 6.5 24.2 11.2V20.8L16 25.5 7.8 20.8V11.2ZM16 11.2 11.9 13.6V18.4L16 20.8 20.1 18.4V13.6Z',
  },
  [Network.AVALANCHE]: {
    background: WHITE,
    color: '#E84142',
    path: 'M14.5 7 18 13 11.5 24H5ZM20.3 17 24.5 24H16.1Z',
  },
  [Network.HYPER_EVM]: {
    background: '#071A18',
    color: '#97FCE4',
    path: 'M6.5 16C6.5 8 12.5 8 14 13.5H18C19.5 8 25.5 8 25.5 16S19.5 24 18 18.5H14C12.5 24 6.5 24 6.5 16Z',
  },
  [Network.MONAD]: {
    background: '#F0EDFF',
    color: '#6E54FF',
    path: 'M16 6C19 11 21 13 26 16 21 19 19 21 16 26 13 21 11 19 6 16 11 13 13 11 16 6ZM16 12.5 12.5 16 16 19.5 19.5 16Z',
  },
  [Network.PLASMA]: {
    background: WHITE,
    color: '#162F29',
    path: 'M16 6.5A9.5 9.5 0 1 1 6.5 16H10A6 6 0 1 0 16 10ZM16 13A3 3 0 1 1 13 16 3 3 0 0 1 16 13Z',
  },
  [Network.MANTLE]: {
    background: '#000000',
    color: '#65B3AE',
    path: 'M14.7 6H17.3V12H14.7ZM14.7 20H17.3V26H14.7ZM6 14.7H12V17.3H6ZM20 14.7H26V17.3H20ZM8 9.8 9.8 8 14 12.2 12.2 14ZM18 19.8 19.8 18 24 22.2 22.2 24ZM22.2 8 24 9.8 19.8 14 18 12.2ZM12.2 18 14 19.8 9.8 24 8 22.2Z',
  },
  [Network.LINEA]: { background: '#61DFFF', color: '#121212', letters: 'L' },
  [Network.SEI]: {
    background: '#080808',
    color: WHITE,
    path: 'M7 12.5C10 8.5 13 8.5 16 11.5S22 14 25 10.5V14C22 17.5 19 17.5 16 14.7S10 12.5 7 16ZM7 19.5C10 15.5 13 15.5 16 18.5S22 21 25 17.5V21C22 24.5 19 24.5 16 21.7S10 19.5 7 23Z',
  },
  [Network.TRON]: { background: '#EB0029', color: WHITE, letters: 'TRX' },
};

/**
 * Has to cover the endings that the type above leaves out. An ending added only there would pass
 * the type check and still find no mark. `AMOY_TESTNET` stands here as a whole because cutting
 * `_TESTNET` alone would leave "POLYGON_AMOY", which has no entry.
 */
const TEST_NETWORK_ENDING = /_(AMOY_TESTNET|TESTNET|SEPOLIA|FUJI|DEVNET|NILE)$/;

export function getNetworkMark(network: Network | undefined): Mark | undefined {
  if (!network) return undefined;
  // The ending goes first, then the second name of BSC is replaced: "BNB_CHAIN_TESTNET" becomes
  // "BNB_CHAIN" and then "BSC". A main network such as "BASE" passes through unchanged.
  const mainNetwork = network.replace(TEST_NETWORK_ENDING, '').replace('BNB_CHAIN', 'BSC');
  // The cast hides a miss from the type check; a name that isn't in the table gives undefined
  // here.
  return NETWORK_MARKS[mainNetwork as NetworkWithMark];
}

export function isTestnetNetwork(network: Network | undefined): boolean {
  // Only an explicit `false` counts, so a network without a configuration, like a missing network,
  // is not taken for a test network.
  return network !== undefined && NetworkConfigs[network]?.isMainnet === false;
}
