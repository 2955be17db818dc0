/*
 * Runs whole deposits against a test chain and a test deposit service, and checks that money
 * reaches custody once whatever goes wrong between. `deposit` opens a new flow, shows it and
 * prepares an amount; the quote switches `setBusy` off, which confirms at once while `agrees`
 * holds. Failures end up in `shown` and don't reject, so tests read that list and the custody
 * balance. The variables below are reset before each test, and changes to the scope or to service
 * methods have to be made before a flow is opened.
 */
import { encodeFunctionData, erc20Abi } from 'viem';
import type { SocialWalletAsset } from '@/im/model/money/socialWalletPolicy';
import { fetchByTxHash } from '@/payments/sent/txRecords';
import { advanceClock } from '@/platform/clock/clock.node';
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';
import { secureItems } from '@/platform/secure-store/secureStore.node';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import {
  type Interruption,
  type PayingWallet,
  PIN,
  startPayingWallet,
  USDT as TOKEN,
} from '@/wallet/order-payments/testing/payingWallet';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { createDepositFlow, type DepositFlow } from './createDepositFlow';
import type { DepositPorts } from './depositPorts';
import { CUSTODY, DEPOSIT_LIFE_MS, startDepositService } from './testing/startDepositService';

/**
 * One whole unit at 18 decimals. The coin test uses it for BNB too, where `USDT / 2n` is 0.5
 * coins; the token's address is `TOKEN`.
 */
const USDT = 10n ** 18n;

let world: PayingWallet;
let bank: ReturnType<typeof startDepositService>;
let asset: SocialWalletAsset;
let authentication: WalletAuthentication;
/** What was shown to the owner: codes of failures, and quotes. */
let shown: string[];
let agrees: boolean;
/** Of the account that is selected, and may spend from the social wallet. */
let payer: string;

beforeEach(async () => {
  world = await startPayingWallet(undefined, 10_000n);
  bank = startDepositService(SENDER.address);
  asset = 'USDT';
  authentication = PIN;
  shown = [];
  agrees = true;
  payer = SENDER.address;
});

/** The app from its start: nothing but what was stored is left of an earlier one. */
function openFlow(): DepositFlow {
  // Lower case is required: `openScope` compares this address with the lowercased `spendAddress`
  // and otherwise throws SOCIAL_WALLET_WRONG_SPEND_WALLET. The spread also copies `requireCurrent`
  // as it is now, so replacing it later doesn't reach this flow.
  const scope = { ...world.scope, userId: 'member:7', address: payer.toLowerCase() };
  // Passes each service call through `world.outside`, so that `interrupt` can count it as a wait.
  // The methods are read here, once: an override on `bank.service` has no effect on a flow that is
  // already open.
  const service = Object.fromEntries(
    Object.entries(bank.service).map(([name, call]) => [
      name,
      (...args: never[]) =>
        world.outside(name, () => (call as (...a: never[]) => Promise<unknown>)(...args)),
    ]),
  ) as unknown as DepositPorts['openService'] extends () => infer Service ? Service : never;
  let isRunning = false;
  const flow: DepositFlow = createDepositFlow({
    run: async (operation) => {
      // Keeps the port's promise of one operation at a time: a second one is dropped, neither
      // queued nor reported.
      if (isRunning) return;
      isRunning = true;
      await operation().catch((error: Error) => shown.push(error.message));
      isRunning = false;
    },
    setBusy: (busy) => {
      // Busy going off stands for a quote on display. The confirmation isn't awaited, because the
      // operation that called this is itself waiting for it. With `agrees` false that operation
      // stays open until the test closes the deposit.
      if (busy) return;
      shown.push('quote');
      if (agrees) void flow.confirmDeposit();
    },
    captureScope: () => scope.requireCurrent,
    openService: () => service,
    readWallet: () => ({
      chainId: 56,
      balances: [],
      spendAddress: payer,
      spendWalletAddressId: 1,
      withdrawalEnabled: false,
    }),
    reloadWallet: async () => {},
    readAsset: () => asset,
    requireAction: () => {},
    authorization: {
      scopeForCurrent: () => scope,
      authenticate: (run) => run(authentication),
      resolveWalletAddressId: async () => 1,
    },
    beforeSend: async () => {},
    enqueueTask: () => '',
  });
  return flow;
}

/**
 * A running total for the chain, so tests that deposit in a loop compare differences.
 */
const paid = () => world.tokensOf(CUSTODY);
/**
 * Lets the service learn what was mined: a hash counts once the chain has a receipt for it.
 */
