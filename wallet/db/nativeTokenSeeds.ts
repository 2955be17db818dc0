import { Network } from '@/config/network';

/** A network's own coin. Stored rows refer to the ids, so an id never changes. */
export interface NativeTokenSeed {
  network: Network;
  id: string;
  symbol: string;
  decimals: number;
  sort: number;
}

type Entry = readonly [
  network: Network,
  id: string,
  symbol: string,
  decimals: number,
  sort: number,
];

const MAIN_NETWORK_COINS: readonly Entry[] = [
  [Network.BTC, '019a010a-2b15-7063-a617-daf2ede4bbfb', 'BTC', 8, 100],
  [Network.ETHEREUM, '019a010a-2b15-7063-a617-d30452fafda3', 'ETH', 18, 120],
  [Network.BASE, '019a010a-2b15-7063-a617-d30452fafda4', 'ETH', 18, 125],
  [Network.BNB_CHAIN, '019a010a-2b15-7063-a617-d7d4f15888d8', 'BNB', 18, 130],
  [Network.BSC, '019a010a-2b15-7063-a617-bsc000000001', 'BNB', 18, 131],
  [Network.ARBITRUM, '019a010a-2b15-7063-a617-arb000000001', 'ETH', 18, 132],
  [Network.OPTIMISM, '019a010a-2b15-7063-a617-opt000000001', 'ETH', 18, 133],
  [Network.ROBINHOOD, 'default-native:ROBINHOOD', 'ETH', 18, 134],
  [Network.SOLANA, '019a010a-2b16-708e-846e-0caba4e59ed6', 'SOL', 9, 140],
  [Network.TRON, 'default-native:TRON', 'TRX', 6, 142],
  [Network.PI, '019a010a-2b16-708e-846e-0pi0native001', 'PI', 7, 145],
  [Network.POLYGON, '019a010a-2b16-708e-846e-0828011f2d07', 'POL', 18, 150],
  [Network.AVALANCHE, 'default-native:AVALANCHE', 'AVAX', 18, 151],
  [Network.LINEA, 'default-native:LINEA', 'ETH', 18, 152],
  [Network.SEI, 'default-native:SEI', 'SEI', 18, 153],
  [Network.HYPER_EVM, 'default-native:HYPER_EVM', 'HYPE', 18, 154],
  [Network.MONAD, 'default-native:MONAD', 'MON', 18, 155],
  [Network.PLASMA, 'default-native:PLASMA', 'XPL', 18, 156],
  [Network.MANTLE, 'default-native:MANTLE', 'MNT', 18, 157],
];

const TEST_NETWORK_COINS: readonly Entry[] = [
  [Network.ETHEREUM_SEPOLIA, '019a010a-2b27-77fa-84a1-5eth0sep0001', 'ETH', 18, 120],
  [Network.BASE_SEPOLIA, '019a010a-2b27-77fa-84a1-5bas0sep0001', 'ETH', 18, 125],
  [Network.BNB_CHAIN_TESTNET, '019a010a-2b27-77fa-84a1-6bnb0test0001', 'tBNB', 18, 130],
  [Network.BSC_TESTNET, '019a010a-2b27-77fa-84a1-5bsc0test0001', 'tBNB', 18, 131],
  [Network.ARBITRUM_SEPOLIA, '019a010a-2b27-77fa-84a1-5arb0test0001', 'ETH', 18, 132],
  [Network.OPTIMISM_SEPOLIA, '019a010a-2b27-77fa-84a1-5opt0test0001', 'ETH', 18, 133],
  [Network.ROBINHOOD_TESTNET, 'default-native:ROBINHOOD_TESTNET', 'ETH', 18, 134],
  [Network.SOLANA_DEVNET, '019a010a-2b27-77fa-84a1-5dec2fae7cd0', 'SOL', 9, 140],
  [Network.TRON_NILE, 'default-native:TRON_NILE', 'TRX', 6, 142],
  [Network.PI_TESTNET, '019a010a-2b27-77fa-84a1-5pi0test00001', 'PI', 7, 145],
  [Network.POLYGON_AMOY_TESTNET, '019a010a-2b27-77fa-84a1-7pol0test0001', 'mPOL', 18, 150],
  [Network.AVALANCHE_FUJI, 'default-native:AVALANCHE_FUJI', 'AVAX', 18, 151],
  [Network.LINEA_SEPOLIA, 'default-native:LINEA_SEPOLIA', 'ETH', 18, 152],
  [Network.SEI_TESTNET, 'default-native:SEI_TESTNET', 'SEI', 18, 153],
  [Network.HYPER_EVM_TESTNET, 'default-native:HYPER_EVM_TESTNET', 'HYPE', 18, 154],
  [Network.MONAD_TESTNET, 'default-native:MONAD_TESTNET', 'MON', 18, 155],
  [Network.PLASMA_TESTNET, 'default-native:PLASMA_TESTNET', 'XPL', 18, 156],
  [Network.MANTLE_SEPOLIA, 'default-native:MANTLE_SEPOLIA', 'MNT', 18, 157],
];

export function listNativeTokenSeeds(testnet: boolean): NativeTokenSeed[] {
  return (testnet ? TEST_NETWORK_COINS : MAIN_NETWORK_COINS).map(
    ([network, id, symbol, decimals, sort]) => ({ network, id, symbol, decimals, sort }),
  );
}
