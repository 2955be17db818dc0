import { randomUUID } from 'node:crypto';
import type { Hex } from 'viem';
import { privateKeyToAccount } from 'viem/accounts';
import { type Standin, startStandin } from '../../startStandin';
import { signInPhone } from '../testing/signInPhone';

/**
 * A fixed key, so the address is the same in every run and the tests can sign for it both as
 * wallet owner and as sender on the chain.
 */
const OWNER = privateKeyToAccount(`0x${'42'.repeat(32)}`);
const MONEY = '/wallet-app/v1/im';

let standin: Standin;
let phone: Awaited<ReturnType<typeof openWallet>>;
beforeEach(async () => {
  standin = await startStandin(0);
  phone = await openWallet();
});
afterEach(() => standin.close());

/** A phone whose wallet may spend what the service keeps. */
async function openWallet() {
  const { ask: askAnywhere, userId } = await signInPhone(standin.origin);
  const wallet = { name: 'W', source: 'created', address: OWNER.address };
  const { addresses } = await askAnywhere('POST /wallet-app/v1/wallets', wallet);
  const walletAddressId = Number(addresses[0].id);
  const ask = (asked: string, fields?: object) =>
    askAnywhere(asked.replace(' ', ` ${MONEY}`), fields);

  /** What a challenge asks for, signed. */
  async function sign(path: string, fields: object = {}) {
    const wanted = { ...fields, walletAddressId };
    const { challengeId, message, passwordSalt } = await ask(`POST ${path}/challenge`, wanted);
    const signature = await OWNER.signMessage({ message });
    return { ...wanted, challengeId, signature, passwordSalt };
  }
  // Has to happen before the tests that pay: it names the wallet that may spend the money kept
  // here.
  await ask('POST /wallet/open', await sign('/wallet'));
  // Reads the balance through the route, as decimal text, so it also tests how amounts are
  // written.
  const available = async (asset: string) => {
    const { balances } = await ask('GET /wallet');
    return balances.find((balance: { asset: string }) => balance.asset === asset).available;
  };
  const person = standin.messaging.people.get(userId);
  return { ask, askAnywhere, sign, available, walletAddressId, person };
}

test.each([
  ['USDT', '12.50'],
  ['BNB', '0.250000'],
])('a deposit of %s counts once the very transfer is mined', async (asset, amount) => {
  const { ask, walletAddressId, available } = phone;
  const wanted = { walletAddressId, requestId: randomUUID(), asset, amount };
  const { id, transaction } = await ask('POST /wallet/deposits', wanted);
  // The same request id leads to the same deposit and doesn't open a second one.
  expect(await ask('POST /wallet/deposits', wanted)).toMatchObject({ id, status: 'created' });

  const node = await standin.chains.openFor(56, [OWNER.address]);
  const fees = { gas: 200_000n, gasPrice: 3_000_000_000n, nonce: 0 };
  // Signs the wanted transaction with a recipient of choice. It reads the fees when it is called,
  // so the change of gas price further down takes effect.
  const sign = (to: Hex) =>
    OWNER.signTransaction({ ...transaction, ...fees, to, value: BigInt(transaction.value) });
  const bind = async (to: Hex) =>
    ask(`POST /wallet/deposits/${id}/bind`, { rawTransaction: await sign(to) });
  // A transfer of the right amount to the wrong address is turned down.
  expect(await bind(OWNER.address)).toMatchObject({ status: 409 });
  expect(await bind(transaction.to)).toMatchObject({ status: 'submitted', nonce: 0 });
  // Binding promises a transfer but brings no money yet. The pattern fits zero with any number of
  // decimals, as USDT and BNB differ in them.
  expect(await available(asset)).toMatch(/^0\.0+$/);

  // Its sender pays more, so that it goes faster.
  fees.gasPrice *= 2n;
  // The higher fee gives this transaction another hash than the bound one, with the same nonce,
  // recipient and value. The deposit must still be credited, so the match can't rest on the hash
  // alone.
  await node.request('eth_sendRawTransaction', [await sign(transaction.to)]);
  expect(await available(asset)).toBe(amount);
  expect(await ask(`GET /wallet/deposits/${id}`)).toMatchObject({ status: 'credited' });
});

