/*
 * Checks how payments from one address share its transaction count, the nonce, while one of them
 * is still unmined. Each case holds mining and makes one payment, then tries all the other ways:
 * those in WAITING must be refused, those in QUEUEING must go through. Once mining resumes, the
 * refused ones are made again and must succeed. A fresh world and payer are set up before each
 * case, so the counts start from zero.
 */
import '@/tools/standin/startStandinForApp';
import type { Hex } from 'viem';
import { ensureWalletCoreSessionScope } from '@/api/wallet-core/authorizedRequest';
import { listWallets } from '@/api/wallet-core/walletRegistry';
import { payCard } from '@/features/cards/testing/payCard';
import { payOnPage } from '@/features/dapp-browser/testing/payOnPage';
import { payPlainly } from '@/features/send/testing/payPlainly';
import { paySocialWallet } from '@/features/social-wallet/testing/paySocialWallet';
import { payStockDeposit } from '@/features/stocks/testing/payStockDeposit';
import { paySwap } from '@/features/swap/testing/paySwap';
import { payPurchase, payTicketDeposit } from '@/features/ticket/testing/payForTickets';
import { signIn } from '@/payments/funds/testing/signIn';
import { PAYING_NETWORK, type Payer, type PaymentWay } from '@/payments/testing/payer';
import { resetKeyValue } from '@/platform/key-value/keyValue.node';
import { EMAIL_CODE } from '@/tools/standin/emailCode';
import { connectWallet } from '@/tools/standin/messaging/testing/connectWallet';
import { PIN, startIdentityWorld } from '@/tools/standin/messaging/testing/startIdentityWorld';
import type { Standin } from '@/tools/standin/startStandin';
import { SENDER } from '@/wallet/evm/testing/testChain';
import { getWalletSessionActions } from '@/wallet/session/walletSession';

// The spread keeps the other switches real; only this one is fixed.
jest.mock('@/config/deploymentSwitches', () => ({
  ...jest.requireActual('@/config/deploymentSwitches'),
  isProductionSelfHostedDeployment: () => false,
}));

/** Those that queue behind what waits, and those that wait for their turn. */
const QUEUEING: Record<string, PaymentWay> = { plain: payPlainly, purchase: payPurchase };
const WAITING: Record<string, PaymentWay> = {
  page: payOnPage,
  swap: paySwap,
  card: payCard,
  stocks: payStockDeposit,
  'social wallet': paySocialWallet,
  'ticket deposit': payTicketDeposit,
};
const WAYS = { ...WAITING, ...QUEUEING };

let standin: Standin;
let payer: Payer;

beforeEach(async () => {
  resetKeyValue();
  const world = await startIdentityWorld();
  standin = world.standin;
  const { wallet, account } = world.first;
  const socialUid = await connectWallet(world.first);
  const person = standin.messaging.people.list().find((each) => each.socialUid === socialUid);
  if (!person) throw new Error('NOBODY');
  const [entry] = (await listWallets()).flatMap(({ addresses }) => addresses);
  standin.messaging.money.wallets.of(person).spender = {
    address: account.address.toLowerCase(),
    addressId: Number(entry?.id),
  };
  standin.conditions.cards.proofRequired = false;
  await standin.chains.openFor(56, [SENDER.address as Hex]);
  getWalletSessionActions().setSelectedAccount(wallet.id, account.id, PAYING_NETWORK);
  payer = {
    wallet,
    account,
    privateKey: SENDER.privateKey,
    pin: PIN,
    socialUid,
    emailCode: EMAIL_CODE,
    userId: String((await ensureWalletCoreSessionScope()).accountId),
    funds: await signIn(SENDER.privateKey as Hex),
  };
});
afterEach(() => standin.close());

/**
 * At "latest" the node counts mined transactions only, so a payment that waits doesn't show. Only
 * SENDER's are counted, so each way has to pay from that address.
 */
const countMined = async () => {
  const node = await standin.chains.openFor(56, []);
  return Number(await node.request('eth_getTransactionCount', [SENDER.address, 'latest']));
};

/** What the node that is asked next knows of the payment: behind one address stand many. */
const KNOWLEDGE = { 'only by its hash': true, 'not at all': false };

/**
 * Two states of the node times eight ways make 16 cases. The pay function is part of the row, so
 * that the test can leave it out of the others by identity.
 */
const CASES = Object.entries(KNOWLEDGE).flatMap(([known, knowPool]) =>
  Object.entries(WAYS).map(([name, pay]) => [name, known, pay, knowPool] as const),
);

test.each(CASES)(
  'while a payment (%s) waits that the node knows %s, all others are made behind it, or refused until it is mined',
  async (_name, _known, payFirst, knowPool) => {
    const others = (ways: typeof WAYS) => Object.values(ways).filter((pay) => pay !== payFirst);
    // Mining must be held before the first payment, or nothing would be waiting when the others
    // are tried.
    standin.conditions.holdMining();
    // Only knowPool differs between the cases; the other two conditions are off in all of them.
    Object.assign(standin.conditions.nodes, { countPool: false, showPool: false, knowPool });
    await payFirst(payer);
    // Matching the word "nonce" keeps a refusal for some other reason from passing.
    for (const pay of others(WAITING)) await expect(pay(payer)).rejects.toThrow(/nonce/i);
    for (const pay of others(QUEUEING)) await pay(payer);

    standin.conditions.releaseMining();
    // Refused payments must leave nothing on the chain. After a swap, both queueing ways follow: 1
    // + 2 = 3. After a plain payment only the purchase does: 1 + 1 = 2.
    expect(await countMined()).toBe(1 + others(QUEUEING).length);
    for (const pay of others(WAITING)) await pay(payer);
    // By now each way has paid exactly once, which makes eight.
    expect(await countMined()).toBe(Object.keys(WAYS).length);
  },
);
