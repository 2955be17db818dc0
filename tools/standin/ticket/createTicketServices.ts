/*
 * Puts the Ticket market, the funds accounts and the box service together and answers their
 * requests. answer() picks the routes by the start of the path, demands a login for everything but
 * the login itself, advances the books and then runs the handler. The parts share one set of
 * conditions and accounts, so a change made through one route shows in the others. The returned
 * object also offers a view of the books and ways to fill them.
 */
import type { EvmChains } from '../chain/EvmChains';
import type { Conditions } from '../conditions';
import type { StandinReply, StandinRequest } from '../http';
import { successReply } from '../wallet-core/envelope';
import { findRoute } from '../wallet-core/findRoute';
import type { Sessions } from '../wallet-core/sessions';
import type { WalletRegistry } from '../wallet-core/wallets';
import { toAccountRecord } from './assetRecords';
import { BoxSale } from './BoxSale';
import { toBoxRecord, toBoxTransferRecord, toPurchaseRecord } from './boxRecords';
import { createBoxRoutes } from './boxRoutes';
import { CancelBatches } from './CancelBatches';
import { FundsLogins } from './FundsLogins';
import { createFundingRoutes } from './fundingRoutes';
import { MarketStreams } from './MarketStreams';
import { createMarketRoutes } from './marketRoutes';
import { toOrderRecord, toTradeRecord } from './orderRecords';
import { PtsPackages } from './PtsPackages';
import { toPackageRecord } from './packageAnswers';
import { createProductRoutes } from './productRoutes';
import { TicketAccounts } from './TicketAccounts';
import { TicketBoxes } from './TicketBoxes';
import { TicketConversions, toExchangeRecord } from './TicketConversions';
import { TicketMarket } from './TicketMarket';
import { TicketOrders } from './TicketOrders';
import { TicketYields, toPayoutRecord } from './TicketYields';
import { toTransferRecord } from './transferRecords';
import { UsdtFunding } from './UsdtFunding';
import { VideoWatches } from './VideoWatches';
import { createYieldRoutes } from './yieldRoutes';

/**
 * Derived from what the function returns, so a new member needs no second declaration.
 */
export type TicketServices = ReturnType<typeof createTicketServices>;

/**
 * answer() cuts these prefixes off, so the route tables hold only what follows them.
 */
const LOGIN = '/wallet-app/v1/funds/auth';
const MARKET = '/tessamund/ticket-market';
const BOXES = '/tessamund/box';

