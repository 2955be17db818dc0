/*
 * Runs deposits and withdrawals through the real transfer code, against a simulated service and a
 * test chain. Before each test there is a new wallet, an account with 10,000 USDT and an empty
 * key-value store. The app's requests land in one handler, where a test may step in before the
 * service's own routes do. A restart of the app is played by creating the transfer anew, which
 * then restores what was left unfinished. Results are read from the state, the tokens at the
 * deposit address and the account's balance.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { setAppStatus } from '@/platform/app-state/appState.node';
import { keyValue } from '@/platform/key-value/keyValue';
import {
  type Interruption,
  type PayingWallet,
  PIN,
  startPayingWallet,
} from '@/wallet/order-payments/testing/payingWallet';
import { getWalletSessionActions } from '@/wallet/session/walletSession';
import type { EvmChains } from '../../../tools/standin/chain/EvmChains';
import { Conditions } from '../../../tools/standin/conditions';
import { createFundingRoutes } from '../../../tools/standin/ticket/fundingRoutes';
import { TicketAccount } from '../../../tools/standin/ticket/TicketAccount';
import { toTransferRecord } from '../../../tools/standin/ticket/transferRecords';
import { UsdtFunding } from '../../../tools/standin/ticket/UsdtFunding';
import {
  ApiRefusal,
  refusal,
  refusalReply,
  successReply,
} from '../../../tools/standin/wallet-core/envelope';
import { findRoute } from '../../../tools/standin/wallet-core/findRoute';
import { ticketOwner } from '../shared/ticketOwner';
import { createFundingTransfer, type FundingTransfer } from './createFundingTransfer';
import type { PlatformUSDTFundingDirection } from './deposit/platformUSDTFundingRecords';
import { platformUSDTFundingIntentStore } from './platformUSDTFundingIntentStore';
import { waitsForEarlierDeposit } from './waitsForEarlierDeposit';

const AMOUNT = '12.5';
/** Of the service. */
const DEPOSIT_ADDRESS = '0x6f1d2c3b4a5968778695a4b3c2d1e0f123456789';
/**
 * The hash of no deposit signed here. It answers for the service's own payouts and later names a
 * replacing transaction.
 */
const OTHER_HASH = `0x${'9'.repeat(64)}` as const;

let world: PayingWallet;
let account: TicketAccount;
let funding: UsdtFunding;
let owner: string;
let errors: string[];
/**
 * Filled by onMoved; isLeft is true when the page was disposed of before the transfer got through.
 */
let moved: { direction: string; isLeft: boolean }[];
/** Comes before the service's own answer. */
let intercept: (path: string) => unknown;

beforeEach(async () => {
  world = await startPayingWallet(answer, 10_000n);
  const node = {
    // The caller hands over the parameters as one array, while the chain takes them one by one.
    request: (method: string, params: unknown[]) => world.chain.request(method, ...params),
    payTokens: async () => OTHER_HASH,
  };
  // Whichever chain is asked for, the same node comes back, and openFor is all that the cast
  // object offers.
  const chains = { openFor: async () => node } as unknown as EvmChains;
  funding = new UsdtFunding(new Conditions(), chains);
  account = new TicketAccount(7, world.scope.address);
  account.book('gift', 0, [{ asset: 'usdt', available: 10_000 }]);
  owner = ticketOwner(getAppApiBaseUrl(), world.scope);
  errors = [];
  moved = [];
  intercept = () => undefined;
  // An intent left by the test before would otherwise be taken up as unfinished by this one.
  for (const key of keyValue.keys()) keyValue.remove(key);
  // One test sends the app to the background, so the status is set anew for each.
  setAppStatus('active');
});

// Also needed by the next setup: while keyValue.remove is still mocked to throw, the clearing of
// the store would fail.
afterEach(() => jest.restoreAllMocks());

/**
 * Serves the app's requests from the funding routes, on the current account. An ApiRefusal becomes
 * a proper reply of the service, whereas any other error rejects the request, as a broken
 * connection would.
 */
async function answer(url: string, init: RequestInit): Promise<Response> {
  const { pathname, searchParams: query } = new URL(url);
  const path = pathname.replace('/tessamund/ticket-market', '');
  const found = findRoute(createFundingRoutes(funding), init.method ?? 'GET', path);
  const request = { body: String(init.body), query } as never;
  const reply = (() => {
    try {
      // Runs before the route: if it throws, the service never sees the request, and if it returns
      // nothing, the route answers as usual.
      const own = intercept(path);
      return successReply(own ?? found?.route(account, request, found.parts[0] ?? ''));
    } catch (error) {
      if (error instanceof ApiRefusal) return refusalReply(error);
      throw error;
    }
  })();
  return Response.json(reply.body, { status: reply.status });
}

