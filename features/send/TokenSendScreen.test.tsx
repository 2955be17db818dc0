/*
 * Takes the send form from entering an amount to the confirmation, with balances, gas, fees and
 * address checks mocked and the stores real. Each test starts from one BNB coin, one dollar token
 * and a draft that is ready to send, and overrides what it is about. Time is advanced by hand,
 * because the fee is known only some time after the form opens.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { Network } from '@/config/network';
import { setChainSafetyEnabled } from '@/payments/safety/chainSafety';
import { checkAddressRisk } from '@/payments/safety/checkAddressRisk';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { hideToast } from '@/ui/toast/toasts';
import { updateTokenBalance } from '@/wallet/balances/updateTokenBalance';
import { useWalletCacheStore } from '@/wallet/cache/walletCacheStore';
import type { TokenRow, WalletTokenRow } from '@/wallet/db/schema';
import { inspectEvmAddress } from '@/wallet/evm/inspectAddress';
import { accountRow, walletRow } from '@/wallet/session/testing/rows';
import { useAppStore } from '@/wallet/store/appStore';
import { useRecentAddressStore } from './flow/recentAddressStore';
import { loadEstimatedGas } from './gas/loadEstimatedGas';
import { loadNetworkFee } from './loadNetworkFee';
import { useNetworkFeeStore } from './networkFeeStore';
import { TokenSendScreen } from './TokenSendScreen';
import { clearTokenSendTransferDraft, useTransferTokenStore } from './transferDraft';

jest.mock('@/payments/safety/checkAddressRisk');
// An empty task manager is enough, as no test goes on to pay.
jest.mock('@/payments/sent/useTaskManager', () => ({ useTaskManager: () => ({}) }));
jest.mock('@/wallet/balances/updateTokenBalance');
jest.mock('@/wallet/evm/client');
jest.mock('@/wallet/evm/inspectAddress');
jest.mock('./gas/loadEstimatedGas');
jest.mock('./loadNetworkFee');

const FRIEND = '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d';
const sender = accountRow('w', 'a');
const savings = accountRow('w', 'b', { address: FRIEND, name: 'Savings' });
const coin = {
  id: 'bnb',
  network: Network.BSC,
  address: 'NATIVE',
  symbol: 'BNB',
  decimals: 18,
  is_native: 1,
  price_in_usd: '600',
  ext: {},
} as TokenRow;
/**
 * Copies the coin but is not native and has six decimals, so its amounts are cut differently and
 * its maximum keeps nothing back for the fee.
 */
const dollar = { ...coin, id: 'usd', address: '0x5', symbol: 'USD', decimals: 6, is_native: 0 };

const readBalance = jest.mocked(updateTokenBalance);
const inspect = jest.mocked(inspectEvmAddress);

beforeAll(initI18n);
beforeEach(() => {
  act(() => hideToast());
  // Balance reads fail unless a test says otherwise, so the form falls back on the stored balances
  // below.
  readBalance.mockReset().mockRejectedValue(new Error('offline'));
  inspect.mockReset().mockResolvedValue('account');
  jest.mocked(loadEstimatedGas).mockResolvedValue({ kind: 'estimated', gas: 21_000n });
  jest.mocked(loadNetworkFee).mockResolvedValue({ kind: 'loaded' });
  // One gwei per unit of gas, which with the estimate of 21,000 gives the fee that the maximum
  // test counts on.
  const fast = { level: 'fast', estimatedTime: 3, feeSymbol: 'BNB', gasPrice: 10n ** 9n } as const;
  useNetworkFeeStore.setState({ networkFees: { [Network.BSC]: { fast } } });
  // The stored dollar balance has seven decimals, one more than the token, to show that the
  // maximum is cut down.
  useWalletCacheStore.setState({
    wallets: [walletRow('w', { ext: { mnemonicBackedUp: true } })],
    walletAccounts: [sender],
    tokens: [coin, dollar],
    walletTokens: [
      { wallet_account_id: 'a', token_id: 'bnb', ui_balance: '2.25' },
      { wallet_account_id: 'a', token_id: 'usd', ui_balance: '70.1234567' },
    ] as WalletTokenRow[],
  });
  useRecentAddressStore.setState({ items: {} });
  clearTokenSendTransferDraft();
});

/**
 * `draft` overrides single fields of a complete transfer, so a test names only what matters to it.
 */
async function open(draft: Partial<ReturnType<typeof useTransferTokenStore.getState>> = {}) {
  const transfer = { token: coin, network: Network.BSC, fromAccount: sender, toAddress: FRIEND };
  useTransferTokenStore.setState({ ...transfer, ...draft });
  const app = renderRoutes(
    { 'token/send': TokenSendScreen, home: () => <Text>Home</Text> },
    '/token/send',
  );
  await wait(0);
  return app;
}