const settle = () =>
  bank.settle(async (hash) =>
    Boolean(await world.chain.request('eth_getTransactionReceipt', hash)),
  );

async function deposit(amount: string): Promise<DepositFlow> {
  const flow = openFlow();
  await flow.showDeposit();
  await flow.prepareDeposit(amount);
  return flow;
}

/** What somebody does who comes back: goes on with what is there, and else begins anew. */
async function carryOn(amount: string): Promise<void> {
  // Settling first matters: a payment that was mined meanwhile would otherwise still be listed and
  // be resumed.
  await settle();
  const flow = openFlow();
  await flow.showDeposit();
  const [open] = flow.store.getState().deposits;
  if (open) await flow.resumeDeposit(open.id);
  else await flow.prepareDeposit(amount);
  await settle();
}

const mine = (blocks: number) => world.chain.request('hardhat_mine', `0x${blocks.toString(16)}`);

test.each<Interruption>(['ended', 'left'])(
  'money moves once, whichever wait the app was %s during',
  async (kind) => {
    // Each round interrupts one wait later than the round before, until a run ends before its wait
    // is reached. That last round is a deposit without any interruption.
    let wait = 0;
    let interrupted: Awaited<ReturnType<PayingWallet['interrupt']>>;
    do {
      wait += 1;
      const before = await paid();
      const sent = await world.countSent();
      interrupted = await world.interrupt(kind, wait, () => deposit('10'));
      await settle();
      // An unchanged balance means that the interruption came before the payment, so the owner
      // comes back. Otherwise nothing more may be paid.
      if ((await paid()) === before) await carryOn('10');
      expect((await paid()) - before).toBe(10n * USDT);
      expect((await world.countSent()) - sent).toBe(1);
      expect(await bank.service.listPendingDeposits()).toEqual([]);
    } while (interrupted);
    // Guards against a loop that ends early and so proves nothing: more than 20 rounds have to
    // take place.
    expect(wait).toBeGreaterThan(20);
  },
  120_000,
);

test.each([
  ['has expired', DEPOSIT_LIFE_MS],
  ['is still open', 0],
])(
  'a deposit that lost its nonce and %s stands in nobody’s way',
  async (_name, later) => {
    let wait = 0;
    let interrupted: Awaited<ReturnType<PayingWallet['interrupt']>>;
    do {
      wait += 1;
      // A new service each round, so that a deposit left open by the last round can't block this
      // one.
      bank = startDepositService(SENDER.address);
      const before = await paid();
      interrupted = await world.interrupt('ended', wait, () => deposit('10'));
      await settle();
      // Either 0 or 10 USDT, depending on whether the interruption came before or after the
      // payment.
      const first = (await paid()) - before;
      await world.payElsewhere();
      await mine(12);
      advanceClock(later);

      // An open deposit may still be resumed for its 10, or a new one begun for 7. If neither
      // moved money, the next line tries 7 once more.
      if (later === 0) await carryOn('7');
      // What the service has bound can't be signed anew.
      if ((await paid()) - before === first) await deposit('7');
      const second = (await paid()) - before - first;
      // Exactly one more payment: had both gone through, the difference would be 17 USDT.
      expect([7n * USDT, 10n * USDT]).toContain(second);
    } while (interrupted);
  },
  120_000,
);

test('a refused deposit makes room once it has expired, and only one of the two is ever mined', async () => {
  bank.refuse(true);
  await deposit('10');
  expect(shown).toEqual(['quote', 'SOCIAL_WALLET_DEPOSIT_REFUSED']);
  await deposit('7');
  expect(shown.at(-1)).toBe('SOCIAL_WALLET_DEPOSIT_PENDING');

  // Past its life the refused deposit is no longer open, and its nonce is still unused, so
  // `judgeEarlierDeposits` stops calling it pending and hands its nonce to the next signature.
  advanceClock(DEPOSIT_LIFE_MS);
  bank.refuse(false);
  await deposit('7');
  const [refused = '0x'] = bank.seen;
  // The second deposit was signed with the same nonce, so the node turns the first transaction
  // down.
  await expect(world.chain.request('eth_sendRawTransaction', refused)).rejects.toThrow('nonce');
  expect(await paid()).toBe(7n * USDT);
});

