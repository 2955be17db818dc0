/*
 * Joins the stock parts behind two entrances. The app comes in through `serve` with its session
 * and a wallet address id; the web page comes in through `pageCalls` with a page token. The two
 * meet at `launch`, which gives the app a link with a ticket that the page trades for its token.
 * Both then work on the same account objects, so what the page starts can be signed for in the
 * app, and a deposit made in the app shows on the page.
 */
import { randomBytes } from 'node:crypto';
import { PELVASTRA_PRODUCTION_ORIGIN } from '@/config/deployment';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import { parseJson, type StandinReply, type StandinRequest } from '../http';
import type { PageCalls } from '../sites/sites';
import { readTexts } from '../ticket/orderRequests';
import type { Session } from '../wallet-core/deviceProof';
import { ApiCode, ApiRefusal, successReply } from '../wallet-core/envelope';
import { OwnerChallenges } from '../wallet-core/OwnerChallenges';
import type { Sessions } from '../wallet-core/sessions';
import type { WalletRegistry } from '../wallet-core/wallets';
import { fundingOf, type StockAccount, StockAccounts } from './StockAccounts';
import { StockDeposits } from './StockDeposits';
import { StockOperations } from './StockOperations';
import { StockWithdrawals } from './StockWithdrawals';
import { WalletEmails } from './WalletEmails';

/**
 * Cut off the path to get the names in the route tables below.
 */
const ROOT = '/wallet-app/v1/';

export type StockService = ReturnType<typeof createStockService>;

type Texts = Record<string, string | undefined>;
/**
 * May return a value or a promise, since `serve` awaits the answer.
 */
type StockRoute = (account: StockAccount, fields: Texts, session: Session) => unknown;

