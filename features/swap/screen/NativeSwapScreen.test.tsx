/*
 * Renders the swap screen inside a router and checks what it shows for given controller states.
 * The controller hook is mocked to read a zustand store, so a test sets a state through change,
 * the screen renders again, and the test looks at texts, toasts and mock calls. Store, toasts and
 * mock calls are shared by the tests, which is why they are put back before each one.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { createStore } from 'zustand/vanilla';
import { Network } from '@/config/network';
import { NetworkConfigs } from '@/config/networkConfigs';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { PartialAllowance } from '../rules/PartialAllowance';
import { publicSwapError } from '../rules/publicSwapError';
import type { NativeSwapController } from '../state/nativeSwapController';
import { notifyConfirmedSwap } from '../state/notifyConfirmedSwap';
import { swapErrorKey } from '../state/swapErrorKey';
import type { NativeSwapExecution } from '../state/useNativeSwapExecution';
import {
  createTestQuote,
  TEST_COIN,
  TEST_ROUTER,
  TEST_TOKEN,
  TEST_WALLET,
} from '../testing/swapFixtures';
import { NativeSwapScreen } from './NativeSwapScreen';

// Mocked so that the tests can count the calls and get hold of the notice that the screen passes,
// including its isCurrent function.
jest.mock('../state/notifyConfirmedSwap', () => ({
  notifyConfirmedSwap: jest.fn(async () => undefined),
}));
// Jest lifts this call above the imports, so the factory has to fetch zustand itself. It may name
// mockController only because of the "mock" prefix, and the store is read when the hook runs, by
// which time the constant below exists.
jest.mock('../state/useNativeSwapController', () => {
  const { useStore } = jest.requireActual('zustand');
  return { useNativeSwapController: () => useStore(mockController) };
});

const HASH = `0x${'77'.repeat(32)}`;
/**
 * The two fee limits add up to 10^14 + 5 × 10^13 = 1.5 × 10^14 wei, which is the 0.00015 BNB that
 * the review test looks for.
 */
const TERMS = {
  wallet: TEST_WALLET,
  router: TEST_ROUTER,
  minimum: 990n,
  feeLimit: 10n ** 14n,
  approvalFeeLimit: 5n * 10n ** 13n,
  approvalRequired: true,
};
/**
 * The resting state of an execution. change lays its overrides over a fresh copy of this, so a
 * test names only what differs.
 */
const EXECUTION = {
  state: { status: 'idle' },
  error: null,
  confirmPhase: null,
  currentSwap: null,
  ownershipNotice: false,
  authorization: { credentialOpen: false, credentialKind: 'pin' },
  recovery: { quote: null, credential: null, phase: 'idle', error: null },
};
/**
 * Holds just the fields these tests need, hence the cast through unknown below. The jest.fn
 * members are the same objects in every test, so their recorded calls must be cleared in between.
 */
const CONTROLLER = {
  walletName: 'Mine',
  accountAddress: TEST_WALLET,
  network: Network.BSC,
  config: NetworkConfigs[Network.BSC],
  tokens: [],
  pickerScopeKey: 'scope',
  reviewScopeKey: 'scope',
  srcToken: TEST_TOKEN,
  dstToken: TEST_COIN,
  canAddToAssets: () => false,
  amount: '5',
  balance: 7_000_000n,
  presetOptions: [],
  slippageBps: 75,
  quote: createTestQuote({ srcToken: TEST_TOKEN, dstToken: TEST_COIN }),
  quoteDeadline: null,
  unavailable: null,
  catalogError: null,
  inputError: null,
  requestError: null,
  review: null,
  preparingReview: false,
  confirmTrade: jest.fn(async () => undefined),
  rebroadcast: jest.fn(async () => undefined),
  readRebroadcastReview: jest.fn(),
  execution: EXECUTION,
};
const mockController = createStore(() => CONTROLLER as unknown as NativeSwapController);

/**
 * Controller fields merge into the current state and stay until changed again, whereas execution
 * is rebuilt from EXECUTION on each call. After change({ requestError }) the request error is
 * still there in the next call, but an execution error has to be passed again. The async act lets
 * pending promises and effects settle before the test goes on.
 */
const change = (changes: object, execution: object = {}) =>
  act(async () =>
    mockController.setState({
      ...changes,
      execution: { ...EXECUTION, ...execution } as unknown as NativeSwapExecution,
    }),
  );

beforeAll(initI18n);
beforeEach(async () => {
  // Clears recorded calls but keeps implementations, so confirmTrade and rebroadcast still return
  // promises.
  jest.clearAllMocks();
  hideToast();
  // The second argument replaces the state instead of merging, so fields that a test has added do
  // not leak into the next one.
  mockController.setState(CONTROLLER as unknown as NativeSwapController, true);
  // The second route gives a test somewhere to go when it has to leave the swap page.
  renderRoutes({ swap: () => <NativeSwapScreen kind="home" />, elsewhere: () => null }, '/swap');
});

test('the review shows the cost of both transactions, the allowance and a way to sign', async () => {
  await change({ preparingReview: true });
  expect(screen.getByTestId('swap-confirm')).toBeDisabled();
  // preparingReview is still true here because changes merge, so it is the arrival of the review
  // that must make the button usable.
  await change({ review: { quoteId: 'q1', terms: TERMS } });
  expect(screen.getByText('0.00015 BNB')).toBeOnTheScreen();
  expect(screen.getByText(t('nativeSwap.allowance'))).toBeOnTheScreen();
  await act(async () => fireEvent.press(screen.getByTestId('swap-confirm')));
  expect(CONTROLLER.confirmTrade).toHaveBeenCalledTimes(1);
});

