/*
 * Covers the way of a signed transaction: the lock that gives one sender at a time a turn, the
 * choice of a nonce, the broadcast with its doubtful answers, and the signer that the vault
 * unlocks. Each test begins with empty memory and a chain of its own, which mines at once unless a
 * test turns that off. Some tests put a handler between client and chain that changes a request or
 * an answer, to imitate nodes that count differently or connections that break. The signer's tests
 * also create a real wallet in the database.
 */
import { eq } from 'drizzle-orm';
import { type Hex, keccak256 } from 'viem';
import { Network, WalletType } from '@/config/network';
import { advanceClock } from '@/platform/clock/clock.node';
import { resetHttp, setHttpHandler } from '@/platform/http/http.node';
import { keyValue } from '@/platform/key-value/keyValue';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { db } from '@/wallet/db/database';
import { walletAccounts } from '@/wallet/db/schema';
import { resetDatabase } from '@/wallet/db/testing/resetDatabase';
import { createWalletV2 } from '@/wallet/vault/createWalletV2';
import { createEvmClient, type EvmClient } from './client';
import { parseEvmPrivateKey } from './keys';
import { readEvmNonces } from './readEvmNonces';
import { requireEvmNonceClear } from './requireEvmNonceClear';
import { sendSignedTransaction } from './sendSignedTransaction';
import { noteSentTransaction } from './sentTransactions';
import { signEvmTransaction } from './signTransaction';
import { RECIPIENT, SENDER, startTestChain, type TestChain } from './testing/testChain';
import { unlockEvmSigner } from './unlockEvmSigner';
import { type EvmSendTurn, withEvmSendLock } from './withEvmSendLock';

const GWEI = 10n ** 9n;
const network = Network.BSC;

let chain: TestChain;
let client: EvmClient;

beforeEach(async () => {
  resetHttp();
  resetKeyValue();
  chain = await startTestChain(network);
  setHttpHandler((_url, init) => chain.handle(String(init.body)));
  client = await createEvmClient(network);
});

/**
 * Fixed values keep the node out of it: nonce, gas and price are given, and a test changes just
 * what it is about.
 */
const payment = (change: { nonce?: number; value?: bigint } = {}) => ({
  type: 'legacy' as const,
  chainId: client.chain.id,
  nonce: 0,
  gas: 21_000n,
  gasPrice: 3n * GWEI,
  to: RECIPIENT as Hex,
  value: 1n,
  ...change,
});

function sign(change?: { nonce?: number; value?: bigint }): Hex {
  const key = parseEvmPrivateKey(SENDER.privateKey);
  if (!key) throw new Error('NO_KEY');
  return signEvmTransaction(key, payment(change));
}

/**
 * Takes a turn of its own for each broadcast, so a test can send the same signed text twice.
 */
const send = (signed: Hex) =>
  withEvmSendLock({ address: SENDER.address, network }, (turn) =>
    sendSignedTransaction(client, signed, turn),
  );

const isMined = async (signed: Hex) =>
  (await chain.request('eth_getTransactionReceipt', keccak256(signed))) !== null;

describe('the send lock', () => {
  const scope = { address: SENDER.address, network };
  // Where the lock refuses, this must not run. Where it does run, its failure shows that the lock
  // is let go.
  const never = () => Promise.reject(new Error('NOT_TO_BE_RUN'));

  test('refuses a second sender of one address and chain, and no other', async () => {
    let finish = (_result: string) => {};
    // Holds the lock until finish is called, which keeps the first sender at work while the others
    // try.
    const first = withEvmSendLock(scope, () => new Promise<string>((done) => (finish = done)));
    // The same address in other letters must meet the same lock.
    const again = { address: SENDER.address.toLowerCase(), network };
    await expect(withEvmSendLock(again, never)).rejects.toThrow('RECOVERY_SEND_BUSY');
    const sibling = { ...scope, address: RECIPIENT };
    expect(await withEvmSendLock(sibling, async () => 'sibling')).toBe('sibling');
    const elsewhere = { ...scope, network: Network.ETHEREUM };
    expect(await withEvmSendLock(elsewhere, async () => 'elsewhere')).toBe('elsewhere');
    finish('first');
    expect(await first).toBe('first');
    expect(await withEvmSendLock(scope, async () => 'second')).toBe('second');
  });

  test('is free again after a failure', async () => {
    await expect(withEvmSendLock(scope, never)).rejects.toThrow('NOT_TO_BE_RUN');
    // Throws before there is a promise, unlike the rejection above; the lock has to be freed in
    // both cases.
    const throws = () => {
      throw new Error('AT_ONCE');
    };
    await expect(withEvmSendLock(scope, throws)).rejects.toThrow('AT_ONCE');
    expect(await withEvmSendLock(scope, async () => 'free')).toBe('free');
  });
});

