import { act, renderHook, waitFor } from '@testing-library/react-native';
import { type Address, getAddress, type Hex } from 'viem';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { Network } from '@/config/network';
import { keyValue } from '@/platform/key-value/keyValue';
import { initI18n } from '@/ui/i18n/i18n';
import { t } from '@/ui/i18n/t';
import { getToasts, hideToast } from '@/ui/toast/toasts';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import {
  type PayingWallet,
  PIN,
  startPayingWallet,
  USDT,
} from '@/wallet/order-payments/testing/payingWallet';
import { useAppStore } from '@/wallet/store/appStore';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import type { RecoveryAction } from '@/wallet/stuck-payments/recoveryTransaction';
import { replaceAlone } from '@/wallet/stuck-payments/testing/stuckPayments';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { createDepositFlow } from './createDepositFlow';
import { reportEarlierDeposits } from './reportDeposit';
import { keepUnreportedDeposit, listUnreportedDeposits } from './unreportedDeposits';
import { useEarlierDepositReports } from './useEarlierDepositReports';

jest.mock('expo-router', () => ({ useIsFocused: () => true }));

const AMOUNT = 7n * 10n ** 18n;
const NETWORK = {
  chainFamily: 'EVM',
  enabled: true,
  assetId: 'USDT',
  chainId: '56',
  blockchain: 'BSC',
  tokenContract: USDT,
  decimals: 18,
  minDepositAmount: '5',
};

let world: PayingWallet;
let reported: string[];
/** What the service says of a payment that it is told of. */
let reportAnswer: () => Response | null;
let isServiceAway: boolean;
let onPasscodeAsked: () => void;
const expireTime = Date.now() + 900_000;

beforeAll(initI18n);

beforeEach(async () => {
  hideToast();
  useAppLockStore.setState({ hasHydrated: true, isLocked: false });
  const { grant } = startBackend();
  reported = [];
  reportAnswer = () => null;
  isServiceAway = false;
  onPasscodeAsked = () => {};
  const deposits = new Map<string, object>();
  const entry = {
    id: '9',
    namespace: 'evm',
    address: SENDER.address.toLowerCase(),
    ownershipVerifiedAt: '2026-01-02T03:04:05Z',
  };
  const wallet = { id: '1', status: 'active', source: 'created', addresses: [entry] };

  world = await startPayingWallet(async (url, { body }) => {
    if (isServiceAway) throw new TypeError('Network request failed');
    const step = url.split('/').at(-1);
    const fields = body ? JSON.parse(String(body)) : {};
    if (url.includes('/auth/')) {
      return step === 'challenge' ? success({ challenge: 'sign this' }) : grant();
    }
    if (url.endsWith('/wallets')) return success({ list: [wallet] });
    if (step === 'options') {
      const accounts = { fundAccountAvailable: true, fundAccountBlockchains: ['BSC'] };
      return success({ networks: [NETWORK], ...accounts });
    }
    if (step === 'create') {
      const { partnerRequestNo, amount, target, blockchain } = fields;
      deposits.set(partnerRequestNo, {
        ...{ intentNo: `D${deposits.size}`, partnerRequestNo, assetId: 'USDT', blockchain, target },
        ...{ expectedAmount: amount, toAddress: RECIPIENT, expireTime, status: 'CREATED' },
      });
    }
    if (step === 'report-tx') {
      const refused = reportAnswer();
      if (refused) return refused;
      reported.push(fields.txHash);
      const [requestNo, deposit] = [...deposits].at(-1) ?? [''];
      const paid = { fromAddress: SENDER.address, status: 'CHAIN_CONFIRMED' };
      // It ties a deposit to the first hash.
      deposits.set(requestNo, { txHash: fields.txHash, ...deposit, ...paid });
    }
    const intent = deposits.get(fields.partnerRequestNo) ?? [...deposits.values()].at(-1);
    return success({ network: NETWORK, fromAddress: getAddress(SENDER.address), intent });
  });
  useAppStore
    .getState()
    .setSelectedAccount(world.scope.walletId, world.scope.accountId, Network.BSC);
});

afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** The sheet with a deposit that waits for the user's word. */
async function openQuotedDeposit(requireCurrent = () => {}) {
  const { flow, close } = await openForm(requireCurrent);
  await flow.create();
  expect(flow.store.getState()).toMatchObject({ error: null, quote: expect.anything() });
  return { flow, close };
}