/** The partner's stock trading: the app's side of it, and what its page asks for. */
export function createStockService(
  conditions: Conditions,
  sessions: Sessions,
  wallets: WalletRegistry,
  chains: EvmChains,
) {
  // One instance of each part serves both entrances. The parts compare accounts as objects, which
  // works because `StockAccounts` gives the same object for an address id each time.
  const accounts = new StockAccounts(wallets);
  const challenges = new OwnerChallenges(conditions, OWNERSHIP_TITLES.stocks);
  const deposits = new StockDeposits(conditions, chains);
  const withdrawals = new StockWithdrawals(conditions, chains, challenges);
  const operations = new StockOperations(conditions, challenges);
  const emails = new WalletEmails(conditions);
  /** Each signs a page in, once. */
  const tickets = new Map<string, StockAccount>();
  // By page token. Entries stay, so unlike a ticket one token serves many calls.
  const pages = new Map<string, StockAccount>();

  const launch = (account: StockAccount) => {
    const { launch: outcome, pageRevision } = conditions.stocks;
    // Any other outcome goes back as the bare status, and no ticket is made.
    if (outcome !== 'page') return { status: outcome };
    const ssoToken = randomBytes(16).toString('hex');
    tickets.set(ssoToken, account);
    const query = new URLSearchParams({ ssoToken, userCode: account.userCode });
    return {
      launchUrl: `${PELVASTRA_PRODUCTION_ORIGIN}/?${query}`,
      externalUid: account.externalUid,
      pageRevision,
      authorizationVersion: 1,
      depositVersion: 1,
      withdrawalVersion: 1,
    };
  };

  // These run only after `accounts.require`, so each gets the account of a verified EVM address
  // that belongs to the session.
  const routes: Record<string, StockRoute> = {
    'pelvastra/launch': launch,
    'pelvastra/session-identity': ({ externalUid }) => ({ externalUid }),
    'pelvastra/prepare-account': () => ({ ready: true }),
    'pelvastra/email/code': ({ addressId }, fields) => emails.sendCode(addressId, fields),
    'pelvastra/email/verify': ({ addressId }, fields) => emails.verify(addressId, fields),
    'pelvastra/deposit/options': () => deposits.describeOptions(),
    'pelvastra/deposit/create': (account, fields) => deposits.create(account, fields),
    'pelvastra/deposit/query': (account, fields) => deposits.query(account, fields),
    'pelvastra/deposit/report-tx': (account, fields) => deposits.reportTransaction(account, fields),
    'pelvastra/withdrawals/estimate': (account, fields) => withdrawals.estimate(account, fields),
    'pelvastra/withdrawals/challenge': (account, fields, session) =>
      withdrawals.challenge(session, account, fields),
    'pelvastra/withdrawals/create': (account, fields) => withdrawals.create(account, fields),
    'pelvastra/withdrawals/query': (account, fields) => withdrawals.query(account, fields),
    'pelvastra/withdrawals/history': (account, fields) => withdrawals.history(account, fields),
    'pelvastra/native-auth/challenge': (account, fields, session) =>
      operations.challenge(session, account, fields),
    'pelvastra/native-auth/complete': (account, fields) => operations.complete(account, fields),
    'pelvastra/trade-password-reset/challenge': (account, fields, session) =>
      operations.challengeReset(session, account, fields),
    'pelvastra/trade-password-reset/complete': (account, fields) =>
      operations.completeReset(account, fields),
  };
  /** Also for addresses that trade no stocks. */
  const emailRoutes: Record<string, (addressId: string, fields: Texts) => unknown> = {
    'wallet-email/state': (addressId) => emails.describe(addressId),
    'wallet-email/code': (addressId, fields) => emails.sendCode(addressId, fields),
    'wallet-email/verify': (addressId, fields) => emails.verify(addressId, fields),
  };

  const answer = (request: StandinRequest): unknown => {
    // `/wallet-app/v1/pelvastra/launch` becomes `pelvastra/launch`.
    const name = request.path.slice(ROOT.length);
    // Comes first, so every path, even an unknown one, needs a session.
    const session = sessions.require(request);
    // Answered before the body is read, as it needs no wallet address.
    if (name === 'pelvastra/page-revision') {
      return { pageRevision: conditions.stocks.pageRevision };
    }
    const fields = readTexts(parseJson(request.body));
    const { walletAddressId = '' } = fields;
    const emailRoute = emailRoutes[name];
    // Must come before `accounts.require`, which refuses unverified and non-EVM addresses and
    // would open a stock account for the others.
    if (emailRoute) return emailRoute(walletAddressId, fields);
    const route = routes[name];
    // Refused before the account is looked up, so an unknown path never opens one.
    if (!route) throw new ApiRefusal(404, ApiCode.missing, `No such path: ${request.path}`);
    return route(accounts.require(session, walletAddressId), fields, session);
  };

  const openPage = (body: unknown): StockAccount => {
    // A missing token becomes an empty string, which is never a key here because the tokens are 32
    // hex digits.
    const account = pages.get(readTexts(body).pageToken ?? '');
    if (!account) throw new ApiRefusal(401, ApiCode.permission, 'The page is not signed in');
    return account;
  };
  const pageCalls: PageCalls = {
    '/api/stocks/sign-in': (body) => {
      const { ssoToken = '' } = readTexts(body);
      const account = tickets.get(ssoToken);
      // Read and removed with no await between, so of two sign-ins with one ticket only the first
      // gets the account.
      tickets.delete(ssoToken);
      if (!account) throw new ApiRefusal(401, ApiCode.permission, 'The ticket is used up');
      const pageToken = randomBytes(16).toString('hex');
      pages.set(pageToken, account);
      return { pageToken, userCode: account.userCode };
    },
    '/api/stocks/account': async (body) => {
      const account = openPage(body);
      // Credits deposits mined since the last call, so the funding below includes them. The page's
      // token is checked first.
      await deposits.advance();
      return { funding: fundingOf(account), securities: account.securities };
    },
    '/api/stocks/operation': (body) => ({
      requestId: operations.start(openPage(body), readTexts(body).action ?? ''),
    }),
    '/api/stocks/reset': (body) => ({ challengeId: operations.startReset(openPage(body)) }),
  };

  return {
    pageCalls,
    async serve(request: StandinRequest): Promise<StandinReply | null> {
      // The slash at the end keeps out longer names such as `pelvastra-x`. Other paths, and
      // methods other than POST, give null, which leaves the request to the next service.
      const isOwn = /^\/wallet-app\/v1\/(pelvastra|wallet-email)\//.test(request.path);
      return isOwn && request.method === 'POST' ? successReply(await answer(request)) : null;
    },
    /** What stands in the books. */
    read: () => ({
      accounts: accounts.list().map((account) => ({
        userCode: account.userCode,
        address: account.address,
        funding: fundingOf(account),
        securities: account.securities,
      })),
      deposits: deposits.list(),
      withdrawals: withdrawals.list(),
    }),
  };
}