test('while the wallet is to be verified, the review keeps out of the way', async () => {
  await change({ preparingReview: true }, { ownershipNotice: true });
  expect(screen.queryByTestId('swap-confirm')).toBeNull();
  expect(screen.getByText(t('nativeSwap.verificationDisclosure'))).toBeOnTheScreen();
});

test('a failure is told unless it only means that the quote has run out', async () => {
  await change({}, { error: new Error('SWAP_QUOTE_EXPIRED') });
  expect(screen.queryByText(t('nativeSwap.expired'))).toBeNull();
  await change({}, { error: new Error('SWAP_BUSY') });
  expect(screen.getByText(t('nativeSwap.busy'))).toBeOnTheScreen();
  // With a request error present, the text of the execution's error must give way to it.
  await change({ requestError: 'rateLimited' }, { error: new Error('SWAP_BUSY') });
  expect(screen.queryByText(t('nativeSwap.busy'))).toBeNull();
});

test('half an approval names the amount that has to be swapped first', async () => {
  // 1,234,567 base units read as 1.234567 TKN, so the token counts six decimals. The error goes
  // through publicSwapError and swapErrorKey to give the screen a matching pair of message key and
  // error.
  const error = publicSwapError(new PartialAllowance(1_234_567n));
  await change({ requestError: swapErrorKey(error) }, { error });
  const allowance = '1.234567 TKN';
  expect(screen.getByText(t('nativeSwap.partialAllowance', { allowance }))).toBeOnTheScreen();
});

const sent = (status: string) => ({
  state: { status, action: 'swap', txHash: HASH },
  currentSwap: { hash: HASH, from: 'TKN', to: 'BNB' },
});
const messages = () => getToasts().map(({ title }) => title);

test('a swap is announced once, and no more once the page is left', async () => {
  await change({}, sent('pending'));
  await change({}, sent('confirmed'));
  expect(messages()).toEqual([t('nativeSwap.pendingShort'), t('nativeSwap.confirmedShort')]);
  // Empties the toasts so that a repeated announcement would show up in the next check.
  act(() => hideToast());
  // A new execution object with the same hash and status makes the screen render again. Neither a
  // second toast nor a second notification may come of it.
  await change({ amount: '6' }, sent('confirmed'));
  expect(messages()).toEqual([]);
  // The default empty array keeps the destructuring from throwing when there was no call, so the
  // count below fails with a clear message instead.
  const [[notice] = []] = jest.mocked(notifyConfirmedSwap).mock.calls;
  expect(notifyConfirmedSwap).toHaveBeenCalledTimes(1);
  expect(notice?.isCurrent()).toBe(true);
  // isCurrent has to answer at the time it is asked: true while the page is shown, false after the
  // route has been replaced.
  act(() => router.replace('/elsewhere'));
  expect(notice?.isCurrent()).toBe(false);
});

test('the end of an earlier swap is announced, though nothing else is known of it', async () => {
  const state = { status: 'confirmed', action: 'swap', txHash: HASH, requiresRequote: true };
  // Without currentSwap the toast still appears, but notifyConfirmedSwap is not called.
  await change({}, { state, currentSwap: null });
  expect(messages()).toEqual([t('nativeSwap.confirmedShort')]);
  expect(notifyConfirmedSwap).not.toHaveBeenCalled();
});

test('an approval is not announced as a swap, but opens the way to it', async () => {
  const approval = (status: string) => ({
    ...sent(status),
    state: { status, action: 'approve', txHash: HASH },
  });
  await change({}, approval('pending'));
  await change({}, approval('confirmed'));
  expect(messages()).toEqual([]);
  expect(screen.getByText(t('nativeSwap.approvalConfirmed'))).toBeOnTheScreen();
});

test('a signed swap is sent again only while it is still the one that is waited for', async () => {
  const review = { txHash: HASH, chainId: 56, walletAddress: TEST_WALLET, minDstAmount: null };
  CONTROLLER.readRebroadcastReview.mockResolvedValue(review);
  await change({}, sent('unknown'));
  const ask = () =>
    act(async () => fireEvent.press(screen.getByText(t('nativeSwap.rebroadcastTransaction'))));
  await ask();
  // A function, because the dialog has to be looked up afresh after each change.
  const confirm = () => screen.queryByText(t('nativeSwap.allowanceTransactionOnly'));
  expect(confirm()).toBeOnTheScreen();
  await change({ reviewScopeKey: 'another' }, sent('unknown'));
  expect(confirm()).toBeNull();
  // The scope is back, yet the dialog stays away because the swap no longer waits for a receipt.
  await change({ reviewScopeKey: 'scope' }, sent('confirmed'));
  expect(confirm()).toBeNull();
  // With both conditions met again the dialog returns without a second ask: the question was
  // hidden, not dropped.
  await change({}, sent('unknown'));
  await act(async () => fireEvent.press(screen.getByLabelText(t('nativeSwap.confirmRebroadcast'))));
  // Exactly one call, with the hash of the reviewed transaction as its only argument.
  expect(CONTROLLER.rebroadcast.mock.calls).toEqual([[HASH]]);
  expect(confirm()).toBeNull();
});
