/** A chain's name in stored rows, store fields, route parameters and bridge messages. */
export enum Network {
  BTC = 'BTC',
  ETHEREUM = 'ETHEREUM',
  BASE = 'BASE',
  BSC = 'BSC',
  ARBITRUM = 'ARBITRUM',
  OPTIMISM = 'OPTIMISM',
  POLYGON = 'POLYGON',
  PI = 'PI',
  ROBINHOOD = 'ROBINHOOD',
  ROBINHOOD_TESTNET = 'ROBINHOOD_TESTNET',
  AVALANCHE = 'AVALANCHE',
  LINEA = 'LINEA',
  SEI = 'SEI',
  HYPER_EVM = 'HYPER_EVM',
  MONAD = 'MONAD',
  PLASMA = 'PLASMA',
  MANTLE = 'MANTLE',
  AVALANCHE_FUJI = 'AVALANCHE_FUJI',
  LINEA_SEPOLIA = 'LINEA_SEPOLIA',
  SEI_TESTNET = 'SEI_TESTNET',
  HYPER_EVM_TESTNET = 'HYPER_EVM_TESTNET',
  MONAD_TESTNET = 'MONAD_TESTNET',
  PLASMA_TESTNET = 'PLASMA_TESTNET',
  MANTLE_SEPOLIA = 'MANTLE_SEPOLIA',
  ETHEREUM_SEPOLIA = 'ETHEREUM_SEPOLIA',
  BASE_SEPOLIA = 'BASE_SEPOLIA',
  BSC_TESTNET = 'BSC_TESTNET',
  ARBITRUM_SEPOLIA = 'ARBITRUM_SEPOLIA',
  OPTIMISM_SEPOLIA = 'OPTIMISM_SEPOLIA',
  POLYGON_AMOY_TESTNET = 'POLYGON_AMOY_TESTNET',
  PI_TESTNET = 'PI_TESTNET',
  BNB_CHAIN = 'BNB_CHAIN',
  SOLANA = 'SOLANA',
  BNB_CHAIN_TESTNET = 'BNB_CHAIN_TESTNET',
  SOLANA_DEVNET = 'SOLANA_DEVNET',
  TRON = 'TRON',
  TRON_NILE = 'TRON_NILE',
}

export enum WalletType {
  HD = 'HD',
  PRIVATE_KEY = 'PRIVATE_KEY',
  WATCH = 'WATCH',
}

export enum TxStatus {
  PENDING = 'PENDING',
  SUCCESS = 'SUCCESS',
  FAILED = 'FAILED',
  TIMEOUT = 'TIMEOUT',
}

/** ISO 4217 codes, passed as they are to currency formatting. */
export enum FiatCurrency {
  USD = 'USD',
  CNY = 'CNY',
}

/**
 * Chain ids as the chains' own nodes report them through eth_chainId. Chains without that notion
 * (Bitcoin, Pi, Solana) have none.
 */
export const NetworkId = {
  [Network.ETHEREUM]: 1,
  [Network.BASE]: 8453,
  [Network.BSC]: 56,
  [Network.ARBITRUM]: 42161,
  [Network.OPTIMISM]: 10,
  [Network.POLYGON]: 137,
  [Network.ROBINHOOD]: 4663,
  [Network.ROBINHOOD_TESTNET]: 46630,
  [Network.AVALANCHE]: 43114,
  [Network.LINEA]: 59144,
  [Network.SEI]: 1329,
  [Network.HYPER_EVM]: 999,
  [Network.MONAD]: 143,
  [Network.PLASMA]: 9745,
  [Network.MANTLE]: 5000,
  [Network.AVALANCHE_FUJI]: 43113,
  [Network.LINEA_SEPOLIA]: 59141,
  [Network.SEI_TESTNET]: 1328,
  [Network.HYPER_EVM_TESTNET]: 998,
  [Network.MONAD_TESTNET]: 10143,
  [Network.PLASMA_TESTNET]: 9746,
  [Network.MANTLE_SEPOLIA]: 5003,
  [Network.ETHEREUM_SEPOLIA]: 11155111,
  [Network.BASE_SEPOLIA]: 84532,
  [Network.BSC_TESTNET]: 97,
  [Network.ARBITRUM_SEPOLIA]: 421614,
  [Network.OPTIMISM_SEPOLIA]: 11155420,
  [Network.POLYGON_AMOY_TESTNET]: 80002,
  [Network.BNB_CHAIN]: 56,
  [Network.BNB_CHAIN_TESTNET]: 97,
  [Network.TRON]: 728126428,
  [Network.TRON_NILE]: 3448148188,
} as const satisfies Partial<Record<Network, number>>;
