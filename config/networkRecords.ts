import { getExplorerOrigin, getRpcUrl } from './chainAddresses';
import { SOLANA_HOME_EXPLORER_ORIGIN } from './deployment';
import { Network } from './network';
import { isPi, isSolana, isTron, networkToNetworkId } from './networkFamilies';

export interface NetworkConfig {
  readonly network: Network;
  readonly chainId: number;
  /** Empty for EVM networks: their client chooses the node. */
  readonly rpcUrl: string;
  readonly symbol: string;
  readonly decimals: number;
  readonly explorerUrl: string;
  /** Holds "{txHash}". */
  readonly explorerTemplateOfTx: string;
  /** Holds "{address}". */
  readonly explorerTemplateOfAddress: string;
  readonly name: string;
  readonly fullName: string;
  /** Seconds between blocks. */
  readonly blockInterval: number;
  readonly isMainnet: boolean;
  /** Ascending order of display. */
  readonly sort: number;
}

interface Chain {
  symbol: string;
  name: string;
  /** The same as `name` where left out. */
  fullName?: string;
  /** 18 where left out. */
  decimals?: number;
  blockInterval: number;
  sort: number;
  testnet?: true;
}

const CHAINS: Record<Network, Chain> = {
  BTC: { symbol: 'BTC', name: 'Bitcoin', decimals: 8, blockInterval: 600, sort: 100 },
  ETHEREUM: { symbol: 'ETH', name: 'Ethereum', blockInterval: 12, sort: 10 },
  BASE: { symbol: 'ETH', name: 'Base', blockInterval: 2, sort: 50 },
  BSC: {
    symbol: 'BNB',
    name: 'BNB Chain',
    fullName: 'BNB Smart Chain',
    blockInterval: 3,
    sort: 20,
  },
  ARBITRUM: { symbol: 'ETH', name: 'Arbitrum One', blockInterval: 0.25, sort: 60 },
  OPTIMISM: { symbol: 'ETH', name: 'Optimism', blockInterval: 2, sort: 70 },
  POLYGON: { symbol: 'POL', name: 'Polygon', blockInterval: 2, sort: 80 },
  PI: { symbol: 'PI', name: 'Pi Network', decimals: 7, blockInterval: 5, sort: 30 },
  ROBINHOOD: { symbol: 'ETH', name: 'Robinhood Chain', blockInterval: 0.1, sort: 45 },
  ROBINHOOD_TESTNET: {
    symbol: 'ETH',
    name: 'Robinhood Testnet',
    fullName: 'Robinhood Chain Testnet',
    blockInterval: 0.1,
    sort: 45,
    testnet: true,
  },
  AVALANCHE: { symbol: 'AVAX', name: 'Avalanche C-Chain', blockInterval: 1.7, sort: 81 },
  LINEA: { symbol: 'ETH', name: 'Linea', blockInterval: 2, sort: 82 },
  SEI: { symbol: 'SEI', name: 'Sei', fullName: 'Sei EVM', blockInterval: 0.4, sort: 83 },
  HYPER_EVM: { symbol: 'HYPE', name: 'HyperEVM', blockInterval: 1, sort: 84 },
  MONAD: { symbol: 'MON', name: 'Monad', blockInterval: 0.4, sort: 85 },
  PLASMA: { symbol: 'XPL', name: 'Plasma', blockInterval: 1, sort: 86 },
  MANTLE: { symbol: 'MNT', name: 'Mantle', blockInterval: 2, sort: 87 },
  AVALANCHE_FUJI: {
    symbol: 'AVAX',
    name: 'Avalanche Fuji',
    fullName: 'Avalanche Fuji C-Chain',
    blockInterval: 1.7,
    sort: 81,
    testnet: true,
  },
  LINEA_SEPOLIA: {
    symbol: 'ETH',
    name: 'Linea Sepolia',
    blockInterval: 2,
    sort: 82,
    testnet: true,
  },
  SEI_TESTNET: {
    symbol: 'SEI',
    name: 'Sei Testnet',
    fullName: 'Sei EVM Testnet',
    blockInterval: 0.4,
    sort: 83,
    testnet: true,
  },
  HYPER_EVM_TESTNET: {
    symbol: 'HYPE',
    name: 'HyperEVM Testnet',
    blockInterval: 1,
    sort: 84,
    testnet: true,
  },
  MONAD_TESTNET: {
    symbol: 'MON',
    name: 'Monad Testnet',
    blockInterval: 0.4,
    sort: 85,
    testnet: true,
  },
  PLASMA_TESTNET: {
    symbol: 'XPL',
    name: 'Plasma Testnet',
    blockInterval: 1,
    sort: 86,
    testnet: true,
  },
  MANTLE_SEPOLIA: {
    symbol: 'MNT',
    name: 'Mantle Sepolia',
    fullName: 'Mantle Sepolia Testnet',
    blockInterval: 2,
    sort: 87,
    testnet: true,
  },
  ETHEREUM_SEPOLIA: {
    symbol: 'ETH',
    name: 'Ethereum Sepolia',
    blockInterval: 12,
    sort: 10,
    testnet: true,
  },
  BASE_SEPOLIA: { symbol: 'ETH', name: 'Base Sepolia', blockInterval: 2, sort: 50, testnet: true },
  BSC_TESTNET: {
    symbol: 'tBNB',
    name: 'BNB Chain Testnet',
    fullName: 'BNB Smart Chain Testnet',
    blockInterval: 3,
    sort: 20,
    testnet: true,
  },
  ARBITRUM_SEPOLIA: {
    symbol: 'ETH',
    name: 'Arbitrum Sepolia',
    blockInterval: 0.25,
    sort: 60,
    testnet: true,
  },
  OPTIMISM_SEPOLIA: {
    symbol: 'ETH',
    name: 'Optimism Sepolia',
    blockInterval: 2,
    sort: 70,
    testnet: true,
  },
  POLYGON_AMOY_TESTNET: {
    symbol: 'mPOL',
    name: 'Polygon Amoy',
    blockInterval: 2,
    sort: 80,
    testnet: true,
  },
  PI_TESTNET: {
    symbol: 'PI',
    name: 'Pi Testnet',
    decimals: 7,
    blockInterval: 5,
    sort: 30,
    testnet: true,
  },
  BNB_CHAIN: { symbol: 'BNB', name: 'BNB Chain', blockInterval: 3, sort: 90 },
  SOLANA: { symbol: 'SOL', name: 'Solana', decimals: 9, blockInterval: 0.4, sort: 40 },
  BNB_CHAIN_TESTNET: {
    symbol: 'tBNB',
    name: 'BNB Chain Testnet',
    blockInterval: 3,
    sort: 90,
    testnet: true,
  },
  SOLANA_DEVNET: {
    symbol: 'SOL',
    name: 'Solana Devnet',
    decimals: 9,
    blockInterval: 0.4,
    sort: 40,
    testnet: true,
  },
  TRON: { symbol: 'TRX', name: 'TRON', decimals: 6, blockInterval: 3, sort: 35 },
  TRON_NILE: {
    symbol: 'TRX',
    name: 'TRON Nile',
    fullName: 'TRON Nile Testnet',
    decimals: 6,
    blockInterval: 3,
    sort: 235,
    testnet: true,
  },
};

