/*
 * Checks the selector behind the network page with plain preference objects: when a main network's
 * switch is locked, and who gets to see test networks.
 */
import { Network } from '@/config/network';
import { selectNetworkManagementOptions } from './selectNetworkManagementOptions';

const { BSC, ETHEREUM, BSC_TESTNET } = Network;
/**
 * Test networks are wanted and one is enabled while developer mode is off, which is the stored
 * state the second test is about.
 */
const preferences = {
  developerMode: false,
  showTestNetworks: true,
  enabledMainNetworks: [ETHEREUM],
  enabledTestNetworks: [BSC_TESTNET],
};

test('only the last main network can not be switched off', () => {
  const list = (enabledMainNetworks: Network[], named: 'isEnabled' | 'isSwitchDisabled') =>
    selectNetworkManagementOptions({ ...preferences, enabledMainNetworks })
      .mainNetworks.filter((row) => row[named])
      .map(({ network }) => network);
  expect(list([ETHEREUM], 'isSwitchDisabled')).toEqual([ETHEREUM]);
  expect(list([BSC, ETHEREUM], 'isSwitchDisabled')).toEqual([]);
  // Passed in as BSC, ETHEREUM but listed with ETHEREUM first: rows keep the config's order, not
  // the stored one.
  expect(list([BSC, ETHEREUM], 'isEnabled')).toEqual([ETHEREUM, BSC]);
  // With nothing enabled no switch may be locked, or none could be turned on again.
  expect(list([], 'isSwitchDisabled')).toEqual([]);
});

test('test networks are for developers, whatever was stored before', () => {
  const user = selectNetworkManagementOptions(preferences);
  expect(user).toMatchObject({ isTestNetworkSectionVisible: false, testNetworks: [] });
  const developer = selectNetworkManagementOptions({ ...preferences, developerMode: true });
  expect(developer.testNetworks.filter((row) => row.isEnabled)).toEqual([
    { network: BSC_TESTNET, isEnabled: true, isSwitchDisabled: false },
  ]);
});