async function openForm(requireCurrent = () => {}) {
  const { accountId: userId } = await ensureWalletCoreSessionScope();
  const scope = { ...world.scope, userId: String(userId) };
  const close = jest.fn();
  const request = {
    hint: { source: 'deposit' },
    requireCurrent,
    displayed: () => true,
    close,
    switchNetwork: () => {},
  };
  const flow = createDepositFlow({
    request: request as never,
    authorization: {
      scopeForCurrent: () => scope,
      authenticate: (run) => {
        onPasscodeAsked();
        return run(PIN);
      },
    },
    recovery: { beforeSend: async () => {} } as never,
    enqueueTask: (() => {}) as never,
  });
  await flow.load();
  flow.changeAmount('7');
  return { flow, close };
}

test('one sheet pays once, whichever wait of the payment its scope was lost in', async () => {
  let wait = 0;
  let interrupted: Awaited<ReturnType<PayingWallet['interrupt']>>;
  do {
    wait += 1;
    const paid = await world.tokensOf(RECIPIENT as Address);
    const { flow, close } = await openQuotedDeposit();
    interrupted = await world.interrupt('left', wait, flow.confirm);
    // What the screen offers next.
    if (close.mock.calls.length === 0) {
      await (flow.store.getState().txHash ? flow.retryBroadcast() : flow.confirm());
    }
    expect({ wait, closed: close.mock.calls.length }).toEqual({ wait, closed: 1 });
    expect((await world.tokensOf(RECIPIENT as Address)) - paid).toBe(AMOUNT);
  } while (interrupted);
  expect(wait).toBeGreaterThan(15);
}, 90_000);

test('a sheet whose request has ended goes, and nothing is paid', async () => {
  let isOver = false;
  const { flow, close } = await openQuotedDeposit(() => {
    if (isOver) throw new Error('PELVASTRA_DEPOSIT_SCOPE_CHANGED');
  });
  isOver = true;
  await world.interrupt('left', 1, flow.confirm);
  expect(close).toHaveBeenCalledTimes(1);
  expect(await world.tokensOf(RECIPIENT as Address)).toBe(0n);
});

test('a payment that the service never heard of is reported at the next opening, once', async () => {
  const { flow } = await openQuotedDeposit();
  reportAnswer = () => refusal(500, 'Down', 500);
  await flow.confirm();
  expect(await world.tokensOf(RECIPIENT as Address)).toBe(AMOUNT);

  const { accountId: userId } = await ensureWalletCoreSessionScope();
  const scope = { ...world.scope, userId: String(userId) };
  await reportEarlierDeposits(scope);
  expect(reported).toEqual([]);
  reportAnswer = () => null;
  await reportEarlierDeposits(scope);
  await reportEarlierDeposits(scope);
  expect(reported).toEqual([flow.store.getState().txHash]);
});

test('a deposit that the service can no longer tell of keeps no later one from being reported', async () => {
  const { accountId } = await ensureWalletCoreSessionScope();
  const scope = { ...world.scope, userId: String(accountId) };
  const target = { type: 'FUND_ACCOUNT' } as const;
  const lost = { partnerRequestNo: 'lost', blockchain: 'GONE', amount: '7', target };
  keepUnreportedDeposit(scope, { draft: lost, txHash: `0x${'ab'.repeat(32)}` });
  const { flow } = await openQuotedDeposit();
  reportAnswer = () => refusal(500, 'Down', 500);
  await flow.confirm();
  reportAnswer = () => null;
  await reportEarlierDeposits(scope);
  expect(reported).toContain(flow.store.getState().txHash);
});

/** The node takes the payment, but its answer is lost, and the sheet is gone by then. */
async function payUnheard(): Promise<Hex> {
  const { flow } = await openQuotedDeposit();
  const { handle } = world.chain;
  jest.spyOn(world.chain, 'handle').mockImplementation(async (body) => {
    const answer = await handle(body);
    if (!body.includes('eth_sendRawTransaction')) return answer;
    flow.leave();
    throw new TypeError('Network request failed');
  });
  await flow.confirm();
  jest.restoreAllMocks();
  return flow.store.getState().txHash as Hex;
}

async function openScope() {
  const { accountId } = await ensureWalletCoreSessionScope();
  return { ...world.scope, userId: String(accountId) };
}

const listToasts = () => getToasts().map(({ title }) => title);

test('a payment whose answer was lost is told of as soon as it has ended, or the page is back', async () => {
  const { address, walletId, accountId, baseUrl, userId } = await openScope();
  const selection = { address, walletId, selectedAccountId: accountId };
  const { rerender } = renderHook(useEarlierDepositReports, {
    initialProps: { isOpen: true, selection, baseUrl, userId },
  });
  const first = await act(payUnheard);
  await waitFor(() => expect(reported).toEqual([first]));
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);

  hideToast();
  rerender({ isOpen: false, selection, baseUrl, userId });
  const second = await act(payUnheard);
  expect(listToasts()).toEqual([]);
  rerender({ isOpen: true, selection, baseUrl, userId });
  await waitFor(() => expect(reported).toEqual([first, second]));
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
});