test('a refused deposit that was sent after all leaves no room for a second one', async () => {
  bank.refuse(true);
  await deposit('10');
  advanceClock(DEPOSIT_LIFE_MS);
  // Holds the second deposit at its quote. `prepareDeposit` can't be awaited yet, hence the
  // polling for the quote.
  agrees = false;
  const flow = openFlow();
  await flow.showDeposit();
  const preparing = flow.prepareDeposit('7');
  while (!flow.store.getState().quote) await new Promise((resolve) => setTimeout(resolve));
  flow.closeDeposit();
  await preparing;

  // This uses up the nonce that the second deposit was to take. The refused one therefore no
  // longer counts as given up, and resuming the second has to fail.
  await world.chain.request('eth_sendRawTransaction', bank.seen[0]);
  agrees = true;
  const second = flow.store.getState().deposits.at(-1);
  await flow.resumeDeposit(second?.id ?? 0);
  expect(shown.at(-1)).toBe('SOCIAL_WALLET_DEPOSIT_PENDING');
  expect(await paid()).toBe(10n * USDT);
});

describe('what one account has begun, once another one may spend', () => {
  const select = (address: string) => {
    payer = address;
    // `payer` is read whenever an order is made, so the service's orders and the selected account
    // agree.
    bank.orderAs((order) => ({ ...order, payer }));
  };

  test('is left to that one, which the owner learns', async () => {
    await bank.service.createDeposit({
      walletAddressId: 1,
      requestId: 'first',
      asset: 'USDT',
      amount: '10',
    });
    select(RECIPIENT);
    await openFlow().resumeDeposit(1);
    expect(shown).toEqual(['SOCIAL_WALLET_DEPOSIT_OTHER_PAYER']);
  });

  test('closes deposits only until it has expired', async () => {
    const to = RECIPIENT;
    const args = [to, 100n * USDT] as const;
    const data = encodeFunctionData({ abi: erc20Abi, functionName: 'transfer', args });
    const from = SENDER.address;
    await world.chain.request('eth_sendTransaction', { from, to: TOKEN, data });
    // One coin (10^18 wei) for fees, after 100 tokens. Without both, the new account would fail
    // for lack of funds before reaching the step under test.
    await world.chain.request('eth_sendTransaction', { from, to, value: '0xde0b6b3a7640000' });
    bank.service.bindDeposit = async () => {
      throw new Error('LOST');
    };
    await deposit('10');

    select(RECIPIENT);
    await deposit('7');
    expect(shown.at(-1)).toBe('SOCIAL_WALLET_DEPOSIT_PENDING');
    advanceClock(DEPOSIT_LIFE_MS);
    await deposit('7');
    // The quote shows that the expired deposit no longer blocks; what fails now is the signing.
    expect(shown.slice(-2)).toEqual(['quote', 'SOCIAL_WALLET_DEPOSIT_WALLET_CANNOT_SIGN']);
  });

  test('can still be sent when the service waits for it', async () => {
    const { bindDeposit, getDeposit } = bank.service;
    let isOffline = false;
    bank.service.getDeposit = async (id) => {
      if (isOffline) throw new Error('LOST');
      return getDeposit(id);
    };
    bank.service.bindDeposit = async (...args) => {
      // The service does bind the deposit, but its answer is lost and reads fail as well, so the
      // app can't find out.
      await bindDeposit(...args);
      isOffline = true;
      throw new Error('LOST');
    };
    await deposit('10');
    isOffline = false;
    expect(await paid()).toBe(0n);

    select(RECIPIENT);
    shown = [];
    await openFlow().resumeDeposit(1);
    expect(await paid()).toBe(10n * USDT);
    // No new quote either: what was signed is sent as it is, though another account is selected.
    expect(shown).toEqual([]);
  });
});

test('what was agreed to is paid, though its page is left before the service has answered', async () => {
  const { bindDeposit } = bank.service;
  let isLeft = false;
  world.scope.requireCurrent = () => {
    if (isLeft) throw new Error('LEFT');
  };
  bank.service.bindDeposit = (...args) => {
    // From the moment of binding the page's own check throws, so only the payer's check can carry
    // the payment on.
    isLeft = true;
    return bindDeposit(...args);
  };
  await deposit('10');
  expect(shown).toEqual(['quote']);
  expect(await paid()).toBe(10n * USDT);
});

