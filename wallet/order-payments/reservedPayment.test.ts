/*
 * Runs reserved payments from quote to chain against a wallet and node that start anew for each
 * test. The usual path is quote, sign and store, let the order's service bind the hash, then
 * broadcast the stored bytes; `pay` walks it and can be called again after any stop. The tests
 * then break single steps: stale quotes, failed authentication, altered records, unbound hashes,
 * and nodes that lose or refuse a transaction. The helpers read the shared `scope` when they are
 * called, so a test that replaces it must do so before it signs.
 */
import { type Address, getAddress, type Hex, keccak256, stringToBytes } from 'viem';
import { Network } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { httpRequests, setHttpHandler } from '@/platform/http/http.node';
import { secureItems } from '@/platform/secure-store/secureStore.node';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { type EvmSendTurn, withEvmSendLock } from '@/wallet/evm/withEvmSendLock';
import { buildPaymentData, PaymentKind } from './paymentData';
import {
  checkReservedPaymentQuote,
  quoteReservedPayment,
  requireReservedPaymentQuote,
} from './quoteReservedPayment';
import type {
  ReservedPaymentIntent,
  ReservedPaymentOrder,
  ReservedPaymentScope,
} from './reservedPayment';
import {
  broadcastSignedReservedPayment,
  hasReservedPaymentSignature,
  readSignedReservedPayment,
  signReservedPayment,
} from './signedReservedPayments';
import {
  BSC_ID,
  type Interruption,
  type PayingWallet,
  PIN,
  startPayingWallet,
  USDT,
} from './testing/payingWallet';

const SHOP: Address = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8';
/**
 * One whole token at 18 decimals. It must agree with the amount "1.0" in `newOrder`, because the
 * transfer data is built from this number and the quote is given the text.
 */
const PRICE = 10n ** 18n;

let world: PayingWallet;
let scope: ReservedPaymentScope;
/**
 * Not reset between tests, so request ids, references and fingerprints don't repeat within a run.
 */
let orders = 0;

beforeEach(async () => {
  world = await startPayingWallet();
  scope = world.scope;
});

afterEach(() => {
  jest.restoreAllMocks();
  resetDeviceOwner();
});

/**
 * The reference goes into both the transfer data and the fingerprint, so two orders differ in
 * those as well as in the request id. The first one gets "request-1" and "order-1".
 */
function newOrder(): ReservedPaymentOrder {
  orders += 1;
  const reference = `order-${orders}`;
  const data = buildPaymentData({
    kind: PaymentKind.Box,
    receiver: SHOP,
    amount: PRICE,
    reference,
  });
  return {
    amount: '1.0',
    decimals: 18,
    intent: {
      requestId: `request-${orders}`,
      chainId: BSC_ID,
      from: getAddress(SENDER.address),
      to: USDT,
      data,
      value: 0n,
      fingerprint: keccak256(stringToBytes(reference)),
    },
  };
}

/**
 * Signing and sending both need the turn that this lock hands out, so neither helper can do its
 * work outside it.
 */
const inPayersTurn = <Result>(task: (turn: EvmSendTurn) => Promise<Result>) =>
  withEvmSendLock({ address: scope.address, network: Network.BSC }, task);

const broadcast = (intent: ReservedPaymentIntent, namespace: string, boundHash: string) =>
  inPayersTurn((turn) =>
    broadcastSignedReservedPayment(scope, intent, namespace, boundHash, turn, async () => {}),
  );

/**
 * Quotes before it takes the payer's turn, even when a signature is stored already. `change` is
 * spread last and can replace any field of the request, including the checks below.
 */
async function sign(order: ReservedPaymentOrder, change = {}): Promise<Hex> {
  const quote = await quoteReservedPayment(scope, order);
  const { txHash } = await inPayersTurn((turn) =>
    signReservedPayment({
      scope,
      turn,
      intent: order.intent,
      namespace: 'box',
      payable: true,
      terms: quote.terms,
      authentication: PIN,
      requireReady: () => requireReservedPaymentQuote(order, scope.address, quote),
      // Runs with the key open and before the signature. A failure here reaches the caller as
      // BOX_PAYMENT_SIGNING_FAILED, not under its own code.
      checkBeforeSign: async () => {
        await checkReservedPaymentQuote(scope, order, quote);
        await world.outside('reserve', async () => {});
      },
      ...change,
    }),
  );
  return txHash;
}

