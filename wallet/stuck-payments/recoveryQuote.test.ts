/*
 * Checks what a replacement is quoted at and when a quote is refused, using payments on a test
 * chain that wait until the test mines them. A new world is started before each test, so nonces
 * begin at 0. Single tests bend that world by altering the node's answers, the balance, the funds
 * session or the network. The last one needs no chain and checks the fee arithmetic alone.
 */
import { numberToHex } from 'viem';
import { Network } from '@/config/network';
import { setHttpHandler } from '@/platform/http/http.node';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { quoteEvmTransactionRecovery } from './recoveryQuote';
import { applyRecoveryFeeBaselines, type RecoveryFeeTerms } from './recoveryTerms';
import {
  FUNDING,
  GWEI,
  paymentOf,
  type StuckPayments,
  startStuckPayments,
} from './testing/stuckPayments';

let world: StuckPayments;

beforeEach(async () => {
  world = await startStuckPayments();
});

test('a cancel costs a plain transfer, at the larger of both prices', async () => {
  const payment = await world.pay({ gasPrice: 100n * GWEI });
  // The price rises by 15%, from 100 to 115 gwei. At 21000 gas that makes 2415000 gwei, or
  // 0.002415 BNB.
  expect(await quoteEvmTransactionRecovery(world.scope, payment, 'cancel')).toMatchObject({
    txHash: payment,
    nonce: 0,
    gas: 21_000n,
    terms: { type: 'legacy', gasPrice: 115n * GWEI },
    estimatedFee: '0.002415',
    nativeSymbol: 'BNB',
  });
  // An acceleration repeats the payment's work, so its gas isn't cut to that of a plain transfer.
  const faster = await quoteEvmTransactionRecovery(world.scope, payment, 'accelerate');
  expect(faster.gas).toBe(60_000n);
});

test('only the next nonce can be replaced, and only while it waits', async () => {
  // Nonce 0 hasn't been sent yet, so this one can't be mined next.
  const later = await world.pay({ nonce: 1 });
  const quote = (hash: string) => quoteEvmTransactionRecovery(world.scope, hash, 'cancel');
  await expect(quote(later)).rejects.toThrow('RECOVERY_NONCE_GAP');
  // Fills the gap at nonce 0, and the block then takes it out of reach.
  const first = await world.pay();
  await world.mine();
  await expect(quote(first)).rejects.toThrow('NONCE_ALREADY_CONFIRMED');
  await expect(quote(`0x${'ab'.repeat(32)}`)).rejects.toThrow('RECOVERY_TRANSACTION_NOT_FOUND');
});

test('a node that names another recipient or amount gets nothing signed', async () => {
  const payment = await world.pay();
  for (const lie of [{ to: `0x${'66'.repeat(20)}` }, { value: '0xde0b6b3a7640000' }]) {
    setHttpHandler(async (url, init) => {
      const answers = await (await world.handle(url, init)).json();
      // The hash stays true while the recipient or amount changes, so the lie shows when the
      // fields are checked against the hash. Batched requests make the answers an array.
      for (const { result } of answers) if (result?.hash === payment) Object.assign(result, lie);
      return Response.json(answers);
    });
    await expect(quoteEvmTransactionRecovery(world.scope, payment, 'accelerate')).rejects.toThrow(
      'RECOVERY_HASH_MISMATCH',
    );
  }
});

test('nothing is quoted that the address cannot pay', async () => {
  const payment = await world.pay({ value: 10n ** 18n });
  // Covers the amount and 60000 gas at 2 gwei, 1.00012 coins in all. The raised price of an
  // acceleration goes beyond that.
  const justEnough = 10n ** 18n + 60_000n * 2n * GWEI;
  await world.chain.request('hardhat_setBalance', SENDER.address, numberToHex(justEnough));
  await expect(quoteEvmTransactionRecovery(world.scope, payment, 'accelerate')).rejects.toThrow(
    'RECOVERY_BALANCE_INSUFFICIENT',
  );
  // A cancel sends no amount and needs 21000 gas, so the same balance is plenty.
  expect(await quoteEvmTransactionRecovery(world.scope, payment, 'cancel')).toBeDefined();
});

test("an order's payment needs its service, or can only be cancelled", async () => {
  const { scope } = world;
  // Without a funds session even the cancel of a deposit is refused.
  const deposit = await world.pay({ data: paymentOf(9) });
  await expect(quoteEvmTransactionRecovery(scope, deposit, 'cancel')).rejects.toThrow(
    'RECOVERY_FUNDING_LOGIN_REQUIRED',
  );
  const signedIn = { ...scope, funding: FUNDING };
  expect(await quoteEvmTransactionRecovery(signedIn, deposit, 'accelerate')).toBeDefined();
  // Uses up the deposit's nonce, so that the next payment is first in line.
  await world.mine();
  const card = await world.pay({ data: paymentOf(10) });
  // A login doesn't help here: this payment can't be accelerated, but its cancel below works
  // without one.
  await expect(quoteEvmTransactionRecovery(signedIn, card, 'accelerate')).rejects.toThrow(
    'RECOVERY_PAYMENT_UNSUPPORTED',
  );
  expect(await quoteEvmTransactionRecovery(scope, card, 'cancel')).toBeDefined();
});

test('networks whose transfers cost more gas are refused', async () => {
  // The text "0x" is no transaction hash, so the expected error also shows that the network is
  // checked first.
  const scope = { ...world.scope, network: Network.ARBITRUM };
  await expect(quoteEvmTransactionRecovery(scope, '0x', 'cancel')).rejects.toThrow(
    'RECOVERY_CHAIN_UNSUPPORTED',
  );
});

test('terms beat every earlier replacement of either type, and then stay', () => {
  const legacy: RecoveryFeeTerms = { type: 'legacy', gasPrice: 11n };
  const dynamic: RecoveryFeeTerms = {
    type: 'eip1559',
    maxFeePerGas: 100n,
    maxPriorityFeePerGas: 1n,
  };
  expect(applyRecoveryFeeBaselines(legacy, [])).toEqual(legacy);
  // The other type's maxFeePerGas counts as a price: 100 plus 15% is 115, well above the 11
  // offered.
  expect(applyRecoveryFeeBaselines(legacy, [dynamic])).toEqual({ type: 'legacy', gasPrice: 115n });
  const raised = applyRecoveryFeeBaselines(dynamic, [legacy, dynamic]);
  // The fee limit follows the larger baseline, 100 to 115. The legacy price also sets a floor for
  // the priority fee: 11 plus 15% is 12.65, rounded up to 13.
  expect(raised).toEqual({ type: 'eip1559', maxFeePerGas: 115n, maxPriorityFeePerGas: 13n });
  // 115 and 13 already meet the baselines, so applying them again must not raise the price
  // further.
  expect(applyRecoveryFeeBaselines(raised, [legacy, dynamic])).toEqual(raised);
});
