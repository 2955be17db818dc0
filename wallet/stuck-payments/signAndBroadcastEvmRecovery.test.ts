/*
 * Runs the whole path of a replacement, from quote through signing, journal and sending to the
 * mined outcome, against a simulated chain whose HTTP answers and secure store can be made to
 * fail. The first group breaks that path off at one point after another, tries again as a person
 * would, then mines and counts the payments that arrived. The later groups check what a signed
 * replacement and its quote allow, and which journal contents are refused. World and scope are
 * built anew before each test, but rounds inside one test share them, so payments and journal
 * records add up there.
 */
import type { Hex, TransactionSerializable } from 'viem';
import { Network, WalletType } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetDeviceOwner, setDeviceOwner } from '@/platform/device-owner/deviceOwner.node';
import { setHttpHandler } from '@/platform/http/http.node';
import { secureStore } from '@/platform/secure-store/secureStore';
import { failSecureStore, secureItems } from '@/platform/secure-store/secureStore.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { createEvmClient } from '@/wallet/evm/client';
import { requireEvmNonceClear } from '@/wallet/evm/requireEvmNonceClear';
import { RECIPIENT } from '@/wallet/evm/testing/testChain';
import { writeBiometricKey } from '@/wallet/vault/storage/secureItems';
import { discoverPendingEvmTransactions } from './discoverPendingEvmTransactions';
import { listRecoveryAttempts, listRecoveryHashes } from './listRecoveryAttempts';
import { omitUnsentAttempts } from './omitUnsentAttempts';
import { quoteEvmRecovery } from './quoteEvmRecovery';
import { readRecoveryOutcome } from './readRecoveryOutcome';
import type { EvmRecoveryScope } from './recoveryScope';
import type { RecoveryAction } from './recoveryTransaction';
import {
  FUNDING,
  GWEI,
  PIN,
  paymentOf,
  replaceAlone,
  type StuckPayments,
  startStuckPayments,
} from './testing/stuckPayments';

const ACCESS_LIST = [{ address: RECIPIENT as Hex, storageKeys: [`0x${'0'.repeat(64)}` as Hex] }];

/**
 * A tip of zero stays zero when raised by 15 %, while the fee cap of 9 gwei must become at least
 * 10.35 gwei. The access list is here because an accelerate has to carry it over, whereas a cancel
 * leaves it out.
 */
const CONTRACT_CALL: Partial<TransactionSerializable> = {
  type: 'eip1559',
  gasPrice: undefined,
  maxFeePerGas: 9n * GWEI,
  maxPriorityFeePerGas: 0n,
  data: '0xABCD',
  value: 3n,
  accessList: ACCESS_LIST,
};

let world: StuckPayments;
let scope: EvmRecoveryScope;

beforeEach(async () => {
  world = await startStuckPayments();
  // Paying a deposit anew needs a signed-in funds session, so the scope carries one from the
  // start.
  scope = { ...world.scope, funding: FUNDING };
});

afterEach(() => {
  jest.restoreAllMocks();
  resetDeviceOwner();
});

/**
 * Quotes and uses the quote at once. Tests that need something to happen between the two steps
 * call them separately.
 */
async function replace(txHash: string, action: RecoveryAction) {
  const quote = await quoteEvmRecovery(scope, txHash, action);
  return replaceAlone({ scope, quote, authentication: PIN });
}

/** What a person does after a failure: looks at what waits now, and replaces that. */
async function tryAgain(payment: Hex, action: RecoveryAction): Promise<void> {
  const journalled = await listRecoveryAttempts(scope);
  const open = journalled.filter(({ originalTxHash }) => originalTxHash === payment);
  // The node may hold the payment or a replacement of it, depending on where the failure struck,
  // so it is asked about all of these hashes.
  const knownHashes = [payment, ...open.map(({ txHash }) => txHash)];
  const found = await discoverPendingEvmTransactions({ ...scope, knownHashes });
  const { items, notFoundHashes, attempts } = omitUnsentAttempts({ ...found, attempts: open });
  expect(items).toHaveLength(1);
  const waiting = items[0]?.hash ?? '';
  // Only a replacement that the node holds may keep the next send waiting.
  expect(attempts.map(({ txHash }) => txHash)).toEqual(waiting === payment ? [] : [waiting]);
  // Once a replacement waits, the node has dropped the payment. If the payment itself still waits,
  // the unsent replacement must not be reported as missing either.
  expect(notFoundHashes).toEqual(waiting === payment ? [] : [payment]);
  await replace(waiting, action);
}

const OUTCOMES = { cancel: 'cancelled', accelerate: 'accelerated' };

