/*
 * Tests deposits from quote to broadcast against a test chain and a service that lives in a map.
 * The helpers build on each other: open puts a record into the map, prepare collects all that
 * signing needs, and deposit runs the whole course or picks up where the service's record stands.
 * The wallet's requests are answered from the same map, so a test can change a record and see how
 * the client reacts. Map and wallet world are made anew before each test.
 */
import { type Address, getAddress, type Hex } from 'viem';
import { success } from '@/api/wallet-core/testing/backend';
import { Network } from '@/config/network';
import { advanceClock, clock } from '@/platform/clock/clock.node';
import { RECIPIENT, SENDER } from '@/wallet/evm/testing/testChain';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import {
  type Interruption,
  type PayingWallet,
  PIN,
  startPayingWallet,
  USDT,
} from '@/wallet/order-payments/testing/payingWallet';
import { forgetDepositNonce, releaseDepositNonce, reserveDepositNonce } from './depositNonces';
import { platformUSDTDepositIntent, platformUSDTDepositPermit } from './platformUSDTDepositIntent';
import {
  checkPlatformUSDTDepositQuote,
  fetchPlatformUSDTOnchainBalance,
  openDepositNode,
  quotePlatformUSDTDeposit,
} from './platformUSDTDepositQuote';
import {
  bindPlatformUSDTDeposit,
  fetchPlatformUSDTFundingRecord,
  type PlatformUSDTFundingScope,
  preflightPlatformUSDTDeposit,
} from './platformUSDTFundingClient';
import type { PlatformUSDTFundingRecord } from './platformUSDTFundingRecords';
import {
  broadcastPlatformUSDTDeposit,
  signPlatformUSDTDeposit,
} from './signedPlatformUSDTDeposits';

/**
 * 2.5 × 10^18, which is the record's 2.50 at 18 decimals.
 */
const AMOUNT = 25n * 10n ** 17n;

let world: PayingWallet;
let scope: PlatformUSDTFundingScope;
let service: Map<string, PlatformUSDTFundingRecord>;

beforeEach(async () => {
  service = new Map();
  world = await startPayingWallet(answer);
  scope = world.scope;
});

afterEach(() => jest.restoreAllMocks());

/** A deposit that the service has just opened. */
function open(change: Partial<PlatformUSDTFundingRecord> = {}): PlatformUSDTFundingRecord {
  // The number comes from the size of the map, which only grows during a test, so each record gets
  // its own. The given changes are spread last and win over the defaults.
  const record: PlatformUSDTFundingRecord = {
    transferNo: `UF${String(service.size).padStart(17, '0')}ABC`,
    direction: 'deposit',
    amount: '2.50',
    status: 'awaiting_payment',
    walletAddress: getAddress(SENDER.address),
    receiverAddress: getAddress(RECIPIENT),
    chainId: '56',
    tokenAddress: USDT,
    tokenDecimals: 18,
    configurationVersion: 'ab'.repeat(8),
    txHash: null,
    createdAt: '2026-01-02T03:04:05Z',
    submittedAt: null,
    completedAt: null,
    ...change,
  };
  service.set(record.transferNo, record);
  return record;
}

/** The service checks a transaction against its record, and binds one hash to each for good. */
async function answer(url: string, init: RequestInit): Promise<Response> {
  // A URL ending in /requests/X/bind-tx gives X and bind-tx. Without an action the record itself
  // is returned, and an unknown number gives 404.
  const [transferNo = '', action] = url.split('/requests/')[1]?.split('/') ?? [];
  const record = service.get(transferNo);
  if (!record) return new Response('', { status: 404 });
  if (action === 'preflight') return success(permission(record));
  if (action === 'bind-tx') {
    const { txHash } = JSON.parse(String(init.body));
    // Binding the same hash again succeeds, so a repeated request does no harm; only a different
    // hash is a conflict.
    if (record.txHash && record.txHash !== txHash) return new Response('', { status: 409 });
    service.set(transferNo, { ...record, status: 'submitted', txHash });
  }
  // Read from the map again, because binding has replaced the record fetched above.
  return success(service.get(transferNo));
}

/**
 * Written differently from the record on purpose of comparison: the sender is in lower case and
 * the amount is 2.5, not 2.50. A permit has to accept both as equal. The amount is fixed, so this
 * only suits records of 2.50.
 */
const permission = (record: PlatformUSDTFundingRecord) => ({
  allowed: true,
  chainId: record.chainId,
  from: record.walletAddress.toLowerCase(),
  tokenAddress: record.tokenAddress,
  receiver: record.receiverAddress,
  decimals: record.tokenDecimals,
  amount: '2.5',
});

