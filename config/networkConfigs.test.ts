import { Network } from './network';
import {
  getDefaultEnabledNetwork,
  getEnabledEvmNetworks,
  getNetworkManagementMainnets,
  getNetworkSelectionSections,
  hexNetworkIdToNetwork,
  isNetworkEnabled,
  NETWORK_MANAGEMENT_TESTNETS,
  NetworkConfigs,
  networkIdToNetwork,
} from './networkConfigs';
import { isEvm, supportsAccountTransactionHistory } from './networkFamilies';

const MAINNETS =
  'ETHEREUM BSC PI TRON ROBINHOOD BASE ARBITRUM OPTIMISM POLYGON AVALANCHE LINEA SEI HYPER_EVM MONAD PLASMA MANTLE';
const TESTNETS =
  'ETHEREUM_SEPOLIA BSC_TESTNET PI_TESTNET ROBINHOOD_TESTNET BASE_SEPOLIA ARBITRUM_SEPOLIA OPTIMISM_SEPOLIA POLYGON_AMOY_TESTNET AVALANCHE_FUJI LINEA_SEPOLIA SEI_TESTNET HYPER_EVM_TESTNET MONAD_TESTNET PLASMA_TESTNET MANTLE_SEPOLIA TRON_NILE';

test('networks are offered in their order of display', () => {
  expect(getNetworkManagementMainnets().join(' ')).toBe(MAINNETS);
  expect(NETWORK_MANAGEMENT_TESTNETS.join(' ')).toBe(TESTNETS);
  expect(getEnabledEvmNetworks()).toHaveLength(14);
  expect(getDefaultEnabledNetwork()).toBe('BSC');
});

test('five networks are never enabled', () => {
  const disabled = Object.values(Network).filter((network) => !isNetworkEnabled(network));
  expect(disabled).toEqual(['BTC', 'BNB_CHAIN', 'SOLANA', 'BNB_CHAIN_TESTNET', 'SOLANA_DEVNET']);
});

test('chain ids lead to the enabled network that has them', () => {
  expect([56, 97, 1, 0, 101, 31337].map(networkIdToNetwork)).toEqual([
    'BSC',
    'BSC_TESTNET',
    'ETHEREUM',
    null,
    null,
    null,
  ]);
  expect(['0x38', '0xaa36a7', '56', '0x', '0x38 '].map(hexNetworkIdToNetwork)).toEqual([
    'BSC',
    'ETHEREUM_SEPOLIA',
    null,
    null,
    null,
  ]);
});

test('each family has its own explorer addresses', () => {
  const links = (network: Network) => {
    const { explorerUrl, explorerTemplateOfTx } = NetworkConfigs[network];
    return [explorerUrl, explorerTemplateOfTx].map((link) => link.replace(/^https:\/\/[^/]+/, ''));
  };
  expect(links(Network.BSC)).toEqual(['/', '/tx/{txHash}']);
  expect(links(Network.HYPER_EVM_TESTNET)).toEqual(['/explorer', '/explorer/tx/{txHash}']);
  expect(links(Network.TRON)).toEqual(['/', '/#/transaction/{txHash}']);
  expect(links(Network.PI_TESTNET)).toEqual(['/', '/testnet/transactions/{txHash}']);
  expect(links(Network.SOLANA_DEVNET)).toEqual(['/?cluster=devnet', '/tx/{txHash}?cluster=devnet']);
});

test('families', () => {
  const evm = Object.values(Network).filter(isEvm);
  expect(evm).toHaveLength(30);
  expect(evm).not.toContain(Network.TRON);
  expect(supportsAccountTransactionHistory(Network.PI)).toBe(true);
  expect(supportsAccountTransactionHistory(Network.SEI)).toBe(false);
});

describe('a network picker', () => {
  const nothingEnabled = {
    enabledMainNetworks: [],
    enabledTestNetworks: [Network.TRON_NILE, Network.BSC_TESTNET],
    showTestNetworks: true,
  };
  const names = (sections: ReturnType<typeof getNetworkSelectionSections>) =>
    [sections.mainNets, sections.testNets].map((list) => list.map(({ network }) => network));

  test('always offers a main network to ordinary users, and no test networks', () => {
    const sections = getNetworkSelectionSections({ ...nothingEnabled, developerMode: false });
    expect(names(sections)).toEqual([['BSC'], []]);
  });

  test('follows the developer, who may hide every main network', () => {
    const developer = { ...nothingEnabled, developerMode: true };
    expect(names(getNetworkSelectionSections(developer))).toEqual([
      [],
      ['BSC_TESTNET', 'TRON_NILE'],
    ]);
    const hidden = { ...developer, showTestNetworks: false };
    expect(names(getNetworkSelectionSections(hidden))).toEqual([[], []]);
  });
});