test('coins are paid without a contract, and stand in the history as coins', async () => {
  asset = 'BNB';
  const balance = async () => BigInt(String(await world.chain.request('eth_getBalance', CUSTODY)));
  const before = await balance();
  const flow = await deposit('0.5');
  expect((await balance()) - before).toBe(USDT / 2n);
  const { txHash, nonce } = flow.store.getState().deposit ?? {};
  expect(await fetchByTxHash(txHash ?? '')).toMatchObject({
    value: '0.5',
    ext: { amount: '0.500000', nonce, token: { symbol: 'BNB', address: 'NATIVE', is_native: 1 } },
  });
  const stored = [...secureItems].find(([key]) => key.startsWith('social_wallet_deposit_v1_'));
  expect(JSON.parse(stored?.[1].value ?? '')).toMatchObject({ version: 1, nonce, txHash });
});

test('what another phone has paid while the owner was asked is no failure', async () => {
  const { getDeposit } = bank.service;
  const paidElsewhere = { status: 'submitted', txHash: `0x${'ab'.repeat(32)}`, nonce: 0 } as const;
  // Every read reports a payment made elsewhere, so the flow has to take over that hash and nonce
  // and send nothing.
  bank.service.getDeposit = async (id) => ({ ...(await getDeposit(id)), ...paidElsewhere });
  const flow = await deposit('10');
  expect(shown).toEqual(['quote']);
  expect(flow.store.getState().deposit).toMatchObject(paidElsewhere);
  expect(await paid()).toBe(0n);
});

test('a payment that has arrived is no failure, though the node’s answer is lost', async () => {
  const { getDeposit } = bank.service;
  bank.service.getDeposit = async (id) => {
    await settle();
    return getDeposit(id);
  };
  setHttpHandler(async (_url, { body }) => {
    // The chain handles the request before the error is thrown: the transaction is in, and just
    // the answer is missing.
    const answer = await world.chain.handle(String(body));
    if (String(body).includes('eth_sendRawTransaction')) throw new Error('LOST');
    return answer;
  });
  const flow = await deposit('10');
  expect(shown).toEqual(['quote']);
  const { status, txHash } = flow.store.getState().deposit ?? {};
  expect(status).toBe('credited');
  expect(await fetchByTxHash(txHash ?? '')).toBeTruthy();
});

test('whoever asks for more than there is can deposit less at once', async () => {
  await deposit('10000.01');
  expect(shown).toEqual(['SOCIAL_WALLET_DEPOSIT_BALANCE_INSUFFICIENT']);
  // An order left behind by the first attempt would count as pending until it expired, and this
  // deposit would fail.
  await deposit('10');
  expect(await paid()).toBe(10n * USDT);
});

test.each<[string, () => unknown, string]>([
  [
    'another amount than was asked for',
    () =>
      bank.orderAs((order) => ({
        ...order,
        ...{ asset: 'BNB', tokenAddress: '', amountAtomic: `${10n * USDT}` },
        transaction: { chainId: 56, to: CUSTODY, value: `${10n * USDT}`, data: '0x' },
      })),
    'SOCIAL_WALLET_DEPOSIT_INVALID',
  ],
  [
    'too few coins for the fee',
    () => world.chain.request('hardhat_setBalance', SENDER.address, '0x1'),
    'SOCIAL_WALLET_DEPOSIT_GAS_INSUFFICIENT',
  ],
  [
    'a fingerprint that was not given',
    () => {
      authentication = { kind: 'biometrics' };
    },
    'WALLET_OWNERSHIP_AUTH_CANCELLED',
  ],
])('%s: nothing is signed', async (_name, arrange, code) => {
  await arrange();
  await deposit('10');
  expect(shown.at(-1)).toBe(code);
  // The prefix covers stored signatures (`social_wallet_deposit_v1_`) but not the nonce table,
  // whose keys begin with `social_wallet_nonces_v1_`.
  expect([...secureItems.keys()].filter((key) => key.startsWith('social_wallet_dep'))).toEqual([]);
  expect(await paid()).toBe(0n);
});

test('from the PIN to the broadcast it takes one request of the service and few of the node', async () => {
  const calls: string[] = [];
  const { bindDeposit } = bank.service;
  bank.service.bindDeposit = (...args) => {
    calls.push('bind');
    return bindDeposit(...args);
  };
  const flow = openFlow();
  await flow.showDeposit();
  let atPin = 0;
  const unsubscribe = flow.store.subscribe(({ quote }) => {
    // Marks the request count while the quote is in the store; the difference below is what
    // confirming costs.
    if (quote) atPin = httpRequests.length;
  });
  await flow.prepareDeposit('10');
  unsubscribe();
  expect(calls).toEqual(['bind']);
  expect(httpRequests.length - atPin).toBeLessThanOrEqual(6);
});
