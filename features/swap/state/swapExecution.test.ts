import '../testing/routerSettings';
import { waitFor } from '@testing-library/react-native';
import { updateWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { Network, TxStatus } from '@/config/network';
import { fetchByTxHash, fetchByWalletAccountId } from '@/payments/sent/txRecords';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { resetSecureStore, secureItems } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts, wallets } from '@/wallet/db/schema';
import { withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { createWalletAuthorization } from '@/wallet/signing/walletAuthorization';
import { quoteEvmRecovery } from '@/wallet/stuck-payments/quoteEvmRecovery';
import { replaceAlone } from '@/wallet/stuck-payments/testing/stuckPayments';
import type { BitgetSwapInstruction, SwapQuote } from '../service/swapRecords';
import { settleEndedSwap } from '../settleEndedSwap';
import { createInstruction, PIN, type SwapBench, startSwapBench } from '../testing/swapBench';
import type { SwapPair } from './activeSwap';
import { createSwapExecution } from './swapExecution';
import type { SwapExecution, SwapExecutionInput } from './swapExecutionState';

/** The service gives one instruction for each quote, and knows the wallet. */
const instructions = new Map<string, BitgetSwapInstruction>();
const mockInstruction = jest.fn(async ({ id }: SwapQuote) => instructions.get(id));
const mockVerified = jest.fn(async () => true);
jest.mock('../service/getBitgetSwapInstruction', () => ({
  getBitgetSwapInstruction: (quote: SwapQuote) => mockInstruction(quote),
}));
jest.mock('../service/swapWalletOwnership', () => ({
  isSwapWalletVerified: () => mockVerified(),
  ensureSwapWalletOwnership: ({ authenticate }: { authenticate: (run: unknown) => unknown }) =>
    authenticate(async () => undefined),
}));

const authentication = { kind: 'pin', credential: PIN } as const;

let bench: SwapBench;
let input: SwapExecutionInput;
let execution: SwapExecution;
let isInFront: boolean;

function createQuote(lifeMs?: number, paid: 'coin' | 'token' = 'coin'): SwapQuote {
  const instruction = createInstruction(paid, { lifeMs });
  instructions.set(instruction.quote.id, instruction);
  return instruction.quote;
}

const PAIR: SwapPair = {
  from: 'BNB',
  to: 'TUSD',
  details: {
    srcToken: createInstruction('coin').quote.srcToken,
    dstToken: createInstruction('coin').quote.dstToken,
    srcAmountUnits: 1_000_000n,
    // More than the router pays.
    quotedDstUnits: 1_500_000n,
  },
};

beforeEach(async () => {
  resetSecureStore();
  setAppStatus('active');
  isInFront = true;
  bench = await startSwapBench();
  updateWalletCoreSessionScope(
    { accountId: 'u', deviceId: 'd', sessionId: 's', terminalStatus: null },
    true,
  );
  const [selectedWallet] = await db.select().from(wallets);
  const [selectedAccount] = await db.select().from(walletAccounts);
  input = {
    selection: { selectedWallet, selectedAccount, selectedNetwork: Network.BSC },
    userId: 'u',
    contextKey: 'trade',
    authenticate: (run) => run(authentication),
    beforeSend: async () => {},
    dismissRecoveryError: () => {},
    cancelPrompts: () => {},
  };
  execution = createSwapExecution(input, () => {
    if (!isInFront) throw new Error('SWAP_SCOPE_CHANGED');
  });
  mockInstruction.mockClear();
});

afterEach(() => jest.restoreAllMocks());

const prepare = (quote = createQuote()) =>
  execution.operations.prepareTrade(
    async (isFresh) => (isFresh ? createQuote() : quote),
    quote,
    () => {},
  );
const confirm = async () => execution.operations.confirmTrade(await prepare(), PAIR, true);
const shown = () => execution.store.getState();
const journals = () => [...secureItems.keys()].filter((key) => key.startsWith('native_swap'));

test('a trade goes from its quote into the history, with what it really paid out', async () => {
  await confirm();
  const { state, currentSwap } = shown();
  expect(state).toMatchObject({ action: 'swap', status: 'pending' });
  const { resume } = execution.operations;
  await resume();
  expect(shown()).toMatchObject({
    busy: false,
    state: { status: 'confirmed' },
    currentSwap: { hash: currentSwap?.hash, dstAmount: '1' },
  });
  expect(currentSwap?.dstAmount).toBe('1.5');
  const row = await fetchByTxHash(currentSwap?.hash ?? '');
  expect(row).toMatchObject({
    status: TxStatus.SUCCESS,
    ext: { nonce: 1, sourceUnits: '1000000', destinationUnits: '1000000', destinationAmount: '1' },
  });
  expect(journals()).toEqual([]);
});

test('a swap whose screen closes while it is sent is found in the history', async () => {
  const review = await prepare();
  setHttpHandler((_url, init) => {
    const body = String(init.body);
    if (body.includes('eth_sendRawTransaction')) {
      isInFront = false;
      execution.leave();
    }
    return bench.chain.handle(body);
  });
  await expect(execution.operations.confirmTrade(review, PAIR, true)).rejects.toThrow();
  expect(shown()).toMatchObject({ busy: false, error: null, confirmPhase: null });

  isInFront = true;
  execution.enter();
  await new Promise((done) => setTimeout(done, 300));
  expect(await bench.countSwaps()).toBe(1);
  const [row] = await fetchByWalletAccountId(bench.scope.accountId);
  expect(row).toMatchObject({ status: TxStatus.SUCCESS, ext: { destinationUnits: '1000000' } });
  expect(journals()).toEqual([]);
  expect(shown().state.status).toBe('confirmed');
});

test('a swap that is mined while another app is in front is told at the return, and may be followed by another', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { txHash } = shown().state;
  isInFront = false;
  execution.leave();
  await bench.chain.request('evm_setAutomine', true);
  await bench.chain.request('evm_mine');
  isInFront = true;
  execution.enter();
  const told = { state: { status: 'confirmed', txHash }, currentSwap: { hash: txHash } };
  await waitFor(() => expect(shown()).toMatchObject(told));
  // Whoever comes back to a locked app leaves it once more before reading it.
  execution.leave();
  execution.enter();
  await new Promise((done) => setTimeout(done, 300));
  expect(shown()).toMatchObject(told);
  // Another swap may be made on another page.
  execution.leave(true);
  expect(shown()).toMatchObject({ state: { status: 'idle' }, currentSwap: null });
  await confirm();
  expect(await bench.countSwaps()).toBe(2);
});

