import { type Address, getAddress } from 'viem';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { refusal, startBackend, success } from '@/api/wallet-core/testing/backend';
import { Network } from '@/config/network';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import {
  type PayingWallet,
  PIN,
  startPayingWallet,
  USDT,
} from '@/wallet/order-payments/testing/payingWallet';
import { useAppStore } from '@/wallet/store/appStore';
import { createDepositFlow } from './createDepositFlow';
import { reportEarlierDeposits } from './reportDeposit';
import { keepUnreportedDeposit } from './unreportedDeposits';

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
const expireTime = Date.now() + 900_000;

beforeEach(async () => {
  const { grant } = startBackend();
  reported = [];
  reportAnswer = () => null;
  const deposits = new Map<string, object>();
  const entry = {
    id: '9',
    namespace: 'evm',
    address: SENDER.address.toLowerCase(),
    ownershipVerifiedAt: '2026-01-02T03:04:05Z',
  };
  const wallet = { id: '1', status: 'active', source: 'created', addresses: [entry] };

  world = await startPayingWallet(async (url, { body }) => {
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
      Object.assign([...deposits.values()].at(-1) ?? {}, {
        ...{ txHash: fields.txHash, fromAddress: SENDER.address, status: 'CHAIN_CONFIRMED' },
      });
    }
    const intent = deposits.get(fields.partnerRequestNo) ?? [...deposits.values()].at(-1);
    return success({ network: NETWORK, fromAddress: getAddress(SENDER.address), intent });
  });
  useAppStore
    .getState()
    .setSelectedAccount(world.scope.walletId, world.scope.accountId, Network.BSC);
});

afterEach(() => jest.restoreAllMocks());

/** The sheet with a deposit that waits for the user's word. */
async function openQuotedDeposit(requireCurrent = () => {}) {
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
    authorization: { scopeForCurrent: () => scope, authenticate: (run) => run(PIN) },
    recovery: { beforeSend: async () => {} } as never,
    enqueueTask: (() => {}) as never,
    onSent: () => {},
  });
  await flow.load();
  flow.changeAmount('7');
  await flow.create();
  expect(flow.store.getState()).toMatchObject({ error: null, quote: expect.anything() });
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