/** What a person sets off by "pay", at first and after every interruption. */
async function pay(order: ReservedPaymentOrder, bind: (txHash: Hex) => Promise<Hex>) {
  // A stored payment skips quote and signature, so a repeated call carries the same hash to the
  // service instead of making a second payment.
  const earlier = await readSignedReservedPayment(scope, order.intent, 'box');
  const bound = await bind(earlier?.txHash ?? (await sign(order)));
  // The wait for the service may have outlasted the scope, so it is checked again before anything
  // is sent.
  scope.requireCurrent();
  return broadcast(order.intent, 'box', bound);
}

/** The order's service: it knows one payment for each order, for good. */
function startService() {
  let bound: Hex | null = null;
  return (txHash: Hex) =>
    world.outside('bind', async () => {
      // The same hash may be bound repeatedly, which a resumed payment needs. A second signature
      // for the order would surface here as an error.
      if (bound && bound !== txHash) throw new Error('ANOTHER_PAYMENT');
      bound = txHash;
      return txHash;
    });
}

test.each<Interruption>(['ended', 'left'])(
  'an order is paid once, whichever wait the app was %s during',
  async (kind) => {
    let wait = 0;
    let interrupted: Awaited<ReturnType<PayingWallet['interrupt']>>;
    // Each round interrupts one wait later than the round before, with a fresh order and service,
    // until `interrupt` has nothing to report.
    do {
      wait += 1;
      const order = newOrder();
      const bind = startService();
      // The rounds share one chain, so payments are measured as differences from these values.
      const before = { paid: await world.tokensOf(SHOP), sent: await world.countSent() };
      interrupted = await world.interrupt(kind, wait, () => pay(order, bind));
      // Whoever has left sees to it that nothing more happens, unless the payment was signed by then.
      const isSigned = (await readSignedReservedPayment(scope, order.intent, 'box')) !== null;
      // Once the payment is stored, `pay` may still go on to bind its hash, but the scope check
      // after that must keep it from being sent.
      const mayFollow = kind === 'left' && isSigned ? ['read', 'bind'] : [];
      // The comparison reads backwards on purpose: whatever happened afterwards must be contained
      // in `mayFollow`. Fewer steps pass as well, and so does no report.
      expect(mayFollow).toEqual(expect.arrayContaining(interrupted?.afterwards ?? []));

      // If the first run already got the payment onto the chain, its nonce is used up, and sending
      // again passes only because the node knows the hash.
      await pay(order, bind);
      expect((await world.tokensOf(SHOP)) - before.paid).toBe(PRICE);
      expect((await world.countSent()) - before.sent).toBe(1);
    } while (interrupted);
    // The last round has no interruption, so a count above 12 means at least 12 waits were
    // interrupted. It keeps the loop from passing after covering next to nothing.
    expect(wait).toBeGreaterThan(12);
  },
  60_000,
);

describe('a quote', () => {
  const setCoins = (wei: bigint) =>
    world.chain.request('hardhat_setBalance', SENDER.address, `0x${wei.toString(16)}`);

  test('asks the node four times, and names what the payer lacks', async () => {
    const before = httpRequests.length;
    const quote = await quoteReservedPayment(scope, newOrder());
    expect(httpRequests.length - before).toBe(4);
    expect(quote).toMatchObject({ nativeSymbol: 'BNB', tokenBalance: '1000' });

    // The limit is exact: coins equal to the fee suffice, and one wei less fails.
    await setCoins(quote.feeWei);
    await quoteReservedPayment(scope, newOrder());
    await setCoins(quote.feeWei - 1n);
    await expect(quoteReservedPayment(scope, newOrder())).rejects.toMatchObject({
      message: 'BOX_PAYMENT_GAS_INSUFFICIENT',
      details: { assetSymbol: 'BNB', required: quote.estimatedFee },
    });
    // Both coins and tokens are short now, and the token is the one reported. The amount exceeds
    // the balance of 1000 by a single base unit, so rounding would hide the shortage.
    await setCoins(0n);
    const dear = { ...newOrder(), amount: '1000.000000000000000001', assetSymbol: 'USDC' };
    await expect(quoteReservedPayment(scope, dear)).rejects.toMatchObject({
      message: 'BOX_PAYMENT_USDT_INSUFFICIENT',
      details: { assetSymbol: 'USDC', available: '1000', required: dear.amount },
    });
  });

  test('holds for 90 seconds, for its payment and its payer only', async () => {
    const order = newOrder();
    const quote = await quoteReservedPayment(scope, order);
    const check = (paid: ReservedPaymentOrder, address: string) => () =>
      requireReservedPaymentQuote(paid, address, quote);
    expect(check(order, scope.address)).not.toThrow();
    expect(check(newOrder(), scope.address)).toThrow('BOX_PAYMENT_QUOTE_CHANGED');
    expect(check(order, SHOP)).toThrow('BOX_PAYMENT_QUOTE_CHANGED');
    // The end is exclusive: at 90,000 milliseconds the quote no longer holds.
    advanceClock(90_000);
    expect(check(order, scope.address)).toThrow('BOX_PAYMENT_QUOTE_CHANGED');
  });

  test('ends with the next payment from the same wallet', async () => {
    const order = newOrder();
    const quote = await quoteReservedPayment(scope, order);
    await checkReservedPaymentQuote(scope, order, quote);
    // The quote passes just before this payment and fails just after it, with the clock not
    // advanced in between.
    await pay(newOrder(), startService());
    const check = checkReservedPaymentQuote(scope, order, quote);
    await expect(check).rejects.toThrow('BOX_PAYMENT_QUOTE_CHANGED');
  });
});