test('a look that failed is made again while the page is open, and none once all is told', async () => {
  const { address, walletId, accountId, baseUrl, userId } = await openScope();
  const txHash = await payUnheard();
  isServiceAway = true;
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask', 'Date'] });
  const selection = { address, walletId, selectedAccountId: accountId };
  const initialProps = { isOpen: true, selection, baseUrl, userId };
  const { unmount } = renderHook(useEarlierDepositReports, { initialProps });
  await act(() => jest.advanceTimersByTimeAsync(5000));
  isServiceAway = false;
  expect(listToasts()).toEqual([]);
  await waitFor(() => expect(reported).toEqual([txHash]), { timeout: 60_000 });
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  await act(() => jest.advanceTimersByTimeAsync(5000));
  expect(jest.getTimerCount()).toBe(0);
  unmount();
});

test('who hears only at the next deposit that one was sent makes none with that press', async () => {
  await payUnheard();
  // The service owes its answer to the report all along.
  reportAnswer = () => refusal(500, 'Down', 500);
  const { flow } = await openForm();
  await flow.create();
  const error = 'pelvastra.deposit.earlierSent';
  expect(flow.store.getState()).toMatchObject({ error, draft: null, payment: null });
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  await flow.create();
  expect(flow.store.getState()).toMatchObject({ error: null, quote: expect.anything() });
});

test('an earlier deposit that is found while the app is locked bars the new one, too', async () => {
  await payUnheard();
  const { flow } = await openForm();
  useAppLockStore.setState({ isLocked: true });
  await flow.create();
  useAppLockStore.setState({ isLocked: false });
  const error = 'pelvastra.deposit.earlierSent';
  expect(flow.store.getState()).toMatchObject({ error, draft: null, payment: null });
});

test('a deposit that never left bars no other', async () => {
  const scope = await openScope();
  const target = { type: 'FUND_ACCOUNT' } as const;
  const lost = { partnerRequestNo: 'lost', blockchain: 'BSC', amount: '7', target };
  keepUnreportedDeposit(scope, { draft: lost, txHash: `0x${'cd'.repeat(32)}` });
  await openQuotedDeposit();
});

test('the owner hears once of a deposit, with the app unlocked, however often its service is told', async () => {
  const scope = await openScope();
  reportAnswer = () => refusal(500, 'Down', 500);
  await payUnheard();
  useAppLockStore.setState({ isLocked: true });
  await reportEarlierDeposits(scope);
  expect(listToasts()).toEqual([]);
  useAppLockStore.setState({ isLocked: false });
  await reportEarlierDeposits(scope);
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  hideToast();
  const { flow } = await openQuotedDeposit();
  await flow.confirm();
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  hideToast();
  await Promise.all([reportEarlierDeposits(scope), reportEarlierDeposits(scope)]);
  expect(listToasts()).toEqual([]);
  expect(listUnreportedDeposits(scope)).toHaveLength(2);
});

test('a payment that ends behind the lock is told of once the owner can read it', async () => {
  const scope = await openScope();
  const { flow, close } = await openQuotedDeposit();
  useAppLockStore.setState({ isLocked: true });
  await flow.confirm();
  expect(close).toHaveBeenCalled();
  await waitFor(() => expect(reported).toHaveLength(1));
  expect(listToasts()).toEqual([]);
  useAppLockStore.setState({ isLocked: false });
  await reportEarlierDeposits(scope);
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  expect(listUnreportedDeposits(scope)).toEqual([]);
});

test('a phone that can store nothing more still reports a deposit, and tells of it once', async () => {
  const scope = await openScope();
  // The app remembers this payment beyond the test: no other may have its hash.
  await world.chain.request('hardhat_setNonce', SENDER.address, '0x63');
  const txHash = await payUnheard();
  jest.spyOn(keyValue, 'set').mockImplementation(() => {
    throw new Error('Failed to set value');
  });
  reportAnswer = () => refusal(500, 'Down', 500);
  await reportEarlierDeposits(scope);
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  hideToast();
  reportAnswer = () => null;
  await reportEarlierDeposits(scope);
  expect(reported).toEqual([txHash]);
  expect(listToasts()).toEqual([]);
});

