/*
 * Checks that earlier deposits are looked for only while no sheet is open. The mocked attempt hook
 * supplies state and sheet, and the isOpen that reaches the reports hook is the result.
 */
import { render } from '@testing-library/react-native';
import { getAppApiBaseUrl } from '@/config/environment';
import { useEarlierDepositReports } from '../deposit/useEarlierDepositReports';
import { StockAttemptView } from './StockAttemptView';
import { ADDRESS, PROFILE } from './testing/attemptHarness';
import { useStockAttempt } from './useStockAttempt';

// The two hooks are automocked, so their calls can be steered and read; the components are
// replaced by ones that draw nothing.
jest.mock('./useStockAttempt');
jest.mock('./StockWaiting', () => ({ StockWaiting: () => null }));
jest.mock('../deposit/PelvastraDeposit', () => ({ PelvastraDeposit: () => null }));
jest.mock('../deposit/useEarlierDepositReports');

test.each([
  { sheet: { kind: 'deposit' }, mayLook: false },
  { sheet: null, mayLook: true },
])('a sheet tells of its own deposit, nobody else meanwhile: $sheet', ({ sheet, mayLook }) => {
  // 'process' counts as a page that is up, and active and focused are set, so the sheet alone
  // decides.
  jest.mocked(useStockAttempt).mockReturnValue({ state: { phase: 'process' }, sheet } as never);
  render(
    <StockAttemptView
      isActive
      isFocused
      isProduction
      canAccess={() => true}
      onExit={() => {}}
      sandbox={PROFILE}
      selection={{ address: ADDRESS, walletId: 'wallet', selectedAccountId: 'account' }}
      baseUrl={getAppApiBaseUrl()}
      userId="70"
      onConfirmed={() => {}}
      onDiscarded={() => {}}
    />,
  );
  const call = expect.objectContaining({ isOpen: mayLook });
  expect(useEarlierDepositReports).toHaveBeenLastCalledWith(call);
});
