import '../../../tools/standin/startStandinForApp';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, cleanup, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { Network, WalletType } from '@/config/network';
import { fetchByWalletAccountId } from '@/payments/sent/txRecords';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { initI18n } from '@/ui/i18n/i18n';
import { renderRoutes } from '@/ui/testing/renderRoutes';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { loadWalletCache } from '@/wallet/session/loadWalletCache';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import type { Standin } from '../../../tools/standin/startStandin';
import { startStandinForApp } from '../../../tools/standin/startStandinForApp';
import { settleEndedSwap } from '../settleEndedSwap';
import type { NativeSwapController } from './nativeSwapController';
import { useNativeSwapController } from './useNativeSwapController';

// The stand-in compiles and mines in this process.
jest.setTimeout(60_000);

const PIN = '1';

let standin: Standin;
let swap: NativeSwapController;
let client: QueryClient;
let setFocused: (isFocused: boolean) => void;

let visitAgain: () => void;

function Page() {
  const [visit, setVisit] = useState(0);
  visitAgain = () => setVisit(visit + 1);
  return <Visit key={visit} />;
}

function Visit() {
  const [isFocused, setIsFocused] = useState(true);
  setFocused = setIsFocused;
  swap = useNativeSwapController('token', isFocused, false);
  return null;
}

beforeAll(async () => {
  initI18n();
  standin = await startStandinForApp();
  await resetDatabase();
  await createWalletV2({
    name: 'K',
    walletType: WalletType.PRIVATE_KEY,
    privateKey: '0xac0974bec39a17e36ba4a6b4d238ff944bacb478cbed5efcae784d7bf4f2ff80',
    security: { type: 'pin', pin: PIN },
  });
  const [account] = await db.select().from(walletAccounts);
  await loadWalletCache();
  const { wallet_id = '', id = '' } = account ?? {};
  getWalletSessionActions().setSelectedAccount(wallet_id, id, Network.ETHEREUM);
});
afterAll(() => standin.close());

async function open(query: string): Promise<void> {
  setAppStatus('active');
  client = new QueryClient();
  const root = () => (
    <QueryClientProvider client={client}>
      <Page />
    </QueryClientProvider>
  );
  renderRoutes({ 'swap/token': root }, `/swap/token?${query}`);
  jest.useRealTimers();
  await waitFor(() => expect(swap.srcToken).not.toBeNull(), { timeout: 15_000 });
}

afterEach(() => {
  cleanup();
  client.clear();
});

const until = (isReached: () => boolean) =>
  waitFor(() => expect(isReached()).toBe(true), { timeout: 15_000 });

/** The operation goes on while the test answers it. */
function start(operation: () => Promise<void>): Promise<void> {
  let running = Promise.resolve();
  act(() => {
    running = operation();
  });
  return running;
}

async function enterPin(): Promise<void> {
  await until(() => swap.execution.authorization.credentialOpen);
  await act(() => swap.execution.authorization.submitCredential(PIN));
}

/** A swap that no block holds yet. Gives the balance from before. */
async function sendSwap(): Promise<bigint> {
  await until(() => swap.balance !== null);
  const before = swap.balance ?? 0n;
  act(() => swap.setAmount('0.5'));
  await until(() => swap.quote !== null);
  await act(swap.openTrade);
  standin.conditions.holdMining();
  const confirmed = start(swap.confirmTrade);
  await enterPin();
  await act(() => confirmed);
  return before;
}

test('a token is bought: quote, proof of the wallet, review, PIN, block, history', async () => {
  await open('network=BSC&tokenAddress=0x55d398326f99059ff775485246999027b3197955&side=buy');
  expect([swap.network, swap.srcToken?.symbol, swap.dstToken?.symbol]).toEqual([
    Network.BSC,
    'BNB',
    'USDT',
  ]);
  await until(() => swap.balance !== null);
  act(() => swap.setAmount('0.1234567'));
  expect(swap.amount).toBe('0.123456');
  await until(() => swap.quote !== null);
  expect(swap.canStartTrade).toBe(true);

  const opened = start(swap.openTrade);
  await until(() => swap.execution.ownershipNotice);
  act(() => swap.execution.finishOwnershipNotice(true));
  await enterPin();
  await act(() => opened);
  expect(swap.review?.terms.amount).toBe(123_456n * 10n ** 12n);

  const confirmed = start(swap.confirmTrade);
  await enterPin();
  await act(() => confirmed);
  expect(swap.requestError).toBeNull();
  await until(() => swap.execution.state.status === 'confirmed');
  const [row] = await fetchByWalletAccountId((await db.select().from(walletAccounts))[0]?.id ?? '');
  expect(row).toMatchObject({ status: 'SUCCESS', value: '0.1234' });
});