async function prepare(record: PlatformUSDTFundingRecord) {
  const quote = await quotePlatformUSDTDeposit(scope, record);
  const { from, to, data } = platformUSDTDepositIntent(record, scope.address);
  const { chainId, amount, transferNo } = record;
  const transaction = { chainId, from, to, data, value: '0x0', amount } as const;
  // Taken before the request goes out, so the time spent waiting for the answer counts towards the
  // permit's age.
  const requestedAt = clock.monotonicNow();
  const preflight = await preflightPlatformUSDTDeposit(scope, transferNo, transaction);
  const permit = platformUSDTDepositPermit(record, scope.address, preflight, requestedAt);
  const node = await openDepositNode(scope.requireCurrent, Number(chainId));
  return { scope, node, record, quote, terms: quote.terms, permit, authentication: PIN };
}

const confirm = async () => {};

const inPayersTurn = <Result>(task: (turn: EvmSendTurn) => Promise<Result>) =>
  withEvmSendLock({ address: scope.address, network: Network.BSC }, task);

/**
 * Takes a turn for the signature alone, whereas deposit holds one turn from the quote check to the
 * broadcast.
 */
const sign = (prepared: Omit<Parameters<typeof signPlatformUSDTDeposit>[0], 'turn'>) =>
  inPayersTurn((turn) => signPlatformUSDTDeposit({ ...prepared, turn }));

/** What a person sets off by "deposit", and by "continue" after every interruption. */
async function deposit({ transferNo }: PlatformUSDTFundingRecord): Promise<Hex> {
  // The service's current status decides, not the object passed in. Once a hash is bound, the
  // deposit is only broadcast again and no new one is prepared.
  const record = await fetchPlatformUSDTFundingRecord(scope, transferNo);
  if (record.status === 'submitted') {
    const node = await openDepositNode(scope.requireCurrent, Number(record.chainId));
    return inPayersTurn(
      async (turn) =>
        (await broadcastPlatformUSDTDeposit(scope, node, record, turn, confirm)).txHash,
    );
  }
  const prepared = await prepare(record);
  return inPayersTurn(async (turn) => {
    const { node, quote } = prepared;
    // The quote was made before the turn began, and another send may have come in between, so it
    // is checked again under the lock.
    await checkPlatformUSDTDepositQuote(scope, node, record, quote);
    const { txHash } = await signPlatformUSDTDeposit({ ...prepared, turn });
    // Bound before it is broadcast: after an interruption between the two, the service already
    // knows the hash and the next run takes the branch above. The other way round, money could be
    // on its way without the service knowing for which transfer.
    const bound = await bindPlatformUSDTDeposit(scope, transferNo, txHash);
    return (await broadcastPlatformUSDTDeposit(scope, node, bound, turn, confirm)).txHash;
  });
}

// Interrupts a deposit at its first wait, the next one at its second, and so on, until a run gets
// through without being interrupted. After each round the deposit is continued and must have paid
// exactly once.
test.each<Interruption>(['ended', 'left'])(
  'a deposit is paid once, whichever wait the app was %s during',
  async (kind) => {
    let wait = 0;
    let interrupted: Awaited<ReturnType<PayingWallet['interrupt']>>;
    do {
      wait += 1;
      const record = open();
      // Measured per round, since payments of earlier rounds stay on the same chain.
      const before = { paid: await world.tokensOf(RECIPIENT), sent: await world.countSent() };
      interrupted = await world.interrupt(kind, wait, () => deposit(record));
      // Whoever has left may still put the device's own records in order, and end a look at the chain.
      const requests = interrupted?.afterwards.filter((call) => call === 'request') ?? [];
      expect(requests.length).toBeLessThanOrEqual(1);

      // In the last round nothing was interrupted, so this call also shows that repeating a
      // completed deposit pays nothing more.
      await deposit(record);
      expect((await world.tokensOf(RECIPIENT)) - before.paid).toBe(AMOUNT);
      expect((await world.countSent()) - before.sent).toBe(1);
    } while (interrupted);
    // Without this the test would pass even if interruptions stopped taking hold and the loop
    // ended after one round.
    expect(wait).toBeGreaterThan(15);
  },
  90_000,
);