test('a nonce is clear only when nothing waits and nothing has taken it', async () => {
  expect(await requireEvmNonceClear(client, SENDER.address.toLowerCase(), 0)).toBe(0);
  await chain.request('evm_setAutomine', false);
  // The payment stays in the pool, so next is 1 while mined is 0, and that difference is what
  // blocks.
  await send(sign());
  await expect(requireEvmNonceClear(client, SENDER.address)).rejects.toThrow(
    'RECOVERY_NONCE_BLOCKED',
  );
  await chain.request('evm_mine');
  expect(await requireEvmNonceClear(client, SENDER.address)).toBe(1);
  // Nothing waits any more, but the caller still expects nonce 0, which the mined payment has
  // used.
  await expect(requireEvmNonceClear(client, SENDER.address, 0)).rejects.toThrow(
    'RECOVERY_NONCE_CHANGED',
  );
});

describe('on a node that doesn’t count its pool', () => {
  // The chain id must be that of the network above, since notes are kept by chain id and address.
  const owner = { chainId: 56, address: SENDER.address };
  const readNonces = () => readEvmNonces(client, SENDER.address);

  beforeEach(async () => {
    // Asked for the pending count, the node now gives the mined one, as if its pool were empty.
    setHttpHandler((_url, init) =>
      chain.handle(String(init.body).replace('"pending"', '"latest"')),
    );
    await chain.request('evm_setAutomine', false);
  });

  test('what was sent from here keeps its place until it is mined', async () => {
    await send(sign());
    // Both counts say 0. The note of nonce 0, whose hash the node still finds, moves next to 1.
    expect(await readNonces()).toEqual({ mined: 0, next: 1 });
    await expect(requireEvmNonceClear(client, SENDER.address)).rejects.toThrow(
      'RECOVERY_NONCE_BLOCKED',
    );
    await chain.request('evm_mine');
    expect(await requireEvmNonceClear(client, SENDER.address)).toBe(1);
    // Until now the mined note was kept because another node might lag behind the block. After two
    // minutes the next read drops it.
    advanceClock(2 * 60_000);
    expect(await requireEvmNonceClear(client, SENDER.address)).toBe(1);
    // Removing the last note removes the whole entry, so no empty list stays behind.
    expect(keyValue.keys()).toEqual([]);
  });

  test('a payment in a block doesn’t wait, though the count lags', async () => {
    await send(sign());
    await chain.request('evm_mine');
    // Every count is 0, while a lookup by hash still shows the payment with its block.
    setHttpHandler(async (_url, init) => {
      const { id, method } = JSON.parse(String(init.body));
      return method === 'eth_getTransactionCount'
        ? Response.json({ jsonrpc: '2.0', id, result: '0x0' })
        : chain.handle(String(init.body));
    });
    // The block number in the record lifts mined from 0 to 1 and next along with it, so nothing
    // seems to wait.
    expect(await requireEvmNonceClear(client, SENDER.address, 1)).toBe(1);
  });

  test('what the node refused or never got holds nobody up', async () => {
    // 10^30 wei is more than the sender has. The node refuses, and the note made before the
    // broadcast is taken back.
    await expect(send(sign({ value: 10n ** 30n }))).rejects.toThrow();
    expect(keyValue.keys()).toEqual([]);
    // A note without a time of taking and with a hash the node doesn't know: nonce 0 stays free.
    noteSentTransaction(owner, { hash: `0x${'ab'.repeat(32)}`, nonce: 0 });
    expect(await readNonces()).toEqual({ mined: 0, next: 0 });
  });

  test('a memory that fails stops no payment', async () => {
    // Both directions fail: the saved text is no JSON and reads as no notes, and writing throws.
    // The key has to match the one used by the notes, with the address in small letters.
    keyValue.set(`zant.evm.sent.v1:56:${SENDER.address.toLowerCase()}`, '{broken');
    jest.spyOn(keyValue, 'set').mockImplementation(() => {
      throw new Error('FULL');
    });
    expect(await send(sign())).toBe('sent');
    jest.restoreAllMocks();
  });
});