test('whoever left while an approval waited learns at the next visit that it is there', async () => {
  const review = await prepare(createQuote(undefined, 'token'));
  await bench.chain.request('evm_setAutomine', false);
  const confirmation = execution.operations.confirmTrade(review, PAIR, true);
  const left = expect(confirmation).rejects.toThrow('SOCIAL_WALLET_AUTH_CANCELLED');
  await waitFor(() => expect(shown().state).toMatchObject({ action: 'approve' }));
  execution.leave();
  await left;
  await bench.chain.request('evm_mine');
  // The history was open meanwhile.
  expect(await settleEndedSwap(bench.scope)).toBe(true);
  const next = createSwapExecution(input, () => {});
  next.enter();
  const approved = { action: 'approve', status: 'confirmed' };
  await waitFor(() => expect(next.store.getState().state).toMatchObject(approved));
  expect(journals()).toEqual([]);
});

test('whoever makes a swap again without knowing that it went through is told first', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { txHash } = shown().state;
  await bench.chain.request('evm_setAutomine', true);
  await bench.chain.request('evm_mine');
  // Its page was opened anew, and could not look yet.
  execution = createSwapExecution(input, () => {});
  await expect(confirm()).rejects.toThrow('SWAP_EARLIER_FOUND');
  expect(shown()).toMatchObject({
    ...{
      error: { message: 'SWAP_EARLIER_FOUND' },
      lastEnded: txHash,
      currentSwap: { hash: txHash },
    },
    state: { status: 'confirmed', txHash },
  });
  expect(await bench.countSwaps()).toBe(1);
  await confirm();
  expect(await bench.countSwaps()).toBe(2);
});