test('a service that holds to the hash from before a speed-up is told of the new one once', async () => {
  const scope = await openScope();
  await world.chain.request('evm_setAutomine', false);
  const txHash = await payUnheard();
  const owed = listUnreportedDeposits(scope);
  await reportEarlierDeposits(scope);
  // The answer to that report was lost.
  for (const deposit of owed) keepUnreportedDeposit(scope, deposit);
  const recovery = { ...scope, network: Network.BSC, funding: undefined };
  const quote = await quoteEvmRecovery(recovery, txHash, 'accelerate');
  const { txHash: faster } = await replaceAlone({ scope: recovery, quote, authentication: PIN });
  await world.chain.request('evm_mine');
  await reportEarlierDeposits(scope);
  await reportEarlierDeposits(scope);
  expect(reported).toEqual([txHash, faster]);
});

test('a deposit that failed in its block is reported, but not called sent', async () => {
  await world.chain.request('evm_setAutomine', false);
  const txHash = await payUnheard();
  await world.chain.request('hardhat_setCode', USDT, '0xfe');
  await world.chain.request('evm_mine');
  await reportEarlierDeposits(await openScope());
  expect(reported).toEqual([txHash]);
  expect(listToasts()).toEqual([]);
});

test.each<{ actions: RecoveryAction[]; isPaid: boolean }>([
  { actions: ['accelerate'], isPaid: true },
  { actions: ['accelerate', 'accelerate'], isPaid: true },
  { actions: ['cancel'], isPaid: false },
  { actions: ['cancel', 'accelerate'], isPaid: false },
])('after $actions, a deposit counts as paid: $isPaid', async ({ actions, isPaid }) => {
  const scope = await openScope();
  await world.chain.request('evm_setAutomine', false);
  let latest = await payUnheard();
  const recovery = { ...scope, network: Network.BSC, funding: undefined };
  for (const action of actions) {
    const quote = await quoteEvmRecovery(recovery, latest, action);
    latest = (await replaceAlone({ scope: recovery, quote, authentication: PIN })).txHash;
  }
  await reportEarlierDeposits(scope);
  expect([reported, listToasts()]).toEqual([[], []]);

  await world.chain.request('evm_mine');
  await reportEarlierDeposits(scope);
  expect(reported).toEqual(isPaid ? [latest] : []);
  expect(listToasts()).toEqual(isPaid ? [t('pelvastra.deposit.sent')] : []);
  expect(listUnreportedDeposits(scope)).toHaveLength(isPaid ? 0 : 1);
});

test('who hears of an earlier deposit while typing makes none with the next press', async () => {
  await payUnheard();
  const { flow } = await openForm();
  // The sheet's own look, which ends long before anybody has typed an amount.
  await reportEarlierDeposits(await openScope());
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  await flow.create();
  const error = 'pelvastra.deposit.earlierSent';
  expect(flow.store.getState()).toMatchObject({ error, draft: null, payment: null });
  await flow.create();
  expect(flow.store.getState()).toMatchObject({ error: null, quote: expect.anything() });
});

test('an earlier deposit that is found while the passcode is asked for bars the new one', async () => {
  await payUnheard();
  let isHidden = true;
  const { handle } = world.chain;
  jest.spyOn(world.chain, 'handle').mockImplementation((body) => {
    if (isHidden && body.includes('eth_getTransactionReceipt')) throw new TypeError('Timeout');
    return handle(body);
  });
  const { flow } = await openQuotedDeposit();
  onPasscodeAsked = () => {
    isHidden = false;
  };
  await flow.confirm();
  expect(flow.store.getState().error).toBe('pelvastra.deposit.earlierSent');
  expect(await world.tokensOf(RECIPIENT as Address)).toBe(AMOUNT);
  await flow.confirm();
  expect(await world.tokensOf(RECIPIENT as Address)).toBe(2n * AMOUNT);
});

test('news of an earlier deposit outlasts another load of the form', async () => {
  await payUnheard();
  isServiceAway = true;
  const { flow } = await openForm();
  expect(flow.store.getState()).toMatchObject({ networks: null, error: expect.anything() });
  isServiceAway = false;
  await reportEarlierDeposits(await openScope());
  expect(listToasts()).toEqual([t('pelvastra.deposit.sent')]);
  await flow.load();
  await flow.create();
  const error = 'pelvastra.deposit.earlierSent';
  expect(flow.store.getState()).toMatchObject({ error, draft: null, payment: null, amount: '7' });
  await flow.create();
  expect(flow.store.getState()).toMatchObject({ error: null, quote: expect.anything() });
});