describe('signing', () => {
  const isSigned = ({ intent }: ReservedPaymentOrder) =>
    hasReservedPaymentSignature(scope, intent.requestId, 'box');

  test('gives the first signature again, without a credential', async () => {
    const order = newOrder();
    const txHash = await sign(order);
    // Either change would stop a first signature. The stored payment is returned before `payable`
    // is looked at or the key is unlocked, so neither matters here.
    const change = { payable: false, authentication: { kind: 'pin', credential: 'wrong' } };
    expect(await sign(order, change)).toBe(txHash);
    const other = sign(newOrder(), { payable: false });
    await expect(other).rejects.toThrow('BOX_PAYMENT_ALREADY_SUBMITTED');
  });

  test.each([
    ['a wrong PIN', { kind: 'pin', credential: '000000' }, 'WRONG_PIN'],
    ['a dismissed fingerprint prompt', { kind: 'biometrics' }, 'BOX_PAYMENT_AUTH_CANCELLED'],
  ])('ends with %s, and nothing is stored', async (_name, authentication, code) => {
    setDeviceOwner({ answer: 'cancelled' });
    const order = newOrder();
    const onUnsignedFailure = jest.fn();
    const attempt = sign(order, { authentication, onUnsignedFailure });
    await expect(attempt).rejects.toThrow(code);
    // Unlocking happens ahead of the block that calls `onUnsignedFailure`, so a failed
    // authentication keeps its own code and doesn't run the callback.
    expect(onUnsignedFailure).not.toHaveBeenCalled();
    expect(await isSigned(order)).toBe(false);
  });

  test('tells the caller when its own last check has failed', async () => {
    const order = newOrder();
    const onUnsignedFailure = jest.fn();
    const checkBeforeSign = () => Promise.reject(new Error('RESERVATION_GONE'));
    await expect(sign(order, { checkBeforeSign, onUnsignedFailure })).rejects.toMatchObject({
      message: 'BOX_PAYMENT_SIGNING_FAILED',
      cause: { message: 'RESERVATION_GONE' },
    });
    expect(onUnsignedFailure).toHaveBeenCalledTimes(1);
    expect(await isSigned(order)).toBe(false);
  });
});