test('a swap that is called off while its approval waits is made at the next press', async () => {
  await open('network=BSC&tokenAddress=0x55d398326f99059ff775485246999027b3197955&side=sell');
  await until(() => swap.balance !== null);
  act(() => swap.setAmount('0.5'));
  await until(() => swap.quote !== null);
  await act(swap.openTrade);
  standin.conditions.holdMining();
  const calledOff = start(swap.confirmTrade);
  await until(() => swap.execution.authorization.credentialOpen);
  const unlocked = start(() => swap.execution.authorization.submitCredential(PIN));
  await until(() => swap.execution.state.status === 'pending');
  expect(swap.execution.authorization.credentialOpen).toBe(false);
  act(() => swap.execution.authorization.cancel());
  standin.conditions.releaseMining();
  await act(() => Promise.all([unlocked, calledOff]));
  await until(() => swap.execution.state.status === 'confirmed');
  expect(swap.execution.state).toMatchObject({ action: 'approve' });
  expect(swap.requestError).toBeNull();

  await act(swap.openTrade);
  expect(swap.review?.terms.approvalRequired).toBe(false);
  const confirmed = start(swap.confirmTrade);
  await enterPin();
  await act(() => confirmed);
  await until(() => swap.execution.state.status === 'confirmed');
  expect(swap.execution.state).toMatchObject({ action: 'swap' });
});

test('a swap that the history settles leaves no old balance on its page', async () => {
  await open('network=BSC&tokenAddress=0x55d398326f99059ff775485246999027b3197955&side=buy');
  const before = await sendSwap();
  act(() => setFocused(false));
  standin.conditions.releaseMining();
  const [account] = await db.select().from(walletAccounts);
  const { wallet_id: walletId = '', id: accountId = '', address = '' } = account ?? {};
  const scope = { walletId, accountId, address, network: Network.BSC, requireCurrent: () => {} };
  await until(() => swap.execution.state.status === 'pending');
  await waitFor(async () => expect(await settleEndedSwap(scope)).toBe(true), { timeout: 15_000 });
  act(() => setFocused(true));
  await until(() => (swap.balance ?? before) < before);
  expect(swap.execution.state.status).toBe('idle');
});

test('a swap that ends while its reopened page could not look leaves no old balance either', async () => {
  const query = 'network=BSC&tokenAddress=0x55d398326f99059ff775485246999027b3197955&side=buy';
  await open(query);
  const before = await sendSwap();
  await until(() => swap.execution.state.status === 'pending');
  standin.faults.add({ path: '*', asking: 'eth_getTransactionReceipt', status: 500 });
  act(visitAgain);
  await until(() => swap.execution.hasLookFailed);
  await until(() => swap.balance === before);
  standin.faults.clear();
  standin.faults.add({ path: '*', asking: 'eth_gasPrice', status: 500 });
  standin.conditions.releaseMining();
  await waitFor(() => expect(swap.execution.hasLookFailed).toBe(false), { timeout: 25_000 });
  expect(swap.execution.state.status).toBe('confirmed');
  // Rather none than the old one.
  await until(() => swap.balanceError);
  expect(swap.balance).toBeNull();
  standin.faults.clear();
  act(swap.refreshBalance);
  await until(() => (swap.balance ?? before) < before);
});

test('a token that only its contract finds can be chosen again', async () => {
  const contract = '0x5d9f317cbe40628ad5f719cb3e40628daf1ce355';
  await open(`network=BSC&tokenAddress=${contract}&side=sell`);
  const { srcToken, tokens } = swap;
  expect(srcToken?.symbol).toBe('NOODLE');
  expect(tokens.filter(({ address }) => address.toLowerCase() === contract)).toEqual([srcToken]);
});

test('what stands in the way of a trade is told', async () => {
  await open('network=BSC&isNative=1');
  expect(swap.dstToken).toBeNull();
  await until(() => swap.balance !== null);
  act(() => swap.setAmount('999999999'));
  expect(swap.inputError).toBe('insufficientBalance');
  act(() => swap.applyAmountPreset(100));
  expect([swap.inputError, swap.balanceNotice, swap.selectedPreset]).toEqual([null, null, 100]);
  expect(swap.canStartTrade).toBe(false);

  const comet = swap.tokens.find(({ symbol }) => symbol === 'COMET');
  act(() => swap.selectToken('dst', { decimals: 18, ...comet } as never));
  await until(() => swap.requestError !== null);
  expect(swap.requestError).toBe('routeUnsupported');
  act(() => getWalletSessionActions().setSelectedNetwork(Network.TRON));
  expect([swap.unavailable, swap.requestError]).toEqual(['networkUnsupported', null]);
});