describe('signing a deposit', () => {
  // After 85 seconds a permit is too old for a first signature. A deposit already signed gets the
  // same signature back, even with an old permit and a wrong PIN.
  test('ends with its permit, but gives an earlier signature for good', async () => {
    const late = await prepare(open());
    advanceClock(85_000);
    await expect(sign(late)).rejects.toThrow('PREFLIGHT_EXPIRED');

    const prepared = await prepare(open());
    const signed = await sign(prepared);
    advanceClock(85_000);
    const wrong = { kind: 'pin', credential: 'wrong' } as const;
    expect(await sign({ ...prepared, authentication: wrong })).toEqual(signed);
  });

  // The unsent deposit keeps its nonce reserved, so the next one is given a nonce the chain hasn't
  // reached and is refused. Forgetting the reservation frees the nonce, and only the second
  // deposit's amount arrives.
  test('waits for one that was signed and never sent, until that one has ended', async () => {
    const forgotten = await prepare(open());
    await sign(forgotten);
    const next = open();
    await expect(deposit(next)).rejects.toThrow('RECOVERY_NONCE_CHANGED');
    await forgetDepositNonce(forgotten.record);
    await deposit(next);
    expect(await world.tokensOf(RECIPIENT)).toBe(AMOUNT);
  });

  test('is refused for a payment that the service has seen', async () => {
    const prepared = await prepare(open());
    const record = { ...prepared.record, txHash: `0x${'1'.repeat(64)}` as const };
    const signing = sign({ ...prepared, record });
    await expect(signing).rejects.toThrow('TICKET_USDT_DEPOSIT_ALREADY_SUBMITTED');
  });
});

test('nonces are reserved per chain and sender, one for each deposit', async () => {
  const sender = { chainId: 56, from: SENDER.address };
  const reserve = (transferNo: string, quoted: number, from = sender) =>
    reserveDepositNonce(from, transferNo, quoted, () => {});
  expect(await reserve('A', 7)).toBe(7);
  // A holds 7, so B gets 8 although 7 was quoted. Asking for A again returns its 7.
  expect(await reserve('B', 7)).toBe(8);
  expect(await reserve('A', 7)).toBe(7);
  expect(await reserve('C', 7, { ...sender, chainId: 1 })).toBe(7);
  // Changes nothing, because B holds 8 and not 7. So C comes after both and gets 9.
  await releaseDepositNonce(sender, 'B', 7);
  expect(await reserve('C', 7)).toBe(9);
  // A quote of 10 drops the reservations 7, 8 and 9 as used up. A has therefore lost its 7 and is
  // placed after D, at 11.
  expect(await reserve('D', 10)).toBe(10);
  expect(await reserve('A', 7)).toBe(11);
});

describe('what the service names', () => {
  const elsewhere: Address = '0x8AC76a51cc950d9822D68b83fE1Ad97B32Cd580d';

  // Each row changes one field of an otherwise payable record, and all must fail at the quote,
  // before a permit or a signature is asked for.
  test.each<[string, Partial<PlatformUSDTFundingRecord>]>([
    ['another token under the name of USDT', { tokenAddress: elsewhere }],
    ['other decimals', { tokenDecimals: 6 }],
    ['another wallet', { walletAddress: elsewhere }],
    ['a withdrawal', { direction: 'withdrawal' }],
    ['a deposit that has ended', { status: 'cancelled' }],
  ])('is never paid when it is %s', async (_name, change) => {
    const quoting = quotePlatformUSDTDeposit(scope, open(change));
    await expect(quoting).rejects.toThrow('TICKET_USDT_DEPOSIT_INTENT_INVALID');
  });

  test('must be allowed as it was asked for', () => {
    const record = open();
    const permit = (change: object) => () =>
      platformUSDTDepositPermit(
        record,
        scope.address,
        { ...permission(record), ...change },
        clock.monotonicNow(),
      );
    // The unchanged permission passes, so each refusal below is due to the one changed field.
    expect(permit({})).not.toThrow();
    // Even the chain counts as different when it comes as the number 56 instead of the text.
    for (const change of [
      { allowed: false },
      { receiver: elsewhere },
      { amount: '2.51' },
      { decimals: 6 },
      { chainId: 56 },
    ]) {
      expect(permit(change)).toThrow('TICKET_USDT_DEPOSIT_INTENT_INVALID');
    }
  });
});

test('shortfalls are told before anything is signed, the token first', async () => {
  const preview = { ...open(), depositEnabled: true } as never;
  expect(await fetchPlatformUSDTOnchainBalance(scope, preview)).toBe('1000');
  // With no gas left, the first quote lacks both gas and tokens, 1000.01 against 1000, and must
  // name the token. The second is covered at 2.50, so only the gas is missing.
  await world.chain.request('hardhat_setBalance', SENDER.address, '0x0');
  const tooMuch = quotePlatformUSDTDeposit(scope, open({ amount: '1000.01' }));
  await expect(tooMuch).rejects.toThrow('TICKET_USDT_DEPOSIT_BALANCE_INSUFFICIENT');
  const withoutGas = quotePlatformUSDTDeposit(scope, open());
  await expect(withoutGas).rejects.toThrow('TICKET_USDT_DEPOSIT_GAS_INSUFFICIENT');
});