/** The payment arrived once or not at all, and the next send finds its way free. */
async function expectSettled(action: RecoveryAction, paidBefore: bigint): Promise<void> {
  // Without a new block the nonce would stay pending, and neither the payment count nor the
  // outcome would be final.
  await world.mine();
  const expected = action === 'accelerate' ? 1n : 0n;
  // Counted as a difference, since earlier rounds on the same chain have already paid.
  expect((await world.countPayments()) - paidBefore).toBe(expected);
  const client = await createEvmClient(scope.network);
  const nonce = await requireEvmNonceClear(client, scope.address);
  const last = (await listRecoveryAttempts(scope)).at(-1);
  // The nonce that is free now follows the one just mined, so the newest record must hold the
  // number before it.
  expect(last).toMatchObject({ nonce: nonce - 1, stage: 'submitted' });
  if (last) expect(await readRecoveryOutcome(scope, last)).toBe(OUTCOMES[action]);
}

describe.each<RecoveryAction>(['cancel', 'accelerate'])('to %s a deposit', (action) => {
  test('pays once at most, whichever write the app ends after', async () => {
    // Taken before the spy is in place: calling `secureStore.set` from inside the mock would call
    // the mock again.
    const write = secureStore.set;
    for (let writes = 1; writes <= 4; writes += 1) {
      const paidBefore = await world.countPayments();
      const payment = await world.pay({ data: paymentOf(9) });
      // With `writes` at 3, the first two writes pass as usual, and the third is the last thing
      // that the app gets done.
      let remaining = writes;
      jest.spyOn(secureStore, 'set').mockImplementation(async (...item) => {
        // The write itself succeeds, so the record is on the device when everything after it
        // fails.
        await write(...item);
        remaining -= 1;
        if (remaining > 0) return;
        // The code under test keeps running, unlike in an app that has ended. Failing store and
        // network together keep it from having any further effect.
        failSecureStore(new Error('ENDED'));
        setHttpHandler(() => Promise.reject(new Error('ENDED')));
      });
      await expect(replace(payment, action)).rejects.toThrow('RECOVERY_OPERATION_FAILED');

      // Has to come before the next try: `remaining` is used up, so the mock would break the store
      // again at the first write.
      jest.restoreAllMocks();
      failSecureStore(null);
      setHttpHandler(world.handle);
      await tryAgain(payment, action);
      await expectSettled(action, paidBefore);
    }
  });

  test('pays once at most, whichever answer is lost', async () => {
    let isLost = true;
    // The number of requests isn't fixed here. If a replacement makes 12, rounds 1 to 12 lose one
    // answer each, and round 13 loses none and ends the loop.
    for (let lost = 1; isLost; lost += 1) {
      const paidBefore = await world.countPayments();
      const payment = await world.pay({ data: paymentOf(9) });
      // Quoted before the handler is swapped, so that only the requests of the replacement itself
      // are counted.
      const quote = await quoteEvmRecovery(scope, payment, action);
      let remaining = lost;
      setHttpHandler(async (url, init) => {
        // The request takes effect before its answer is thrown away. This is the hard case: a
        // transaction may have been sent although the caller sees an error.
        const response = await world.handle(url, init);
        remaining -= 1;
        if (remaining === 0) throw new TypeError('Network request failed');
        return response;
      });
      const attempt = replaceAlone({ scope, quote, authentication: PIN });
      const failure = await attempt.then(
        () => null,
        (error: Error) => error,
      );
      // In the round that loses nothing, `remaining` is still above zero.
      isLost = remaining <= 0;
      // A lost answer has to surface as a failure each time, never as a quiet success.
      expect(failure === null).toBe(!isLost);
      setHttpHandler(world.handle);
      if (failure) await tryAgain(payment, action);
      await expectSettled(action, paidBefore);
    }
  });
});

