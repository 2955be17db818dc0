import { fireEvent, screen } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { renderWithUi } from '../testing/renderWithUi';
import { NetworkSelectActionSheet } from './NetworkSelectActionSheet';
import { toggleNetwork } from './networkDraft';

const { ETHEREUM, BSC, PI, BTC } = Network;

test('a choice of several networks stays within one group', () => {
  const group = (network: Network) => ({ ETHEREUM: 'evm', BSC: 'evm', PI: 'pi' })[network as 'PI'];
  const tap = (...taps: Network[]) =>
    taps.reduce<Network[]>((draft, network) => toggleNetwork(draft, network, group), []);
  expect(tap(ETHEREUM, BSC)).toEqual([ETHEREUM, BSC]);
  expect(tap(ETHEREUM, BSC, PI)).toEqual([PI]);
  expect(tap(ETHEREUM, BTC)).toEqual([ETHEREUM, BTC]);
  expect(tap(ETHEREUM, BTC, BSC)).toEqual([BSC]);
  expect(tap(ETHEREUM, ETHEREUM)).toEqual([]);
});

test('ticks count once confirmed; each opening starts from what the caller has', () => {
  const onSelectMultiple = jest.fn();
  const sheet = (isOpen: boolean) => (
    <NetworkSelectActionSheet
      multiple
      isOpen={isOpen}
      onClose={() => {}}
      networks={[ETHEREUM, BSC].map((network) => NetworkConfigs[network])}
      selectedNetworks={[PI, BSC]}
      onSelectMultiple={onSelectMultiple}
    />
  );
  const press = (testID: string) => fireEvent.press(screen.getByTestId(testID));
  const confirm = () => fireEvent.press(screen.getByRole('button', { name: /确认|Confirm/ }));

  const { rerender } = renderWithUi(sheet(true));
  press('network-BSC');
  confirm();
  expect(onSelectMultiple).not.toHaveBeenCalled();

  rerender(sheet(false));
  rerender(sheet(true));
  press('network-ETHEREUM');
  confirm();
  expect(onSelectMultiple.mock.calls).toEqual([[[ETHEREUM, BSC]]]);
});