/** Funds accounts, and the market where their owners trade Tickets. */
export function createTicketServices(
  conditions: Conditions,
  sessions: Sessions,
  wallets: WalletRegistry,
  chains: EvmChains,
) {
  // The order follows the dependencies: the market comes before those who trade on it, the yields
  // before the watches that check in, and the accounts after the parts they are given.
  const market = new TicketMarket(conditions);
  const orders = new TicketOrders(conditions, market);
  const packages = new PtsPackages(conditions, market);
  const conversions = new TicketConversions(conditions, market);
  const boxes = new TicketBoxes(conditions);
  const yields = new TicketYields(conditions);
  const watches = new VideoWatches(conditions, yields);
  const accounts = new TicketAccounts(conditions, orders.ledger, [
    packages,
    conversions,
    boxes,
    yields,
  ]);
  const logins = new FundsLogins(conditions, sessions, wallets, accounts);
  // The streams get a callback to advance the orders, as an open stream lives on after answer()
  // has returned.
  const streams = new MarketStreams(conditions, market, () => orders.advance());
  const batches = new CancelBatches(conditions, orders);
  const funding = new UsdtFunding(conditions, chains);
  const sale = new BoxSale(conditions, chains, boxes);

  // These handlers take the request alone, because there is no account before the login is done.
  const loginRoutes: Record<string, (request: StandinRequest) => unknown> = {
    'POST /session': (request) => logins.resume(request),
    'POST /challenge': (request) => logins.challenge(request),
    'POST /complete': (request) => logins.complete(request),
    'POST /restore': (request) => logins.restore(request),
  };
  // The spreads form one table, in which a later route would silently replace an earlier one with
  // the same key.
  const marketRoutes = {
    ...createMarketRoutes({ conditions, market, orders, batches }),
    ...createFundingRoutes(funding),
    ...createProductRoutes({ conditions, conversions, packages }),
    ...createYieldRoutes(yields, watches),
  };

  const boxRoutes = createBoxRoutes({ conditions, accounts, sale, boxes });

  // Null means that no route here fits, which leaves the request to the caller.
  async function answer(request: StandinRequest): Promise<StandinReply | null> {
    const { method, path } = request;
    // Handled before logins.require(), or nobody could log in. An unknown path under this prefix
    // ends here with null.
    if (path.startsWith(LOGIN)) {
      const login = findRoute(loginRoutes, method, path.slice(LOGIN.length));
      return login && successReply(await login.route(request));
    }
    // Comes before the route tables because its reply is a stream of events, which successReply()
    // can't wrap. The login is still demanded, though the account isn't used.
    if (path === `${MARKET}/stream`) {
      logins.require(request);
      const headers = { 'Content-Type': 'text/event-stream' };
      return { status: 200, headers, stream: streams.read(request.query.get('interval') ?? '') };
    }
    // False when neither prefix fits and empty when no route does; both end as null, before a
    // login is asked for.
    const found = path.startsWith(MARKET)
      ? findRoute(marketRoutes, method, path.slice(MARKET.length))
      : path.startsWith(BOXES) && findRoute(boxRoutes, method, path.slice(BOXES.length));
    if (!found) return null;
    const { account } = logins.require(request);
    // The books move on before the handler runs, so that it reads and changes their present state.
    // The last two are awaited, or the handler could run ahead of them.
    orders.advance();
    packages.advance();
    conversions.advance();
    yields.advance();
    await funding.advance();
    await sale.advance();
    // Routes without a `*` have no parts, so their handlers get an empty text that they ignore.
    return successReply(await found.route(account, request, found.parts[0] ?? ''));
  }

  return {
    logins,
    funding,
    sale,
    watches,

    serve: answer,

    /** What stands in the books. */
    read() {
      // Nothing is advanced here, so the books appear as the last request or stream left them.
      return {
        openStreams: streams.open,
        accounts: accounts.list().map((account) => ({
          userId: account.userId,
          address: account.address,
          balances: toAccountRecord(account),
          orders: orders.ordersOf(account).map((order) => toOrderRecord(order, false)),
          trades: orders.tradesOf(account).map(toTradeRecord),
          movements: account.movements,
          packages: packages.listOf(account).map((item) => toPackageRecord(item, conditions.now())),
          payouts: yields.payoutsOf(account).map(toPayoutRecord),
          exchanges: conversions.exchangesOf(account).map(toExchangeRecord),
          transfers: funding.listOf(account).map(toTransferRecord),
          purchases: sale.listOf(account).map(toPurchaseRecord),
          boxes: boxes.listOf(account).map(toBoxRecord),
          boxTransfers: boxes
            .transfersOf(account)
            .map((item) => toBoxTransferRecord(item, account)),
        })),
      };
    },

    /** Sealed ones, for every account. */
    addBoxes(count: number): void {
      // Reaches the accounts that exist now; one opened later gets none of these boxes.
      for (const account of accounts.list()) {
        for (let index = 0; index < count; index += 1) {
          boxes.add(account, 'BX-GIFT', conditions.now());
        }
      }
    },

    /** Orders for one Ticket each that wait at the edge of today's prices, in every account. */
    placeOrders({ count, side }: { count: number; side: 'buy' | 'sell' }): void {
      // Buyers wait at the lowest price of the band and sellers at the highest, where the other
      // side is least likely to meet them.
      const price = side === 'buy' ? market.band.lower : market.band.upper;
      const terms = {
        side: side === 'buy' ? side : 'sell',
        type: 'limit',
        quantity: 1,
        price,
        maxPay: null,
      } as const;
      for (const account of accounts.list()) {
        for (let index = 0; index < count; index += 1) {
          // Goes straight to the ledger, with a null agreementRef. A count of 3 with two accounts
          // opens 6 orders, each with its own copy of the terms.
          orders.ledger.open(account, { ...terms, agreementRef: null }, conditions.now());
        }
      }
    },
  };
}