test('a swap that was signed and never left is not told as one that failed on the chain', async () => {
  const kept: [string, string][] = [];
  const { set } = secureStore;
  jest.spyOn(secureStore, 'set').mockImplementation((key, value) => {
    if (value.includes('"stage":"signed"')) kept.push([key, value]);
    return set(key, value);
  });
  await confirm();
  resetSecureStore();
  expect(kept).toHaveLength(1);
  for (const [key, value] of kept) await set(key, value);
  execution = createSwapExecution(input, () => {});
  execution.enter();
  await waitFor(() => expect(shown().lastEnded).toBeDefined());
  expect(shown().state.status).toBe('idle');
});

test('a look that tells of the last swap while the next one is confirmed stops that one', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  await bench.chain.request('evm_setAutomine', true);
  await bench.chain.request('evm_mine');
  execution = createSwapExecution(input, () => {});
  const review = await prepare();
  execution.enter();
  const confirmed = execution.operations.confirmTrade(review, PAIR, true);
  await expect(confirmed).rejects.toThrow('SWAP_EARLIER_FOUND');
  expect(await bench.countSwaps()).toBe(1);
});

test('a swap from before the start is found while the tokens of the next one load', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { txHash } = shown().state;
  const restarted = createSwapExecution(input, () => {});
  restarted.enter();
  restarted.update({ ...input, contextKey: 'tokens are loaded' });
  await new Promise((done) => setTimeout(done, 300));
  expect(restarted.store.getState().state).toMatchObject({ status: 'pending', txHash });
});

test('a page that opens without a connection looks again for what was sent before', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { txHash } = shown().state;
  resetHttp();
  const restarted = createSwapExecution(input, () => {});
  restarted.enter();
  await waitFor(() => expect(restarted.store.getState().hasLookFailed).toBe(true));
  setHttpHandler((_url, init) => bench.chain.handle(String(init.body)));
  await restarted.lookQuietly();
  const found = { hasLookFailed: false, state: { status: 'pending', txHash } };
  expect(restarted.store.getState()).toMatchObject(found);
});

test.each([
  ['accelerate', 'confirmed', TxStatus.SUCCESS],
  ['cancel', 'failed', TxStatus.FAILED],
] as const)('a swap that ends by "%s" is %s in its own row', async (action, status, rowStatus) => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { scope } = bench;
  const hash = shown().currentSwap?.hash ?? '';
  const quote = await quoteEvmRecovery(scope, hash, action);
  const { txHash } = await replaceAlone({ scope, quote, authentication });
  await bench.chain.request('evm_mine');
  await execution.operations.resume();
  expect(shown()).toMatchObject({ state: { status, txHash }, currentSwap: { hash: txHash } });
  const row = await fetchByTxHash(status === 'confirmed' ? txHash : hash);
  expect(row).toMatchObject({ status: rowStatus, ext: { nonce: 1 } });
  expect(journals()).toEqual([]);
});

test('a swap that is cancelled away from its screen fails in the history', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { scope } = bench;
  const hash = shown().currentSwap?.hash ?? '';
  const quote = await quoteEvmRecovery(scope, hash, 'cancel');
  await replaceAlone({ scope, quote, authentication });
  await settleEndedSwap(scope);
  expect(await fetchByTxHash(hash)).toMatchObject({ status: TxStatus.PENDING });
  await bench.chain.request('evm_mine');
  await settleEndedSwap(scope);
  expect(await fetchByTxHash(hash)).toMatchObject({ status: TxStatus.FAILED });
  expect(journals()).toEqual([]);
});

test('nobody is told to repeat a swap that went through after it was sped up', async () => {
  await confirm();
  input.beforeSend = async () => {
    throw new Error('RECOVERY_ORIGINAL_CONFIRMED');
  };
  input.dismissRecoveryError = jest.fn();
  await execution.operations.recover();
  expect(input.dismissRecoveryError).toHaveBeenCalledTimes(1);
  expect(shown()).toMatchObject({ state: { status: 'confirmed' }, error: null });
});