/** The app as it is after a start. */
function start(): FundingTransfer {
  const transfer = createFundingTransfer({
    owner,
    scopeForCurrent: () => world.scope,
    mover: world.scope,
    requirePlatformAccess: () => {},
    beforeSend: async () => {},
    onMoved: ({ direction }, isLeft) => moved.push({ direction, isLeft }),
    onError: (error) => errors.push((error as Error).message),
  });
  void transfer.restore();
  return transfer;
}

const stateOf = ({ store }: FundingTransfer) => store.getState();

const order = (direction: PlatformUSDTFundingDirection) => ({
  direction,
  amount: AMOUNT,
  resumed: null,
  depositChainId: '56',
});

async function move(transfer: FundingTransfer, direction: PlatformUSDTFundingDirection) {
  await transfer.submit(order(direction));
  await transfer.authorize(PIN);
}

/** Presses "Continue" for what is listed as unfinished. */
async function resume(transfer: FundingTransfer) {
  // Takes the first of the list and leaves the others alone.
  const [resumed] = stateOf(transfer).pendingRequests;
  if (!resumed) throw new Error('NOTHING_TO_RESUME');
  await transfer.submit({ ...order(resumed.direction), resumed });
  await transfer.authorize(PIN);
}

test.each<[Interruption, PlatformUSDTFundingDirection]>([
  ['ended', 'deposit'],
  ['left', 'deposit'],
  ['ended', 'withdrawal'],
  ['left', 'withdrawal'],
])(
  'whichever wait the app %s during, a %s moves the money once and the list shows the way on',
  async (kind, direction) => {
    // Each round interrupts the app one wait later than the round before. The loop ends with the
    // first round that gets through without an interruption.
    let wait = 0;
    let interrupted: unknown;
    do {
      wait += 1;
      interrupted = await world.interrupt(kind, wait, () => move(start(), direction));
      const transfer = start();
      // Nothing is awaited since the start, so what is unfinished must be listed by now. An empty
      // list means that the interrupted move left nothing to take up.
      if (stateOf(transfer).pendingRequests.length > 0) await resume(transfer);
      expect(stateOf(transfer).pendingRequests).toEqual([]);
      await funding.advance();

      const tokens = await world.tokensOf(DEPOSIT_ADDRESS);
      // The chain is kept from round to round, so the sums add up. With 18 decimals 12.5 USDT are
      // 125 * 10^17 units, and after round 3 there must be 375 * 10^17: a payment lost or made
      // twice would show.
      const sum = BigInt(wait) * 125n * 10n ** 17n;
      expect(tokens).toBe(direction === 'deposit' ? sum : 0n);
      // After three rounds this is 37.5 for deposits, which makes 10,037.5, and -37.5 for
      // withdrawals, which makes 9,962.5.
      const change = Number(AMOUNT) * wait * (direction === 'deposit' ? 1 : -1);
      expect(account.balance('usdt').available.toNumber()).toBe(10_000 + change);
    } while (interrupted);
    // Guards the loop itself: a deposit must have been interrupted at 15 waits or more, a
    // withdrawal at one or more. Otherwise the test could pass without having interrupted
    // anything.
    expect(wait).toBeGreaterThan(direction === 'deposit' ? 15 : 1);
  },
  120_000,
);

test('a refused request is forgotten, unless its first answer may have been lost', async () => {
  const transfer = start();
  const refuse = () => {
    throw refusal('Not today');
  };
  // Refuses just the creation of a request; all other paths still reach the service.
  intercept = (path) => (path === '/usdt-funding/requests' ? refuse() : undefined);
  await transfer.submit(order('withdrawal'));
  expect(stateOf(transfer)).toMatchObject({
    phase: 'error',
    error: { message: 'Not today' },
    pendingRequests: [],
  });

  // Now the app ends during its first wait, so no answer is known. A later refusal doesn't prove
  // that the first attempt came to nothing, and the request must stay listed until it gets
  // through.
  await world.interrupt('ended', 1, () => transfer.submit(order('withdrawal')));
  await resume(transfer);
  expect(stateOf(transfer)).toMatchObject({ phase: 'error', pendingRequests: [{}] });
  intercept = () => undefined;
  await resume(transfer);
  expect(stateOf(transfer)).toMatchObject({ phase: 'submitted', pendingRequests: [] });
});

