/*
 * Runs guardDappSend with a real lock, session store and app state over faked HTTP. Its readInput
 * returns the shared screen variable, so a test changes the situation by replacing screen, even in
 * the middle of a send. beforeSend is a mock that shows which scope the recovery was given.
 */
import { refusal, success } from '@/api/wallet-core/testing/backend';
import { Network } from '@/config/network';
import { duringOwnPrompt } from '@/platform/app-state/appState';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { httpRequests, resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { resetSecureStore } from '@/platform/secure-store/secureStore.node';
import type { EvmRecoveryScope } from '@/wallet/stuck-payments/recoveryScope';
import { type DappSendInput, guardDappSend } from './guardDappSend';

const ADDRESS = '0xf39fd6e51aad88f6f4ce6ab8827279cfffb92266';

let screen: DappSendInput;
const beforeSend = jest.fn(async (_scope: EvmRecoveryScope) => {});
const send = (task = async (_requireCurrent: () => void) => 'sent') =>
  guardDappSend({ readInput: () => screen, beforeSend }, task);

beforeEach(() => {
  resetHttp();
  resetSecureStore();
  beforeSend.mockClear();
  screen = {
    account: { id: 'a', wallet_id: 'w' },
    network: Network.BSC,
    address: ADDRESS,
    focused: true,
    origin: 'https://dapp.example',
    documents: 1,
    activityToken: 'token',
  };
});

const session = {
  accessToken: 'token',
  userId: 7,
  address: ADDRESS,
  expiresAt: '2999-01-01T00:00:00Z',
};

test('the sign-in of the maker’s page opens the funds account for the recovery', async () => {
  setHttpHandler(() => success(session));
  expect(await send()).toBe('sent');
  const funding = { userId: 7, accessToken: 'token' };
  expect(beforeSend.mock.lastCall?.[0]).toMatchObject({ funding });
});

test('an expired sign-in stops no payment, an outage does; without one nobody is asked', async () => {
  // This refusal is an auth error, so the send goes on without funding. After resetHttp no handler
  // answers, and that network error is passed on and stops the payment.
  setHttpHandler(() => refusal(50000, 'Expired'));
  expect(await send()).toBe('sent');
  expect(beforeSend.mock.calls[0]?.[0]).not.toHaveProperty('funding');
  resetHttp();
  await expect(send()).rejects.toThrow('Network request failed');
  httpRequests.length = 0;
  screen = { ...screen, activityToken: '' };
  expect(await send()).toBe('sent');
  expect(httpRequests).toEqual([]);
});

test('a fingerprint prompt ends no payment, and letter case is no other account', async () => {
  screen = { ...screen, activityToken: '' };
  const sent = send(async (requireCurrent) => {
    await duringOwnPrompt(async () => {
      // The raw status is background, yet requireCurrent passes, because duringOwnPrompt keeps the
      // app counted as active during its own prompt.
      setAppStatus('background');
      requireCurrent();
      setAppStatus('active');
    });
    screen = { ...screen, address: ADDRESS.toUpperCase() };
    requireCurrent();
    return 'sent';
  });
  expect(await sent).toBe('sent');
});

test('the page loads anew while the node is asked: its payment is gone, and the next one waits', async () => {
  screen = { ...screen, activityToken: '' };
  const task = jest.fn(async () => 'sent');
  // The outer send holds the lock here, so the inner one is refused at once with -32002 rather
  // than queued. The changed document count then fails the outer send's next check, before its
  // task runs.
  beforeSend.mockImplementationOnce(async () => {
    screen = { ...screen, documents: 2 };
    await expect(send(task)).rejects.toMatchObject({ code: -32002 });
  });
  await expect(send(task)).rejects.toThrow('RECOVERY_SCOPE_CHANGED');
  expect(task).not.toHaveBeenCalled();
  // The failed send has released the lock, so the same address can pay again.
  expect(await send(task)).toBe('sent');
});

test('without an account there is nothing to send from', async () => {
  screen = { ...screen, account: null };
  await expect(send()).rejects.toThrow('RECOVERY_WALLET_UNAVAILABLE');
});