test('a passcode prompt that is left open behind another screen bars no payment', async () => {
  const review = await prepare();
  const asked = new Promise<void>((resolve) => {
    input.authenticate = () =>
      new Promise((_, reject) => {
        input.cancelPrompts = () => reject(new Error('SOCIAL_WALLET_AUTH_CANCELLED'));
        resolve();
      });
  });
  const confirmation = execution.operations.confirmTrade(review, PAIR, true).catch(() => {});
  await asked;
  isInFront = false;
  execution.leave();
  await Promise.race([confirmation, new Promise((done) => setTimeout(done, 500))]);
  expect(await withEvmSendLock(bench.scope, async () => 'free')).toBe('free');
});

test('the passcode question closes once it has the key, not when the approval is mined', async () => {
  const authorization = createWalletAuthorization({ ...input, requireCurrent: () => {} });
  input.authenticate = authorization.authenticate;
  const review = await prepare(createQuote(undefined, 'token'));
  await bench.chain.request('evm_setAutomine', false);
  const confirmation = execution.operations.confirmTrade(review, PAIR, true);
  await waitFor(() => expect(authorization.state.getState().credentialOpen).toBe(true));
  await authorization.submitCredential('2');
  expect(authorization.state.getState().credentialError).toBe('ticketFunds.invalid');
  void authorization.submitCredential(PIN);
  await waitFor(() => expect(shown().state).toMatchObject({ action: 'approve' }));
  expect(authorization.state.getState()).toMatchObject({ busy: false, credentialOpen: false });
  await bench.chain.request('evm_setAutomine', true);
  await bench.chain.request('evm_mine');
  await confirmation;
  expect(await bench.countSwaps()).toBe(1);
});

/** The record that the phone keeps last before the user calls it off, and what is left to see then. */
test.each([
  ['approve', 'signed', { status: 'idle' }, 0],
  ['approve', 'unknown', { action: 'approve', status: 'confirmed' }, 0],
  ['approve', 'submitted', { action: 'approve', status: 'confirmed' }, 0],
  ['swap', 'signing', { action: 'approve', status: 'confirmed' }, 0],
  ['swap', 'signed', { action: 'approve', status: 'confirmed' }, 0],
  ['swap', 'unknown', { action: 'swap', status: 'confirmed' }, 1],
  ['swap', 'submitted', { action: 'swap', status: 'confirmed' }, 1],
])('called off once the %s is %s, a trade begins no further step', async (...moment) => {
  const [action, stage, left, swaps] = moment;
  const prepareToken = () => prepare(createQuote(undefined, 'token'));
  const { confirmTrade, cancel } = execution.operations;
  const { set } = secureStore;
  jest.spyOn(secureStore, 'set').mockImplementation(async (key, text) => {
    await set(key, text);
    if (text.includes(`"stage":"${stage}"`) && text.includes(`"action":"${action}"`)) cancel();
  });
  const confirmation = confirmTrade(await prepareToken(), PAIR, true);
  await expect(confirmation).rejects.toThrow('SOCIAL_WALLET_AUTH_CANCELLED');
  jest.restoreAllMocks();

  execution.poll();
  await waitFor(() => expect(shown()).toMatchObject({ state: left, error: null, busy: false }));
  expect(await bench.countSwaps()).toBe(swaps);
  await confirmTrade(await prepareToken(), PAIR, true);
  expect(await bench.countSwaps()).toBe(swaps + 1);
});

test('a trade that was prepared ahead costs no request', async () => {
  const quote = createQuote();
  execution.operations.prefetchTrade(quote);
  await new Promise((done) => setTimeout(done, 300));
  const handler = jest.fn();
  setHttpHandler(handler);
  expect(await prepare(quote)).toMatchObject({ quoteId: quote.id });
  expect(handler).not.toHaveBeenCalled();
  expect(mockInstruction).toHaveBeenCalledTimes(1);
});