test('the node is asked five times from the passcode to the payment', async () => {
  const transfer = start();
  await transfer.submit(order('deposit'));
  // Set only after the submit, so the calls for the quote are not counted. The spy still passes
  // each call on to the chain.
  const asking = jest.spyOn(world.chain, 'handle');
  await transfer.authorize(PIN);
  expect(stateOf(transfer).phase).toBe('submitted');
  // A further call to the node on the way from passcode to payment fails here, even if the payment
  // itself works.
  expect(asking).toHaveBeenCalledTimes(5);
});

test('what has moved is no failure, whatever fails afterwards', async () => {
  const transfer = start();
  await transfer.submit(order('deposit'));
  // Mocked after the submit, so that the intent is saved normally and only its removal after the
  // payment fails.
  jest.spyOn(keyValue, 'remove').mockImplementation(() => {
    throw new Error('DISK_FULL');
  });
  await transfer.authorize(PIN);
  expect(stateOf(transfer)).toMatchObject({ phase: 'submitted', error: null });
  // The failure is reported through onError and stays out of the state.
  expect(errors).toEqual(['DISK_FULL']);
});

test('a signed deposit whose nonce was used up meanwhile is made anew, not bound', async () => {
  const transfer = start();
  await transfer.submit(order('deposit'));
  // The deposit is signed and stored by then, but the service never learns its hash. That is the
  // case in which it may be signed anew.
  intercept = (path) => {
    if (path.endsWith('/bind-tx')) throw new Error('down');
  };
  await transfer.authorize(PIN);
  intercept = () => undefined;
  // Uses up the nonce of the stored deposit, which is now lower than the next free one.
  await world.payElsewhere();
  await resume(transfer);
  expect(stateOf(transfer)).toMatchObject({ phase: 'submitted', pendingRequests: [] });
  // The tokens of one payment: the first signature never led to a second transfer.
  expect(await world.tokensOf(DEPOSIT_ADDRESS)).toBe(125n * 10n ** 17n);
});

/** The service hears of the payment, which then never leaves: another account is chosen. */
async function leaveUnsent(): Promise<FundingTransfer> {
  const { setSelectedWalletId } = getWalletSessionActions();
  // Selected first, so that the switch to "other" below is a real change of account.
  setSelectedWalletId(world.scope.walletId);
  const transfer = start();
  await transfer.submit(order('deposit'));
  // Returns nothing, so the service still binds the hash. The account changes while that request
  // is under way, and the payment is held back before the broadcast.
  intercept = (path) => {
    if (path.endsWith('/bind-tx')) setSelectedWalletId('other');
  };
  await transfer.authorize(PIN);
  intercept = () => undefined;
  return transfer;
}

test('a deposit that was replaced meanwhile has nothing left to send', async () => {
  const transfer = await leaveUnsent();
  const [record] = funding.listOf(account);
  // The service now looks for another transaction than the one stored here. Sending again ends
  // quietly, and the transfer counts as submitted.
  if (record) record.txHash = OTHER_HASH;
  await resume(transfer);
  expect(stateOf(transfer)).toMatchObject({ phase: 'submitted', pendingRequests: [] });
});

test('a deposit that can’t be mined any more says so, and a new one may begin', async () => {
  const transfer = await leaveUnsent();
  await world.payElsewhere();
  // Mines eleven blocks (0xb), so the payment that took the nonce lies well below the head of the
  // chain.
  await world.chain.request('hardhat_mine', '0xb');
  await resume(transfer);
  // The old request stays listed, since the service still has a record of it, but it must not keep
  // a new deposit from starting.
  expect(stateOf(transfer)).toMatchObject({
    error: { message: 'TICKET_USDT_DEPOSIT_OVERTAKEN' },
    pendingRequests: [{}],
  });
  await move(transfer, 'deposit');
  expect(stateOf(transfer).phase).toBe('submitted');
  expect(await world.tokensOf(DEPOSIT_ADDRESS)).toBe(125n * 10n ** 17n);
});

test.each(['deposit', 'withdrawal'] as const)(
  'a %s goes on when its page is left, and whoever returns finds it done',
  async (direction) => {
    const transfer = start();
    let returned = transfer;
    // Leaves the page in the middle of the decisive request, which for a deposit is the binding
    // and for a withdrawal its creation, and opens a new one while the first still works.
    intercept = (path) => {
      if (!path.endsWith(direction === 'deposit' ? '/bind-tx' : '/requests')) return;
      transfer.dispose();
      returned = start();
    };
    await move(transfer, direction);
    expect(stateOf(returned)).toMatchObject({ phase: 'idle', pendingRequests: [] });
    // A single entry, from the page that was left: the new page has not reported the same move
    // again.
    expect(moved).toEqual([{ direction, isLeft: true }]);
  },
);