describe('a stored payment', () => {
  test('belongs to one product, service, user and request', async () => {
    const { intent } = newOrder();
    scope = { ...scope, baseUrl: 'https://api.example/' };
    const isKnown = (change: Partial<ReservedPaymentScope>, namespace = 'box') =>
      hasReservedPaymentSignature({ ...scope, ...change }, intent.requestId, namespace);
    await sign({ amount: '1', decimals: 18, intent });
    expect(await isKnown({ baseUrl: 'HTTPS://api.example:443' })).toBe(true);
    expect(await isKnown({}, 'ucard')).toBe(false);
    // The user id enters the key as JSON, which keeps the number 7 and the text "7" apart.
    expect(await isKnown({ userId: '7' })).toBe(false);
    expect(await isKnown({ baseUrl: 'https://api.example/v2' })).toBe(false);
    for (const baseUrl of ['https://api.example/?a=1', 'https://a:b@api.example', 'ftp://a', '']) {
      await expect(isKnown({ baseUrl })).rejects.toThrow('BOX_PAYMENT_SCOPE_INVALID');
    }
  });

  test('is refused when it is not the payment of the order', async () => {
    const [order, other] = [newOrder(), newOrder()];
    await sign(order);
    const [[key, item] = []] = [...secureItems].filter(([name]) => name.startsWith('box_payment'));
    if (!key || !item) throw new Error('NOT_STORED');
    const saved = JSON.parse(item.value);
    // The altered version, hash and fingerprint and the plain text fail while the record is
    // parsed. The changed data, payer and chain keep the fingerprint, so they are caught only by
    // comparing the intent with the signed transaction itself. The request id stays the same
    // throughout, or the item would not be found.
    const forgeries = [
      [{ ...saved, version: 2 }, order.intent],
      [{ ...saved, txHash: saved.txHash.toUpperCase() }, order.intent],
      [saved, { ...other.intent, requestId: order.intent.requestId }],
      [saved, { ...order.intent, data: other.intent.data }],
      [saved, { ...order.intent, from: SHOP }],
      [saved, { ...order.intent, chainId: 1 }],
      ['no record', order.intent],
    ] as const;
    for (const [record, intent] of forgeries) {
      secureItems.set(key, { ...item, value: JSON.stringify(record) });
      const sending = broadcast(intent, 'box', saved.txHash);
      await expect(sending).rejects.toThrow('BOX_PAYMENT_STORAGE_INVALID');
    }
    expect(await world.tokensOf(SHOP)).toBe(0n);
  });

  test('is sent only under the hash that the service has bound, and to its own chain', async () => {
    const order = newOrder();
    const txHash = await sign(order);
    const send = (hash: string) => broadcast(order.intent, 'box', hash);
    await expect(send('')).rejects.toThrow('BOX_PAYMENT_NOT_BOUND');
    // Hashes are compared as exact text, so another letter case counts as another hash.
    await expect(send(txHash.toUpperCase())).rejects.toThrow('BOX_PAYMENT_NOT_BOUND');
    // Answers each request with chain id 1, so the mismatch must show before the payment is sent.
    setHttpHandler((_url, init) => {
      const [{ id }] = JSON.parse(String(init.body));
      return Response.json([{ jsonrpc: '2.0', id, result: '0x1' }]);
    });
    await expect(send(txHash)).rejects.toThrow('BOX_PAYMENT_CHAIN_MISMATCH');
    expect(await world.tokensOf(SHOP)).toBe(0n);
  });

  test('that the node refuses may still be on its way', async () => {
    const order = newOrder();
    const txHash = await sign(order);
    // The first order was signed but not sent, so this payment takes the same nonce. The first
    // then finds its nonce used and its hash unknown to the node, which is reported as unknown
    // rather than failed.
    await pay(newOrder(), startService());
    const sending = broadcast(order.intent, 'box', txHash);
    await expect(sending).rejects.toThrow('BOX_PAYMENT_BROADCAST_UNKNOWN');
    expect(await world.tokensOf(SHOP)).toBe(PRICE);
  });

  test('that one node took and lost is sent again at once', async () => {
    const order = newOrder();
    const txHash = await sign(order);
    // Confirms the transaction without passing it on, while other calls reach the real test chain.
    // The first broadcast therefore succeeds with nothing paid.
    setHttpHandler((_url, init) => {
      const [{ id, method }] = JSON.parse(String(init.body));
      return method === 'eth_sendRawTransaction'
        ? Response.json([{ jsonrpc: '2.0', id, result: txHash }])
        : world.chain.handle(String(init.body));
    });
    await broadcast(order.intent, 'box', txHash);
    expect(await world.tokensOf(SHOP)).toBe(0n);
    setHttpHandler((_url, init) => world.chain.handle(String(init.body)));
    await broadcast(order.intent, 'box', txHash);
    expect(await world.tokensOf(SHOP)).toBe(PRICE);
  });

  test('takes no place of a cheaper payment that waits there', async () => {
    const order = newOrder();
    const txHash = await sign(order);
    // Without automatic mining the cheap transaction stays waiting at the nonce that the signed
    // payment also uses. The base fee of 1 wei lets its gas price of 2 wei be accepted.
    await world.chain.request('evm_setAutomine', false);
    await world.chain.request('hardhat_setNextBlockBaseFeePerGas', '0x1');
    const cheap = { from: SENDER.address, to: SHOP, value: '0x1', gasPrice: '0x2' };
    const waiting = await world.chain.request('eth_sendTransaction', cheap);
    const sending = broadcast(order.intent, 'box', txHash);
    await expect(sending).rejects.toThrow('BOX_PAYMENT_BROADCAST_UNKNOWN');
    // Had the signed payment been sent, the node could have dropped this one for the higher price.
    // Still finding it shows that the refusal came first.
    expect(await world.chain.request('eth_getTransactionByHash', waiting)).not.toBeNull();
  });
});