test('what was prepared while an approval waited is prepared anew once it is there', async () => {
  const { confirmTrade, prefetchTrade } = execution.operations;
  const review = await prepare(createQuote(undefined, 'token'));
  await bench.chain.request('evm_setAutomine', false);
  const confirmation = confirmTrade(review, PAIR, true);
  const left = expect(confirmation).rejects.toThrow('SOCIAL_WALLET_AUTH_CANCELLED');
  await waitFor(() => expect(shown().state).toMatchObject({ action: 'approve' }));
  execution.leave();
  await left;

  const quote = createQuote(undefined, 'token');
  prefetchTrade(quote);
  await new Promise((done) => setTimeout(done, 300));
  execution.poll();
  await waitFor(() => expect(shown().state.status).toBe('pending'));
  prefetchTrade(quote);
  await new Promise((done) => setTimeout(done, 300));
  const { state } = shown();
  mockInstruction.mockClear();
  execution.poll();
  await waitFor(() => expect(shown().state).not.toBe(state));
  // Nothing has changed yet, so nothing is prepared twice.
  prefetchTrade(quote);
  await new Promise((done) => setTimeout(done, 300));
  expect(mockInstruction).not.toHaveBeenCalled();
  await bench.chain.request('evm_mine');
  execution.poll();
  await waitFor(() => expect(shown().state.status).toBe('confirmed'));
  expect((await prepare(quote)).terms.approvalRequired).toBe(false);
});

test('a review that leaves no time to read it is renewed once', async () => {
  const short = createQuote(12_000);
  const { quoteId } = await prepare(short);
  expect(quoteId).not.toBe(short.id);
  const getQuote = async () => createQuote(12_000);
  const prepared = execution.operations.prepareTrade(getQuote, null, () => {});
  await expect(prepared).rejects.toThrow('SWAP_QUOTE_EXPIRED');
});

test('an unproved wallet is asked first, and may decline without an error', async () => {
  mockVerified.mockResolvedValueOnce(false);
  const declined = prepare();
  const outcome = expect(declined).rejects.toThrow('WALLET_OWNERSHIP_AUTH_CANCELLED');
  await new Promise((done) => setTimeout(done, 50));
  expect(shown().ownershipNotice).toBe(true);
  await expect(prepare()).rejects.toThrow('SWAP_BUSY');
  execution.operations.finishOwnershipNotice(false);
  await outcome;
  expect(shown()).toMatchObject({ ownershipNotice: false, error: null, busy: false });
});

test.each(['network', 'session'])(
  'a swap whose %s changes while it is sent is found by its sender',
  async (changed) => {
    const review = await prepare();
    setHttpHandler(async (_url, init) => {
      const body = String(init.body);
      const answer = await bench.chain.handle(body);
      if (!body.includes('eth_sendRawTransaction')) return answer;
      const selection = { ...input.selection, selectedNetwork: Network.ETHEREUM };
      const session = { accountId: 'u', deviceId: 'd', sessionId: 'renewed', terminalStatus: null };
      if (changed === 'session') updateWalletCoreSessionScope(session);
      execution.update(changed === 'session' ? input : { ...input, selection });
      return answer;
    });
    await expect(execution.operations.confirmTrade(review, PAIR, true)).rejects.toThrow();
    execution.update(input);
    await waitFor(() =>
      expect(shown()).toMatchObject({ state: { status: 'confirmed' }, busy: false }),
    );
  },
);

test('a sent swap shows only with its network, and outlasts a renewed session', async () => {
  await bench.chain.request('evm_setAutomine', false);
  await confirm();
  const { state, currentSwap } = shown();
  advanceClock(1_000);
  const selection = { ...input.selection, selectedNetwork: Network.ETHEREUM };
  execution.update({ ...input, selection });
  expect(shown()).toMatchObject({ state: { status: 'idle' }, currentSwap: null, error: null });
  execution.update(input);
  expect(shown()).toMatchObject({ state, currentSwap });
  const session = { accountId: 'u', deviceId: 'd', terminalStatus: null };
  updateWalletCoreSessionScope({ ...session, sessionId: 'renewed' });
  execution.update(input);
  expect(shown()).toMatchObject({ state, currentSwap });
  updateWalletCoreSessionScope({ ...session, sessionId: 'renewed' }, true);
  execution.update(input);
  expect(shown()).toMatchObject({ state: { status: 'idle' }, currentSwap: null });
});
