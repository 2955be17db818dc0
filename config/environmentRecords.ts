import {
  OUTSIDE_SWAP_ORIGIN,
  PRODUCT_WEB_ORIGIN,
  PRODUCTION_ACTIVITY_ORIGIN,
  PRODUCTION_ANALYTICS_KEY,
  PRODUCTION_WALLET_CORE_ORIGIN,
  TEST_ACTIVITY_ORIGIN,
  TEST_ANALYTICS_KEY,
  TEST_WALLET_CORE_ORIGIN,
} from './deployment';
import { Network } from './network';

const EVM_MAIN_NETWORKS: readonly Network[] = [
  Network.ETHEREUM,
  Network.BSC,
  Network.ROBINHOOD,
  Network.BASE,
  Network.ARBITRUM,
  Network.OPTIMISM,
  Network.POLYGON,
  Network.AVALANCHE,
  Network.LINEA,
  Network.SEI,
  Network.HYPER_EVM,
  Network.MONAD,
  Network.PLASMA,
  Network.MANTLE,
];

const DEFAULT_EVM_MAIN_NETWORKS: readonly Network[] = [
  Network.BSC,
  ...EVM_MAIN_NETWORKS.filter((network) => network !== Network.BSC),
];

/** One backend environment. */
export interface EnvConfig {
  /** The older product API. */
  readonly apiBaseUrl: string;
  /** The older wallet API. */
  readonly walletApiBaseUrl: string;
  /** Takes reports of transfers made for an activity. */
  readonly activityTransferApi: string;
  readonly activityAuthHeader: string;
  readonly amplitudeEnabled: boolean;
  readonly amplitudeApiKey: string;
  /** The wallet-core API, without a path. */
  readonly zantAppApiBaseUrl: string;
  readonly zantActivityBaseUrl: string;
  readonly zantGoldActivityBaseUrl: string;
  readonly zantSwapBaseUrl: string;
  readonly swapEntryEnabled: boolean;
  readonly solanaEnabled: boolean;
  readonly defaultEnabledMainNetworks: readonly Network[];
  readonly availableMainNetworks: readonly Network[];
  readonly defaultEnabledTestNetworks: readonly Network[];
  readonly defaultShowTestNetworks: boolean;
}

export const devEnvConfig: EnvConfig = {
  apiBaseUrl: `${PRODUCT_WEB_ORIGIN}/api`,
  walletApiBaseUrl: TEST_WALLET_CORE_ORIGIN,
  activityTransferApi: `${PRODUCT_WEB_ORIGIN}/h-auth/accountTransfer/handle`,
  activityAuthHeader: 'satoken',
  amplitudeEnabled: true,
  amplitudeApiKey: TEST_ANALYTICS_KEY,
  zantAppApiBaseUrl: TEST_WALLET_CORE_ORIGIN,
  zantActivityBaseUrl: TEST_ACTIVITY_ORIGIN,
  zantGoldActivityBaseUrl: `${TEST_ACTIVITY_ORIGIN}/swap/key`,
  zantSwapBaseUrl: `${OUTSIDE_SWAP_ORIGIN}/zh`,
  swapEntryEnabled: true,
  solanaEnabled: false,
  defaultEnabledMainNetworks: [...DEFAULT_EVM_MAIN_NETWORKS, Network.PI, Network.TRON],
  availableMainNetworks: [...EVM_MAIN_NETWORKS, Network.PI, Network.TRON],
  defaultEnabledTestNetworks: [],
  defaultShowTestNetworks: false,
};

export const previewEnvConfig: EnvConfig = {
  ...devEnvConfig,
  walletApiBaseUrl: PRODUCT_WEB_ORIGIN,
  defaultEnabledMainNetworks: [Network.BSC, Network.ETHEREUM, Network.PI, Network.TRON],
  defaultEnabledTestNetworks: [
    Network.ETHEREUM_SEPOLIA,
    Network.BSC_TESTNET,
    Network.PI_TESTNET,
    Network.TRON_NILE,
  ],
  defaultShowTestNetworks: true,
};

export const productionEnvConfig: EnvConfig = {
  ...devEnvConfig,
  walletApiBaseUrl: PRODUCT_WEB_ORIGIN,
  amplitudeApiKey: PRODUCTION_ANALYTICS_KEY,
  zantAppApiBaseUrl: PRODUCTION_WALLET_CORE_ORIGIN,
  zantActivityBaseUrl: PRODUCTION_ACTIVITY_ORIGIN,
  zantGoldActivityBaseUrl: `${PRODUCTION_ACTIVITY_ORIGIN}/swap/key`,
  swapEntryEnabled: false,
};
