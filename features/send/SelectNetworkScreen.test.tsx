/*
 * Opens the network screen through real routes and checks three effects of a choice: the path, the
 * store and the tracked event. The two tests differ in the URL, which decides whether all networks
 * may be chosen and where the user goes next.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { trackClientEvent } from '@/features/client-platform/trackClientEvent';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { useAppStore } from '@/wallet/store/appStore';
import { SelectNetworkScreen } from './SelectNetworkScreen';

jest.mock('@/features/client-platform/trackClientEvent');

beforeAll(initI18n);
// The event mock is shared by the tests, so its calls are cleared before each.
beforeEach(() => jest.mocked(trackClientEvent).mockReset());

const open = (url: string) =>
  renderRoutes(
    {
      'select-network': SelectNetworkScreen,
      home: () => <Text>Home</Text>,
      receive: () => <Text>Receive</Text>,
    },
    url,
  );
const choose = (network: string) => fireEvent.press(screen.getByTestId(`network-${network}`));

test('a screen that needs one network is opened with one, not with all', () => {
  // Starts on another network than the one chosen later, so the store check proves a change.
  useAppStore.setState({ selectedNetwork: Network.TRON });
  const app = open('/select-network?next=/receive&shouldSelectNetwork=true');
  choose('all');
  expect(screen.getByText(t('web3.pleaseSelectNetwork'))).toBeTruthy();
  expect(app.getPathname()).toBe('/select-network');
  // A refused choice shows a message, stays on the screen and is not tracked.
  expect(trackClientEvent).not.toHaveBeenCalled();

  choose(Network.BSC);
  expect(app.getPathname()).toBe('/receive');
  expect(useAppStore.getState().selectedNetwork).toBe(Network.BSC);
  const event = { chain_id: 56, source: 'network_picker' };
  expect(trackClientEvent).toHaveBeenCalledWith('network_selected', event, true);
});

test('elsewhere all networks are a choice like any other', () => {
  const app = open('/select-network');
  // Set after rendering, so the selected row has to follow the store.
  act(() => useAppStore.setState({ selectedNetwork: Network.BSC }));
  expect(screen.getByTestId(`network-${Network.BSC}`)).toBeSelected();
  choose('all');
  // Without `next` in the URL the choice leads home, and all networks are stored as `undefined`.
  expect(app.getPathname()).toBe('/home');
  expect(useAppStore.getState().selectedNetwork).toBeUndefined();
  expect(trackClientEvent).toHaveBeenCalledWith(
    'network_selected',
    { chain_id: 'all', source: 'network_picker' },
    true,
  );
});
