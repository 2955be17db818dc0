import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';

/** A few letters on a disc, in colours by which people know the chain or token. */
export interface Mark {
  letters: string;
  background: string;
  color: string;
}

const WHITE = '#FFFFFF';

const NETWORK_MARKS: Partial<Record<Network, Mark>> = {
  [Network.ETHEREUM]: { letters: 'ETH', background: '#627EEA', color: WHITE },
  [Network.BASE]: { letters: 'B', background: '#0052FF', color: WHITE },
  [Network.BSC]: { letters: 'BSC', background: '#F0B90B', color: '#1E2026' },
  [Network.ARBITRUM]: { letters: 'ARB', background: '#2D374B', color: '#9DCCED' },
  [Network.OPTIMISM]: { letters: 'OP', background: '#FF0420', color: WHITE },
  [Network.ROBINHOOD]: { letters: 'RH', background: '#CCFF00', color: '#110E08' },
  [Network.BTC]: { letters: 'BTC', background: 'rgb(247,147,26)', color: WHITE },
  [Network.SOLANA]: { letters: 'SOL', background: '#292C33', color: '#5CF2B0' },
  [Network.PI]: { letters: 'π', background: '#703D92', color: '#FBB44A' },
  [Network.POLYGON]: { letters: 'POL', background: '#7B3FE4', color: WHITE },
  [Network.AVALANCHE]: { letters: 'AVA', background: WHITE, color: '#E84142' },
  [Network.HYPER_EVM]: { letters: 'HE', background: '#071A18', color: '#97FCE4' },
  [Network.MONAD]: { letters: 'MON', background: '#F0EDFF', color: '#6E54FF' },
  [Network.PLASMA]: { letters: 'XPL', background: WHITE, color: '#162F29' },
  [Network.MANTLE]: { letters: 'MNT', background: '#000000', color: '#65B3AE' },
  [Network.LINEA]: { letters: 'L', background: '#61DFFF', color: '#121212' },
  [Network.SEI]: { letters: 'SEI', background: '#080808', color: WHITE },
  [Network.TRON]: { letters: 'TRX', background: '#EB0029', color: WHITE },
};

const TEST_NETWORK_ENDING = /_(AMOY_TESTNET|TESTNET|SEPOLIA|FUJI|DEVNET|NILE)$/;

/** A test network has the mark of its main network. */
export function getNetworkMark(network: Network | undefined): Mark | undefined {
  const mainNetwork = network?.replace(TEST_NETWORK_ENDING, '');
  const name = mainNetwork === Network.BNB_CHAIN ? Network.BSC : mainNetwork;
  return NETWORK_MARKS[name as Network];
}

export function isTestnetNetwork(network: Network | undefined): boolean {
  return network !== undefined && NetworkConfigs[network]?.isMainnet === false;
}