/** Numbers of our own for chains whose nodes know no chain id. */
const OTHER_CHAIN_IDS: Partial<Record<Network, number>> = {
  [Network.PI]: 314159,
  [Network.PI_TESTNET]: 3141590,
  [Network.SOLANA]: 101,
  [Network.SOLANA_DEVNET]: 103,
};

type Explorer = Pick<
  NetworkConfig,
  'explorerUrl' | 'explorerTemplateOfTx' | 'explorerTemplateOfAddress'
>;

function describeExplorer(network: Network): Explorer {
  const origin = getExplorerOrigin(network);
  if (isTron(network)) {
    return {
      explorerUrl: `${origin}/`,
      explorerTemplateOfTx: `${origin}/#/transaction/{txHash}`,
      explorerTemplateOfAddress: `${origin}/#/address/{address}`,
    };
  }
  if (isPi(network)) {
    const chain = network === Network.PI ? 'mainnet' : 'testnet';
    return {
      explorerUrl: `${origin}/`,
      explorerTemplateOfTx: `${origin}/${chain}/transactions/{txHash}`,
      explorerTemplateOfAddress: `${origin}/${chain}/accounts/{address}`,
    };
  }
  if (isSolana(network)) {
    const cluster = network === Network.SOLANA ? '' : '?cluster=devnet';
    return {
      explorerUrl: `${SOLANA_HOME_EXPLORER_ORIGIN}/${cluster}`,
      explorerTemplateOfTx: `${origin}/tx/{txHash}${cluster}`,
      explorerTemplateOfAddress: `${origin}/account/{address}${cluster}`,
    };
  }
  const isHyperTestnet = network === Network.HYPER_EVM_TESTNET;
  const root = isHyperTestnet ? `${origin}/explorer` : origin;
  return {
    explorerUrl: isHyperTestnet ? root : `${root}/`,
    explorerTemplateOfTx: `${root}/tx/{txHash}`,
    explorerTemplateOfAddress: `${root}/address/{address}`,
  };
}

function hasRegistryNode(network: Network): boolean {
  return isPi(network) || isTron(network) || network === Network.SOLANA_DEVNET;
}

export function describeNetwork(network: Network): NetworkConfig {
  const { symbol, name, fullName = name, decimals = 18, blockInterval, sort } = CHAINS[network];
  return {
    network,
    chainId: networkToNetworkId(network) ?? OTHER_CHAIN_IDS[network] ?? 0,
    rpcUrl: hasRegistryNode(network) ? getRpcUrl(network) : '',
    symbol,
    decimals,
    ...describeExplorer(network),
    name,
    fullName,
    blockInterval,
    isMainnet: !CHAINS[network].testnet,
    sort,
  };
}