describe('a signed replacement', () => {
  const WRONG_PIN = { kind: 'pin', credential: '000000' } as const;

  test('is sent again for the same quote, without the key', async () => {
    const quote = await quoteEvmRecovery(scope, await world.pay(), 'cancel');
    setHttpHandler((url, init) => {
      // Only sending fails. Reads still work, so the replacement gets as far as being signed and
      // stored.
      const isSending = String(init.body).includes('eth_sendRawTransaction');
      return isSending ? Promise.reject(new TypeError('gone')) : world.handle(url, init);
    });
    const request = { scope, quote, authentication: PIN };
    await expect(replaceAlone(request)).rejects.toThrow('RECOVERY_BROADCAST_UNKNOWN');
    const [unsent] = await listRecoveryAttempts(scope);
    expect(unsent).toMatchObject({ stage: 'unknown' });

    setHttpHandler(world.handle);
    // A wrong PIN does no harm here, which shows that the stored transaction is sent again instead
    // of a new one being signed.
    const sent = await replaceAlone({ ...request, authentication: WRONG_PIN });
    expect(sent).toEqual({ ...unsent, stage: 'submitted' });
    // Still one record: the second try moved its stage on and added none.
    expect(await listRecoveryAttempts(scope)).toEqual([sent]);
  });

  test('ends older quotes of its nonce, and makes new ones dearer', async () => {
    const payment = await world.pay();
    const older = await quoteEvmRecovery(scope, payment, 'accelerate');
    const first = await replace(payment, 'cancel');
    const request = { scope, quote: older, authentication: PIN };
    // The node has dropped the payment for its replacement.
    await expect(replaceAlone(request)).rejects.toThrow('RECOVERY_TRANSACTION_NOT_FOUND');
    // The first replacement is now the stuck transaction, so the new quote is asked for by its
    // hash.
    const next = await quoteEvmRecovery(scope, first.txHash, 'cancel');
    expect(next.nonce).toBe(older.nonce);
    const price = ({ terms }: typeof next) => (terms.type === 'legacy' ? terms.gasPrice : 0n);
    // Multiplied out because bigint division would drop the remainder: an older price of 100 calls
    // for at least 115.
    expect(price(next) * 100n).toBeGreaterThanOrEqual(price(older) * 115n);
    const second = await replaceAlone({ ...request, quote: next });
    expect(await listRecoveryHashes(scope)).toEqual([first.txHash, payment, second.txHash]);
    // A later replacement keeps the hashes of everything it competes with, as any of them might be
    // the one that is mined.
    expect(second.candidateHashes).toEqual([first.txHash, payment]);
  });

  // Here the node still holds the payment unchanged, so it has no reason to object. Only the
  // journal knows that the nonce has been signed for again since the quote.
  test('that was never sent still makes an older quote stale', async () => {
    const payment = await world.pay();
    const older = await quoteEvmRecovery(scope, payment, 'accelerate');
    setHttpHandler((url, init) => {
      const isSending = String(init.body).includes('eth_sendRawTransaction');
      return isSending ? Promise.reject(new TypeError('gone')) : world.handle(url, init);
    });
    await expect(replace(payment, 'cancel')).rejects.toThrow('RECOVERY_BROADCAST_UNKNOWN');
    const request = { scope, quote: older, authentication: PIN };
    await expect(replaceAlone(request)).rejects.toThrow('RECOVERY_QUOTE_STALE');
  });

  test('needs the right credential and an account that can sign', async () => {
    const quote = await quoteEvmRecovery(scope, await world.pay(), 'cancel');
    await expect(replaceAlone({ scope, quote, authentication: WRONG_PIN })).rejects.toMatchObject({
      name: 'EvmRecoveryError',
      code: 'RECOVERY_OPERATION_FAILED',
      cause: { message: 'WRONG_PIN' },
    });
    await db.update(walletAccounts).set({ wallet_type: WalletType.WATCH });
    // The PIN is as wrong as before, yet the error differs: whether the account can sign is
    // checked before the credential.
    await expect(replaceAlone({ scope, quote, authentication: WRONG_PIN })).rejects.toThrow(
      'RECOVERY_WALLET_CANNOT_SIGN',
    );
    // Neither refusal may leave a record behind.
    expect(await listRecoveryAttempts(scope)).toEqual([]);
  });

  test('is not made when the fingerprint prompt is dismissed', async () => {
    const quote = await quoteEvmRecovery(scope, await world.pay(), 'cancel');
    await writeBiometricKey(scope.walletId, 'key');
    setDeviceOwner({ answer: 'cancelled' });
    await expect(
      replaceAlone({ scope, quote, authentication: { kind: 'biometrics' } }),
    ).rejects.toThrow('RECOVERY_AUTH_CANCELLED');
  });

  test.each<[string, Partial<TransactionSerializable>]>([
    ['a contract call', CONTRACT_CALL],
    ['a new contract', { to: null, data: '0x00', value: 0n, gas: 90_000n }],
  ])('sends %s as it was, only dearer', async (_name, change) => {
    const payment = await world.pay(change);
    const read = async (hash: Hex) => {
      const sent = (await world.chain.request('eth_getTransactionByHash', hash)) as object;
      // Hash, signature and fees are bound to differ in a replacement. Whatever else the node
      // reports, such as nonce, gas, recipient and data, has to be equal.
      const ownFields = [
        'hash',
        'r',
        's',
        'v',
        'yParity',
        'gasPrice',
        'maxFeePerGas',
        'maxPriorityFeePerGas',
      ];
      return Object.fromEntries(Object.entries(sent).filter(([name]) => !ownFields.includes(name)));
    };
    // Read before replacing, because the node drops the payment once it takes the replacement.
    const original = await read(payment);
    const { txHash } = await replace(payment, 'accelerate');
    expect(await read(txHash)).toEqual(original);
    await world.mine();
    const [attempt] = await listRecoveryAttempts(scope);
    expect(attempt && (await readRecoveryOutcome(scope, attempt))).toBe('accelerated');
  });

  test('is what its own quote says: no copy, no other session, no old one', async () => {
    const quote = await quoteEvmRecovery(scope, await world.pay(), 'cancel');
    const expectRefused = (change: object) =>
      expect(replaceAlone({ scope, quote, authentication: PIN, ...change })).rejects.toThrow(
        'RECOVERY_QUOTE_EXPIRED',
      );
    // Equal in every field, but quotes are looked up by object identity, so the copy has no owner.
    await expectRefused({ quote: { ...quote } });
    // The access token is part of the owner's description, so a new session for the same user
    // doesn't match.
    await expectRefused({ scope: { ...scope, funding: { ...FUNDING, accessToken: 'other' } } });
    // Freezing reaches the nested original too, and `Object.assign` throws on a frozen target.
    expect(() => Object.assign(quote.original, { value: 5n })).toThrow();
    // Exactly the lifetime of a quote: one that has reached its expiry time already counts as
    // expired.
    advanceClock(90_000);
    await expectRefused({});
  });
});