describe('a signed transaction', () => {
  /** Lets the node take a broadcast, and puts another answer in the place of its own. */
  const answerBroadcastWith = (answer: () => Response) =>
    setHttpHandler(async (_url, init) => {
      const body = String(init.body);
      // The chain handles the broadcast first, so the transaction is really mined, whatever the
      // client is told.
      const response = await chain.handle(body);
      return JSON.parse(body).method === 'eth_sendRawTransaction' ? answer() : response;
    });

  test('is sent once the node confirms it, and again when it already has it', async () => {
    const signed = sign();
    expect(await send(signed)).toBe('sent');
    expect(await isMined(signed)).toBe(true);
    // The node now refuses the nonce, but knows the transaction.
    expect(await send(signed)).toBe('sent');
  });

  // The first two answers hold no refusal by the node, and the third differs from the hash worked
  // out locally. None of them proves a failure, so each must end as "unknown".
  test.each<[string, () => Response]>([
    [
      'loses the answer',
      () => {
        throw new TypeError('Network request failed');
      },
    ],
    ['stands behind a broken gateway', () => new Response('Bad gateway', { status: 502 })],
    [
      'names another hash',
      () => Response.json({ jsonrpc: '2.0', id: 1, result: `0x${'11'.repeat(32)}` }),
    ],
  ])('may be on its way when the node %s', async (_name, answer) => {
    const signed = sign();
    answerBroadcastWith(answer);
    expect(await send(signed)).toBe('unknown');
    expect(await isMined(signed)).toBe(true);
  });

  test('may be mined when its second copy is refused and nobody tells of the first', async () => {
    const signed = sign();
    // The first copy is mined, so the second is refused for its nonce. The lookup that could
    // settle it fails as well, which leaves a refusal about a nonce and nobody to ask: "unknown".
    setHttpHandler(async (_url, init) => {
      const body = String(init.body);
      // Phones send a request again, unasked, when its connection breaks.
      if (JSON.parse(body).method === 'eth_sendRawTransaction') await chain.handle(body);
      else throw new TypeError('Network request failed');
      return chain.handle(body);
    });
    expect(await send(signed)).toBe('unknown');
    expect(await isMined(signed)).toBe(true);
  });

  // The change is laid over nonce 1. The first row keeps that nonce and asks for too much; the
  // second goes back to nonce 0, which the first payment has used, and its value of 2 makes it a
  // different transaction from the one already mined.
  test.each([
    ['more than there is', { value: 10n ** 30n }],
    ['with a used nonce', { nonce: 0, value: 2n }],
  ])('that pays %s is refused', async (_name, change) => {
    await send(sign());
    await expect(send(sign({ nonce: 1, ...change }))).rejects.toThrow();
  });
});

