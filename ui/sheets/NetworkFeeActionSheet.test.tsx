import { fireEvent, screen } from '@testing-library/react-native';
import { Network } from '@/config/network';
import { renderWithUi } from '../testing/renderWithUi';
import { NetworkFeeActionSheet } from './NetworkFeeActionSheet';
import { feeHelpers } from './testing/feeHelpers';

const fast = { level: 'fast', maxFeePerGas: 9n, estimatedTime: 30, feeSymbol: 'ETH' } as const;

test('the sheet closes with a priced level and stays open where a level has no quote', () => {
  jest.useFakeTimers();
  const onClose = jest.fn();
  const onSelectLevel = jest.fn();
  const onLoad = jest.fn();
  renderWithUi(
    <NetworkFeeActionSheet
      isOpen
      onClose={onClose}
      network={Network.ETHEREUM}
      networkFees={{ [Network.ETHEREUM]: { fast } }}
      feeHelpers={feeHelpers}
      estimatedGas={10n}
      onSelectLevel={onSelectLevel}
      onLoad={onLoad}
    />,
  );
  expect(onLoad.mock.calls).toEqual([[expect.objectContaining({ level: 'fast', cost: 108n })]]);

  fireEvent.press(screen.getByTestId('fee-rapid'));
  expect(onClose).not.toHaveBeenCalled();
  fireEvent.press(screen.getByTestId('fee-fast'));
  expect(onSelectLevel.mock.calls).toEqual([
    [expect.objectContaining({ level: 'fast', cost: 108n, maxFeePerGas: 9n })],
  ]);
  expect(onClose).toHaveBeenCalledTimes(1);
});
