/*
 * Drives the token picker through its rendered screen, with a mocked look-up function and fake
 * timers. The list holds one selected token, one excluded as the other side's, and one without
 * decimals, while FOX exists only as a look-up answer. The tests follow a query from typing,
 * pasting or pressing a row through the 300 ms delay to the look-up, then check the shown message,
 * the calls to `onSelect` and the reported errors.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { captureError } from '@/api/log/captureError';
import { clipboard } from '@/platform/clipboard/clipboard';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { t } from '@/ui/i18n/t';
import { renderWithUi } from '@/ui/testing/renderWithUi';
import type { SwapPickerToken } from '../../rules/buildSwapPickerTokens';
import type { SwapToken } from '../../service/swapRecords';
import { NativeSwapTokenPicker } from './NativeSwapTokenPicker';

jest.mock('@/api/log/captureError');

/**
 * Repeats one byte to 20 bytes, giving the 40 hex digits of a full address. CAT uses mixed case,
 * so comparisons that forget to lower the case fail here.
 */
const address = (byte: string) => `0x${byte.repeat(20)}`;
const token = (byte: string, symbol: string): SwapToken => ({
  chainId: 56,
  address: address(byte),
  symbol,
  name: `${symbol} coin`,
  decimals: 18,
  isNative: false,
});
const CAT = token('aB', 'CAT');
const DOG = token('cd', 'DOG');
const FOX = token('ef', 'FOX');
/** A token of the wallet that the catalog lacks. */
const OWN: SwapPickerToken = { ...token('12', 'OWN'), decimals: undefined };

const onSelect = jest.fn();
const lookupToken = jest.fn<Promise<SwapToken>, [string, AbortSignal]>();

beforeEach(() => {
  jest.useFakeTimers();
  // Clears recorded calls but keeps implementations, so each test that needs an answer sets its
  // own.
  jest.clearAllMocks();
});

function open(canLookUp = true) {
  renderWithUi(
    <NativeSwapTokenPicker
      tokens={[CAT, DOG, OWN]}
      title="Pay"
      selectedAddress={CAT.address}
      excludedAddress={DOG.address}
      lookupToken={canLookUp ? lookupToken : undefined}
      onSelect={onSelect}
      onClose={jest.fn()}
    />,
  );
}
const type = (text: string) => fireEvent.changeText(screen.getByTestId('swap-token-search'), text);
/**
 * The async form also lets promises settle between timers, and `act` applies the state updates
 * they cause.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a pasted contract that the list lacks is looked up once and can be chosen', async () => {
  lookupToken.mockResolvedValue(FOX);
  open();
  await clipboard.write(`Buy ${address('EF')} now`);
  fireEvent.press(screen.getByLabelText(t('nativeSwap.pasteContract')));
  // Lets the clipboard read finish first; only then is the text set and the delay started, so that
  // 299 ms is still too early and one more millisecond is enough.
  await wait(0);
  await wait(299);
  expect(screen.getByText(t('nativeSwap.lookingUpContract'))).toBeOnTheScreen();
  expect(lookupToken).not.toHaveBeenCalled();
  await wait(1);
  // Pasted as `EF`, asked for as `ef`: the query is put in lower case before the look-up.
  expect(lookupToken.mock.calls).toEqual([[address('ef'), expect.any(AbortSignal)]]);
  expect(screen.queryByText('CAT')).toBeNull();
  fireEvent.press(screen.getByText('FOX'));
  expect(onSelect.mock.calls).toEqual([[FOX]]);
});

test('an own token without decimals is chosen once they are known', async () => {
  const found = { ...OWN, decimals: 9 };
  lookupToken.mockRejectedValueOnce(new Error('SWAP_BUSY')).mockResolvedValueOnce(found);
  open();
  fireEvent.press(screen.getByText('OWN'));
  await wait(300);
  expect(screen.getByText(t('nativeSwap.rateLimited'))).toBeOnTheScreen();
  fireEvent.press(screen.getByText(t('nativeSwap.retry')));
  // A retry waits out the same delay as a first look-up.
  await wait(300);
  expect(onSelect.mock.calls).toEqual([[found]]);
});

test('an answer for a text that was changed since is dropped', async () => {
  let answer: (found: SwapToken) => void = () => {};
  lookupToken.mockReturnValue(
    new Promise((resolve) => {
      // Keeps the resolver so that the test can answer after the query has changed.
      answer = resolve;
    }),
  );
  open();
  type(FOX.address);
  await wait(300);
  type('cat');
  // By now the changed text has aborted the request, so this answer must not replace the list.
  answer(FOX);
  await wait(300);
  expect(lookupToken.mock.lastCall?.[1].aborted).toBe(true);
  expect(screen.queryByText('FOX')).toBeNull();
  expect(screen.getByText('CAT')).toBeOnTheScreen();
});

test.each<[string, MessageKey, boolean, number]>([
  ['SWAP_TOKEN_UNSUPPORTED', 'nativeSwap.contractNotFound', false, 0],
  ['SWAP_UPSTREAM_UNAVAILABLE', 'nativeSwap.contractLookupFailed', true, 1],
])('a look-up that ends in %s', async (code, text, canRetry, reports) => {
  lookupToken.mockRejectedValue(new Error(code));
  open();
  type(FOX.address);
  await wait(300);
  expect(screen.getByText(t(text))).toBeOnTheScreen();
  // A missing contract is a final answer without a retry or a report; an unexpected code offers a
  // retry and is reported once.
  expect(screen.queryByText(t('nativeSwap.retry')) !== null).toBe(canRetry);
  expect(captureError).toHaveBeenCalledTimes(reports);
});

test.each<[string, string, MessageKey]>([
  ['the other side in capitals', DOG.address.toUpperCase(), 'nativeSwap.sameToken'],
  ['the zero address', address('00'), 'nativeSwap.fullContractRequired'],
  ['a digit too many', `${FOX.address}0`, 'nativeSwap.fullContractRequired'],
  ['a name that nothing has', 'zzz', 'nativeSwap.noTokens'],
])('%s finds nothing and asks nobody', async (_name, text, message) => {
  open();
  type(text);
  // Well past the 300 ms delay, so a look-up that was wrongly scheduled would have been made.
  await wait(1000);
  expect(screen.getByText(t(message))).toBeOnTheScreen();
  expect(lookupToken).not.toHaveBeenCalled();
});

test('without a look-up, an own token without decimals stays shut', () => {
  // Without a look-up the decimals cannot be learned, so the row is disabled and the list stays as
  // it was.
  open(false);
  fireEvent.press(screen.getByText('OWN'));
  expect(screen.getByText('CAT')).toBeOnTheScreen();
  expect(onSelect).not.toHaveBeenCalled();
});