describe('the journal', () => {
  const findItem = () => {
    // The part after the prefix is 64 hex digits, so the item is found by its pattern and not by a
    // known key.
    const [item] = [...secureItems].filter(([key]) => /^evm_recovery_v1_[\da-f]{64}$/.test(key));
    if (!item) throw new Error('NO_JOURNAL');
    return { key: item[0], text: item[1].value };
  };
  const store = (text: string) => secureStore.set(findItem().key, text);

  test('is shared by the accounts of one wallet and address, and by no other chain', async () => {
    const attempt = await replace(await world.pay(), 'cancel');
    const { text } = findItem();
    // Another text, so that everything in it is checked anew.
    await store(` ${text}`);
    expect(await listRecoveryAttempts({ ...scope, accountId: 'other' })).toEqual([attempt]);
    expect(await listRecoveryAttempts({ ...scope, network: Network.ETHEREUM })).toEqual([]);
    await expect(listRecoveryAttempts({ ...scope, network: Network.TRON })).rejects.toThrow(
      'RECOVERY_SCOPE_INVALID',
    );
  });

  // Each change breaks another rule: the signed value no longer fits the original, the hash isn't
  // that of the signed bytes, fields are absent, or there is one record more than the journal may
  // hold.
  test.each<[string, (text: string) => string]>([
    [
      'another payment',
      (text) => text.replace(/"value":\{"recoveryBigInt":"1"/, '"value":{"recoveryBigInt":"2"'),
    ],
    ['another hash', (text) => text.replace(/"txHash":"0x\w/, '"txHash":"0xg')],
    ['a part missing', () => '[{"version":1}]'],
    ['101 records', (text) => `[${Array(101).fill(text.slice(1, -1)).join()}]`],
  ])('with %s is refused whole', async (_name, change) => {
    // It has to be an accelerate. A cancel is rebuilt with a value of zero whatever the original
    // paid, so a changed payment value wouldn't show in the comparison.
    await replace(await world.pay(), 'accelerate');
    const changed = change(findItem().text);
    // Makes sure that the pattern matched: a replacement that finds nothing returns the text as it
    // was.
    expect(changed).not.toBe(findItem().text);
    await store(changed);
    await expect(listRecoveryAttempts(scope)).rejects.toThrow('RECOVERY_STORAGE_INVALID');
  });

  test('takes no 101st replacement, and says so before the key is opened', async () => {
    await replace(await world.pay(), 'cancel');
    // Spends the first nonce, so that the next payment is a fresh one and not a rival of the
    // stored replacement.
    await world.mine();
    // Cutting off the outer brackets leaves the bare record, which is repeated to fill the journal
    // to exactly 100. That many can still be read, as the quote after it shows.
    await store(`[${Array(100).fill(findItem().text.slice(1, -1)).join()}]`);
    const quote = await quoteEvmRecovery(scope, await world.pay(), 'cancel');
    await expect(
      replaceAlone({
        scope,
        quote,
        authentication: { kind: 'pin', credential: '' },
      }),
    ).rejects.toThrow('RECOVERY_STORAGE_FULL');
  });
});
