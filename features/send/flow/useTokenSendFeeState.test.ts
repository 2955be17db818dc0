/*
 * Tests the send screen's fee hook with mocked quotes and gas estimates, and with fake timers that
 * control the 300 ms wait before an estimate. The quotes mock writes its prices to
 * `useNetworkFeeStore`, where the hook reads them. `openForm` renders the hook and returns
 * helpers: `type` redraws it with another amount, and `wait` moves the clock and lets promises
 * settle. On a network with quotes, `wait(0)` lets these arrive and a further `wait(300)` fires
 * the estimate.
 */
import { act, renderHook } from '@testing-library/react-native';
import { Network } from '@/config/network';
import type { TokenRow } from '@/wallet/db/schema';
import { accountRow } from '@/wallet/session/testing/rows';
import { loadEstimatedGas } from '../gas/loadEstimatedGas';
import { loadNetworkFee } from '../loadNetworkFee';
import { useNetworkFeeStore } from '../networkFeeStore';
import { useTokenSendFeeState } from './useTokenSendFeeState';

jest.mock('../gas/loadEstimatedGas');
jest.mock('../loadNetworkFee');

const estimate = jest.mocked(loadEstimatedGas);
const loadQuotes = jest.mocked(loadNetworkFee);
const token = { address: 'NATIVE', decimals: 18, is_native: 1 } as TokenRow;
const draft = {
  network: Network.BSC as Network,
  transferToken: token,
  fromAccount: accountRow('w', 'a'),
  toAddress: '0xb',
  sendAmount: '1',
};

beforeEach(() => {
  jest.useFakeTimers();
  estimate.mockReset().mockResolvedValue({ kind: 'estimated', gas: 100n });
  loadQuotes.mockReset().mockImplementation(async ({ network }) => {
    const quote = { estimatedTime: 1, feeSymbol: 'BNB', gasPrice: 10n };
    const fees = {
      fast: { level: 'fast', ...quote },
      rapid: { level: 'rapid', ...quote },
    } as const;
    // The load's own result says only that it succeeded, so without this write the hook would be
    // ready but have no price.
    if (network) useNetworkFeeStore.getState().setNetworkFees(network, fees);
    return { kind: 'loaded' };
  });
});
afterEach(() => jest.useRealTimers());

function openForm(changes: Partial<typeof draft> = {}) {
  const { result, rerender } = renderHook(useTokenSendFeeState, {
    initialProps: { ...draft, ...changes },
  });
  const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
  const type = (sendAmount: string) => rerender({ ...draft, ...changes, sendAmount });
  return { result, rerender, wait, type };
}

test('ten keys typed in a row cost one estimate, and redraws cost none', async () => {
  const { result, wait, type } = openForm();
  expect(result.current.feeStatus).toBe('loading-network-fee');
  await wait(0);
  expect(result.current.feeStatus).toBe('estimating-gas');
  for (let key = 0; key < 10; key += 1) {
    type(`1${key}`);
    await wait(299);
    // The same text again is a mere redraw and must not restart the timer. Each key waits 299 ms,
    // one short of the delay, so the single millisecond after the loop completes the 300 for '19'
    // only if this redraw left the timer alone.
    type(`1${key}`);
  }
  expect(estimate).not.toHaveBeenCalled();
  await wait(1);
  expect(estimate).toHaveBeenCalledTimes(1);
  expect(estimate.mock.calls[0]?.[0]).toMatchObject({ sendAmount: '19', gasPrice: 10n });
  // 100 gas at a price of 10 makes 1000, and the quote adds a fifth: 1200.
  expect(result.current).toMatchObject({ feeStatus: 'ready', feeResult: { cost: 1200n } });
  expect(loadQuotes).toHaveBeenCalledTimes(1);
});

test('an answer for an earlier amount never counts, not even when that amount comes back', async () => {
  let answer = (_gas: bigint) => {};
  // The first estimate stays open until the test answers it by hand, after the draft has moved on.
  estimate.mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        answer = (gas) => resolve({ kind: 'estimated', gas });
      }),
  );
  const { result, wait, type } = openForm();
  await wait(0);
  await wait(300);
  type('2');
  type('1');
  // The amount is '1' again, but the change to '2' has already aborted the run that this answer
  // belongs to. So 7n is dropped, and the new run brings the default 100n.
  await act(async () => answer(7n));
  expect(result.current.feeStatus).toBe('estimating-gas');
  await wait(300);
  expect(result.current.estimatedGas).toBe(100n);
});

test('failed quotes are loaded again on request, then the transfer is estimated', async () => {
  // Only the first load fails; the retry gets the default quotes.
  loadQuotes.mockResolvedValueOnce({ kind: 'error', error: new Error('down') });
  const { result, wait } = openForm();
  // A whole second is well past the estimate's delay, which shows that no estimate is even
  // scheduled without quotes.
  await wait(1000);
  expect(result.current).toMatchObject({ feeStatus: 'network-error', canRetryFee: true });
  expect(estimate).not.toHaveBeenCalled();
  act(() => result.current.retryFee());
  await wait(0);
  await wait(300);
  expect(result.current.feeStatus).toBe('ready');
});

test('Tron is quoted as a whole, and keeps its price when the balance is too small', async () => {
  estimate.mockResolvedValue({ kind: 'estimated', gas: 5n, insufficientFunds: true });
  const { result, wait } = openForm({ network: Network.TRON });
  // No `wait(0)` is needed, since there are no quotes to wait for.
  expect(result.current.feeStatus).toBe('estimating-gas');
  await wait(300);
  // The estimate is already the whole fee here, so the cost equals its 5n and nothing is added.
  expect(result.current).toMatchObject({
    feeStatus: 'insufficient-funds',
    canRetryFee: false,
    feeResult: { cost: 5n },
  });
  expect(loadQuotes).not.toHaveBeenCalled();
});

test('whoever typed too much of the coin still learns the fee, which the maximum needs', async () => {
  const error = { kind: 'error', reason: 'insufficient-funds', error: new Error() } as const;
  estimate.mockResolvedValueOnce(error);
  const { result, wait } = openForm();
  await wait(0);
  await wait(300);
  // The second estimate, made without an amount, succeeds with 100 gas. Its cost is shown while
  // the status still tells of the first one's failure.
  expect(estimate.mock.calls.map(([{ sendAmount }]) => sendAmount)).toEqual(['1', '']);
  expect(result.current).toMatchObject({
    feeStatus: 'insufficient-funds',
    feeResult: { cost: 1200n },
  });
});

test('a chosen level belongs to its network', async () => {
  const { result, rerender, wait } = openForm();
  await wait(0);
  act(() => result.current.handleFeeSelect({ level: 'custom', costStr: '', gasPrice: 20n }));
  await wait(300);
  // The custom price replaces the quoted one: 100 gas at 20 makes 2000, and a fifth on top gives
  // 2400.
  expect(result.current.feeResult?.cost).toBe(2400n);
  rerender({ ...draft, network: Network.ETHEREUM });
  expect(result.current).toMatchObject({ selectedFeeLevel: 'fast', customGasParams: null });
  rerender(draft);
  expect(result.current.selectedFeeLevel).toBe('custom');
  // Lets the work begun by the last redraw finish before the test ends.
  await wait(300);
});