describe('the signer of an account', () => {
  // Creates a wallet from the sender's key and gives a request that unlocks it. Tests spread it
  // and alter one part, so that a refusal has one cause.
  async function createRequest(privateKeyNetwork: Network = network) {
    await resetDatabase();
    const { id: walletId } = await createWalletV2({
      name: 'K',
      walletType: WalletType.PRIVATE_KEY,
      privateKey: SENDER.privateKey,
      privateKeyNetwork,
      security: { type: 'pin', pin: '123456' },
    });
    const [account] = await db.select().from(walletAccounts);
    return {
      accountId: account?.id ?? '',
      walletId,
      address: account?.address ?? '',
      authentication: { kind: 'pin', credential: '123456' } as const,
      // Throwing here would mean that the caller has moved on; this one never does.
      requireCurrent: () => {},
    };
  }

  test('signs what the chain accepts', async () => {
    const request = await createRequest();
    // Small letters are accepted in the request, and the signer gives back the checksummed
    // address.
    const signer = await unlockEvmSigner({ ...request, address: request.address.toLowerCase() });
    expect(signer.address).toBe(SENDER.address);
    // Signing takes one turn and sending another. The signed text outlives the turn it was made
    // in.
    const signed = await withEvmSendLock({ ...signer, network }, async (turn) =>
      signer.sign(payment(), turn),
    );
    expect(await send(signed)).toBe('sent');
    expect(await isMined(signed)).toBe(true);
  });

  test('signs and sends in its own turn only', async () => {
    const signer = await unlockEvmSigner(await createRequest());
    const own = { address: SENDER.address, network };
    // Signing and sending check the turn separately, so each is tried with it.
    const expectRefused = async (turn: EvmSendTurn) => {
      expect(() => signer.sign(payment(), turn)).toThrow('EVM_SEND_TURN_INVALID');
      const sending = sendSignedTransaction(client, sign(), turn);
      await expect(sending).rejects.toThrow('EVM_SEND_TURN_INVALID');
    };
    // Lets the turn escape from its lock, which is over once this resolves.
    const over = await withEvmSendLock(own, async (turn) => turn);
    await expectRefused(over);
    // The address and chain are locked again, but by a new turn: the old one must not count
    // because the scope matches.
    await withEvmSendLock(own, async () => expectRefused(over));
    // These two turns are live, but for another address and for another chain.
    await withEvmSendLock({ ...own, address: RECIPIENT }, expectRefused);
    await withEvmSendLock({ ...own, network: Network.ETHEREUM }, expectRefused);
    // As an untyped caller might, while nobody is at work.
    await expectRefused(undefined as unknown as EvmSendTurn);
    expect(await isMined(sign())).toBe(false);
  });

  test('is refused for anything but a signing EVM account of that wallet and address', async () => {
    const request = await createRequest();
    const update = (change: Partial<typeof walletAccounts.$inferInsert>) =>
      db.update(walletAccounts).set(change).where(eq(walletAccounts.id, request.accountId));
    // The account exists throughout; each change makes one part of the request miss it.
    for (const change of [{ accountId: 'x' }, { walletId: 'x' }, { address: RECIPIENT }]) {
      await expect(unlockEvmSigner({ ...request, ...change })).rejects.toThrow(
        'EVM_SIGNER_UNAVAILABLE',
      );
    }
    // Now request and database agree on an address that the stored key doesn't give. Only
    // comparing with the key itself can notice that.
    await update({ address: RECIPIENT });
    await expect(unlockEvmSigner({ ...request, address: RECIPIENT })).rejects.toThrow(
      'EVM_SIGNER_MISMATCH',
    );
    // The right address is put back first, so that the watch type alone causes the refusal.
    await update({ address: request.address, wallet_type: WalletType.WATCH });
    await expect(unlockEvmSigner(request)).rejects.toThrow('EVM_SIGNER_UNAVAILABLE');
    // The same private key, but imported for a network that is not EVM.
    await expect(unlockEvmSigner(await createRequest(Network.TRON))).rejects.toThrow(
      'EVM_SIGNER_UNAVAILABLE',
    );
  });

  test("passes the vault's own refusal on, and stops once the caller has moved on", async () => {
    const request = await createRequest();
    const authentication = { kind: 'pin', credential: '1' } as const;
    // The vault's error arrives under its own name, not as one of the signer's.
    await expect(unlockEvmSigner({ ...request, authentication })).rejects.toThrow('WRONG_PIN');
    let checks = 0;
    const requireCurrent = () => {
      checks += 1;
      // The first two checks pass and the third fails. Unlocking therefore has to ask at least
      // three times, or it would hand out a signer and the test would fail.
      if (checks === 3) throw new Error('MOVED_ON');
    };
    await expect(unlockEvmSigner({ ...request, requireCurrent })).rejects.toThrow('MOVED_ON');
  });
});