test('a deposit that another one holds up says so, and no other', async () => {
  const transfer = start();
  await transfer.submit(order('deposit'));
  const { record, pendingRequests } = stateOf(transfer);
  // The current state with just its error exchanged.
  const failure = (message: string) => ({ ...stateOf(transfer), error: new Error(message) });
  const incomplete = failure('RECOVERY_DISCOVERY_INCOMPLETE');
  expect(pendingRequests).toMatchObject([{ transferNo: record?.transferNo }]);
  // The listed deposit is the page's own here, so it doesn't wait for another. Without a record,
  // the same entry belongs to an earlier deposit.
  expect(waitsForEarlierDeposit(incomplete)).toBe(false);
  expect(waitsForEarlierDeposit({ ...incomplete, record: null })).toBe(true);
  expect(waitsForEarlierDeposit({ ...failure('RECOVERY_BUSY'), record: null })).toBe(false);
});

test('who looks at another app finds the transfer unfinished, and no failure', async () => {
  const transfer = start();
  intercept = (path) => {
    // The preflight itself is still answered; only the app is no longer in front when the answer
    // comes.
    if (path.endsWith('/preflight')) setAppStatus('background');
  };
  await transfer.submit(order('deposit'));
  setAppStatus('active');
  expect(stateOf(transfer)).toMatchObject({ phase: 'idle', error: null, pendingRequests: [{}] });
  expect(errors).toEqual([]);
});

test.each([{ amount: '99' }, { direction: 'withdrawal' }, { walletAddress: DEPOSIT_ADDRESS }])(
  'nothing is signed for a record with another %j',
  async (change) => {
    const transfer = start();
    // Gives a record made by the service, with one field overwritten. It no longer fits what was
    // asked for, such as 99 instead of 12.5, and must be refused before the owner is asked to
    // sign.
    intercept = (path) => {
      if (path !== '/usdt-funding/requests') return undefined;
      const request = { idempotencyKey: `uf-${'0'.repeat(32)}`, ...order('deposit') };
      return { ...toTransferRecord(funding.create(account, request)), ...change };
    };
    await transfer.submit(order('deposit'));
    expect(stateOf(transfer)).toMatchObject({
      phase: 'error',
      error: { message: 'Invalid Ticket USDT funding response' },
    });
  },
);

describe('the unfinished transfers of an owner', () => {
  const intent = {
    idempotencyKey: `uf-${'a'.repeat(32)}`,
    direction: 'deposit',
    amount: '5',
  } as const;
  // This older key ends with the owner, as there was one place for each; the newer ones add the
  // idempotency key.
  const earlierKey = () => `zant.ticket.usdt-funding.v1:${encodeURIComponent(owner)}`;
  const changed = 'TICKET_USDT_FUNDING_INTENT_CHANGED';

  test('include the one that an earlier version of the app has kept', () => {
    const intents = platformUSDTFundingIntentStore(owner);
    keyValue.set(earlierKey(), JSON.stringify({ ...intent, note: 'kept' }));
    expect(intents.list()).toEqual([{ ...intent, note: 'kept' }]);
    expect(keyValue.get(earlierKey())).toBeNull();

    // The same idempotency key with 6 instead of the stored 5 is a conflict. The old entry is
    // removed only after a successful save, so it must still be there after the error.
    keyValue.set(earlierKey(), JSON.stringify({ ...intent, amount: '6' }));
    expect(() => intents.list()).toThrow(changed);
    expect(keyValue.get(earlierKey())).not.toBeNull();
  });

  test('get their number once, and are theirs alone', () => {
    const intents = platformUSDTFundingIntentStore(owner);
    const numbered = { ...intent, transferNo: 'UF20260102030405000ABC' };
    intents.save(intent);
    intents.save(numbered);
    // A stored number can't be taken back: the intent without it is out of date, for saving as
    // well as for clearing.
    expect(() => intents.save(intent)).toThrow(changed);
    expect(() => intents.clear(intent)).toThrow(changed);
    expect(platformUSDTFundingIntentStore(`${owner}x`).list()).toEqual([]);
    intents.clear(numbered);
    expect(intents.list()).toEqual([]);
  });
});