test('a packet is made once, opens with its password alone, and what is left comes back', async () => {
  const { ask, sign, available, person } = phone;
  const { friend, money, groups, desk } = standin.messaging;
  // The friend owns the group and the phone's person joins it, so one may give there and the other
  // may claim.
  const group = groups.create(friend.person);
  desk.join(person, group);
  money.wallets.give(person, 'USDT', '10.00');
  const terms = {
    requestId: randomUUID(),
    asset: 'USDT',
    conversationType: 'group',
    targetId: group.id,
    mode: 'random',
    claimPolicy: 'password',
    amount: '9',
    count: 3,
    blessing: 'Luck',
    password: 'moon',
  };
  const signed = await sign('/red-packets', terms);
  // The signature covers an amount of 9, so the same proof sent with 8 is refused.
  expect(await ask('POST /red-packets', { ...signed, amount: '8' })).toMatchObject({ status: 403 });
  const { id } = await ask('POST /red-packets', await sign('/red-packets', terms));
  // Signed again with a new challenge but with the old request id: the answer is the first packet,
  // and no second 9 USDT are locked.
  expect(await ask('POST /red-packets', await sign('/red-packets', terms))).toMatchObject({ id });
  expect(friend.messages(group.id).at(-1)).toMatchObject({ content: { packetId: id } });
  expect(await available('USDT')).toBe('1.00');

  const packet = money.packets.list[0];
  if (!packet) throw new Error('No packet');
  const claim = (password: string) => money.packets.claim(friend.person, packet, password);
  // The end of the pattern matters: the code for a locked person goes on after PASSWORD and
  // wouldn't fit.
  expect(() => claim('sun')).toThrow(/PASSWORD$/);
  claim('moon');
  // The second claim has to change nothing; the sum at the end would show a second share.
  claim('moon');
  const share = money.wallets.of(friend.person).available('USDT');
  // 900 units in 3 shares are 300 on average, and a random share lies between half and twice that,
  // so from 150 to 600.
  expect(Number(share)).toBeGreaterThanOrEqual(150);
  expect(Number(share)).toBeLessThanOrEqual(600);
  // 25 hours are past the packet's day. Moving the clock returns nothing by itself, so expire is
  // called next.
  standin.conditions.setClock(Date.now() + 25 * 60 * 60_000);
  money.packets.expire();
  // The sender is short of exactly the friend's share of the first 1000 units: the 100 that were
  // never locked and the unclaimed rest are all available.
  expect(money.wallets.of(person).available('USDT')).toBe(1000n - share);
});

test('points are bought and spent once, at the price that was shown', async () => {
  const { ask, sign, available, person } = phone;
  const { money } = standin.messaging;
  money.wallets.give(person, 'BNB', '1.000000');
  const topup = { requestId: randomUUID(), asset: 'BNB', points: '1000', ratioVersion: '1' };
  const order = await ask('POST /shop/topups', await sign('/shop/topups', topup));
  // Asking again gives an equal order. The balance below confirms one payment: 1000 points at
  // 50000 for a BNB cost 0.02, and two would have left 0.96.
  expect(await ask('POST /shop/topups', await sign('/shop/topups', topup))).toEqual(order);
  expect(await available('BNB')).toBe('0.980000');

  const purchase = { productId: 'moon', version: '1', requestId: randomUUID() };
  // Raises the item's version from 1 to 2, so the purchase prepared with version 1 is now
  // outdated.
  money.shop.reprice('moon', '400');
  expect(await ask('POST /shop/purchases', purchase)).toMatchObject({ status: 409 });
  // The refused purchase must leave no order behind, which is why its request id can be used again
  // with the new version.
  expect(await ask(`GET /shop/orders/${purchase.requestId}?operation=purchase`)).toMatchObject({
    status: 404,
  });
  const bought = await ask('POST /shop/purchases', { ...purchase, version: '2' });
  const again = { ...purchase, requestId: randomUUID(), version: '2' };
  // A new request for something already owned finds the first order instead of selling it twice.
  expect(await ask('POST /shop/purchases', again)).toMatchObject({
    id: bought.id,
    lookupRequestId: again.requestId,
  });
  // 1000 points bought less 400 for one purchase; a second charge would leave 200.
  expect(await ask('GET /shop/points')).toEqual({ purchased: '600', gifted: '0' });
  await ask('PUT /shop/equipment', { kind: 'frame', productId: 'moon' });
  const { socialUid: userId } = person;
  expect(await ask(`GET /shop/appearance?owners=${userId}`)).toEqual({
    items: [{ userId, assets: { frame: 'shop.frame.moon.v1' } }],
  });
});

test('a code is sold while it is kept for its buyer, and the shipped app gets no money at all', async () => {
  const { ask, askAnywhere, person } = phone;
  const { money } = standin.messaging;
  money.shop.accountOf(person).give('500');
  // Searches and locks the first code found. Each call makes a new lock, which the purchase then
  // names by its token.
  const find = async () => {
    const { candidates } = await ask('POST /shop/invitation/candidates', {
      query: '88',
      refresh: false,
    });
    return ask('POST /shop/invitation/lock', { code: candidates[0].code });
  };
  const buy = ({ token }: { token: string }, requestId = randomUUID()) =>
    ask('POST /shop/invitation/purchase', {
      token,
      requestId,
      acknowledgedOldCodeInvalidation: true,
    });
  // With no lifetime the lock is over as soon as it is made, so the purchase comes too late.
  money.codes.lockLife = 0;
  expect(await buy(await find())).toMatchObject({ status: 409 });
  money.codes.lockLife = 60_000;
  const [lock, requestId] = [await find(), randomUUID()];
  const receipt = await buy(lock, requestId);
  // Token and request id are both the same as before, so this is a repeat and returns the first
  // receipt.
  expect(await buy(lock, requestId)).toEqual(receipt);
  expect(await ask('GET /shop/invitation/state')).toMatchObject({ code: lock.code });
  // 500 points less 200 for a single code: neither the late try nor the repeat was charged.
  expect(money.shop.accountOf(person).total).toBe(300n);

  // These two go without the prefix, as the shipped app asks. The wallet is unknown there, while
  // the capabilities do answer but say no.
  expect(await askAnywhere('GET /wallet')).toMatchObject({ status: 404 });
  expect(await askAnywhere('GET /capabilities')).toMatchObject({ wallet: false, shop: false });
  expect(await ask('GET /capabilities')).toMatchObject({ wallet: true, shop: true });
});