/**
 * Needs fake timers. It also lets promises settle, so `wait(0)` is enough for mocks that answer at
 * once.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const amount = () => screen.getByLabelText(t('token.send.amount')).props.value;

test('without a token to send, there is nothing to show', async () => {
  const app = await open({ token: null });
  // The screen leaves for home when the draft has no token.
  expect(app.getPathname()).toBe('/home');
});

test('an amount comes from the keypad, from real keys and from the balance', async () => {
  await open({ token: dollar });
  // A leading point becomes `0.` and the second point is ignored, so the four keys give 0.50.
  for (const key of ['.', '5', '.', '0']) press(key);
  expect(amount()).toBe('0.50');
  press(t('common.delete'));
  expect(amount()).toBe('0.5');
  // The comma is dropped and not read as a decimal point, and the decimals stop at the token's
  // six: 1,5.12345678 becomes 15.123456.
  fireEvent.changeText(screen.getByLabelText(t('token.send.amount')), '1,5.12345678');
  expect(amount()).toBe('15.123456');
  press(t('token.send.max'));
  // Cut, not rounded: 70.1234567 would round up to 70.123457, more than the account holds.
  expect(amount()).toBe('70.123456');
});

test('the maximum of a coin leaves its fee, so it waits for one', async () => {
  await open();
  press(t('token.send.max'));
  expect(screen.getByText(t('token.send.loadingNetworkFee'))).toBeTruthy();
  // Until the fee is known, the press explains the wait and leaves the amount empty.
  expect(amount()).toBe('');
  await wait(300);
  press(t('token.send.max'));
  // The gas limit gets headroom: 21,000 becomes 25,200, which at one gwei costs 0.0000252 BNB.
  // 2.25 less that is 2.2499748.
  expect(amount()).toBe('2.2499748');
});

test('a fresh balance takes the place of the stored one, unless it is of another token', async () => {
  let answer = (_uiBalance: string) => {};
  // Holds only the first read open. The read for the dollar fails as set up before, so its stored
  // balance stays.
  readBalance.mockImplementationOnce(
    () =>
      new Promise((resolve) => {
        answer = (uiBalance) => resolve({ decimals: 18, balance: 9n, uiBalance });
      }),
  );
  await open();
  expect(screen.getByText('2.25')).toBeTruthy();
  act(() => useTransferTokenStore.setState({ token: dollar }));
  // The answer for BNB arrives when the dollar is selected, and must not be shown as its balance.
  await act(async () => answer('9'));
  expect(screen.getByText('70.1234567')).toBeTruthy();

  readBalance.mockResolvedValueOnce({ decimals: 18, balance: 9n, uiBalance: '3.5' });
  act(() => useTransferTokenStore.setState({ token: coin }));
  await wait(0);
  // Back on the coin, the fresh 3.5 replaces the stored 2.25.
  expect(screen.getByText('3.5')).toBeTruthy();
});

test('a form that can be sent leads to the confirmation, and back with its amount', async () => {
  // Three is more than the 2.25 held, so the form names the shortage.
  await open({ amount: '3' });
  await wait(300);
  expect(
    screen.getByText(t('token.send.insufficientNativeWithGas', { symbol: 'BNB' })),
  ).toBeTruthy();
  // Deletes the 3 and types 1; the wait after it lets the fee be worked out for the new amount.
  press(t('common.delete'));
  press('1');
  await wait(300);
  press(t('common.confirm'));
  await wait(0);
  expect(screen.getByText('-1')).toBeTruthy();
  // One coin at the stored price of 600 dollars.
  expect(screen.getByText('600.00 USD')).toBeTruthy();
  press(t('common.reject'));
  // Rejecting returns to the form, which still has the amount.
  expect(amount()).toBe('1');
});

describe('before paying, the user learns of', () => {
  const NEW = 'token.send.newRecipientWarning';
  const CONTRACT = 'token.send.contractRecipientWarning';

  // Stops at the open confirmation, where the warnings are shown.
  async function confirm() {
    await open({ amount: '1' });
    await wait(300);
    press(t('common.confirm'));
    await wait(0);
  }

  // The recent list is empty and the wallet holds only the sender, so the recipient counts as new.
  test('a new recipient', async () => {
    await confirm();
    expect(screen.getByText(t(NEW))).toBeTruthy();
  });

  test('no one whom they have paid before, or who is themselves', async () => {
    // Stored in lower case while the draft has mixed case: the comparison must ignore case.
    useRecentAddressStore.setState({ items: { [Network.BSC]: [FRIEND.toLowerCase()] } });
    await confirm();
    expect(screen.queryByText(t(NEW))).toBeNull();
    // The confirmation is open already, so the warning has to follow the stores. It returns when
    // the recent list is emptied and goes again once the recipient is an account of the wallet.
    act(() => useRecentAddressStore.setState({ items: {} }));
    expect(screen.getByText(t(NEW))).toBeTruthy();
    act(() => useWalletCacheStore.setState({ walletAccounts: [sender, savings] }));
    expect(screen.queryByText(t(NEW))).toBeNull();
    expect(screen.getByText(/Savings/)).toBeTruthy();
  });

  test('a contract, even a known one, and above all of a risk', async () => {
    // A known recipient rules out the warning for new ones, which leaves the contract warning to
    // be seen alone.
    useRecentAddressStore.setState({ items: { [Network.BSC]: [FRIEND] } });
    inspect.mockResolvedValue('contract');
    await confirm();
    expect(screen.getByText(t(CONTRACT))).toBeTruthy();

    jest.mocked(checkAddressRisk).mockResolvedValue({
      risky: true,
      riskLevel: 'high',
      reasons: ['Stolen funds'],
      flags: [],
    });
    setChainSafetyEnabled(true);
    // The risk check takes effect with both switches on, while the confirmation is open.
    act(() => useAppStore.setState({ aiTradingBetaEnabled: true }));
    await wait(0);
    expect(screen.getByText('Stolen funds')).toBeTruthy();
    // The risk takes the place of the contract warning; the two are not shown together.
    expect(screen.queryByText(t(CONTRACT))).toBeNull();

    // Neither switch is reset by the setup before each test, so they are turned off here.
    setChainSafetyEnabled(false);
    await act(async () => useAppStore.setState({ aiTradingBetaEnabled: false }));
  });
});
