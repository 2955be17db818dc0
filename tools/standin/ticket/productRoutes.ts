/*
 * Builds the routes for the account summary, the exchange of points and the packages. Exchanges
 * and tier changes go straight to the conversions with the parsed body, while lists are cut into
 * pages and shaped item by item. The time comes from the conditions, not from the system clock, so
 * a clock set there also moves the package answers.
 */
import type { Conditions } from '../conditions';
import { parseJson, type StandinRequest } from '../http';
import { ApiRefusal } from '../wallet-core/envelope';
import { toSummary } from './assetRecords';
import type { AccountRoute } from './marketRoutes';
import { pageOf } from './orderRecords';
import type { PtsPackages } from './PtsPackages';
import {
  fitsFilter,
  isPackageFilter,
  toOffer,
  toPackageRecord,
  toPayoutRecord,
} from './packageAnswers';
import { CATALOG } from './packageTerms';
import { type TicketConversions, toExchangeRecord } from './TicketConversions';
import { toBusinessDay, toTicketTime } from './ticketTime';

const UNKNOWN_FILTER = 40003;

type ProductParts = {
  conditions: Conditions;
  conversions: TicketConversions;
  packages: PtsPackages;
};

/** What the owner of a funds account may do with points besides trading. */
export function createProductRoutes({
  conditions,
  conversions,
  packages,
}: ProductParts): Record<string, AccountRoute> {
  const bodyOf = (request: StandinRequest) => parseJson(request.body);
  return {
    'GET /assets/summary': (account) =>
      toSummary(account, conditions.now(), { activePackageCount: packages.countRunning(account) }),

    'GET /flash/quote': (_account, { query }) => conversions.quote(query),
    'GET /flash/orders': (account, { query }) =>
      pageOf(query, conversions.exchangesOf(account), toExchangeRecord),
    'POST /flash': (account, request) => conversions.exchange(account, bodyOf(request)),
    'POST /swap': (account, request) => conversions.changeTier(account, bodyOf(request)),

    'GET /packages': () => ({ items: CATALOG.map(toOffer) }),
    'GET /packages/mine': (account, { query }) => {
      const status = query.get('status') ?? 'all';
      // Checked before anything is listed, so an unknown status is a refusal with its own code
      // rather than an empty page. Whether "inactive" counts as known depends on the conditions at
      // that moment.
      if (!isPackageFilter(status, conditions.ticket.inactiveFilter)) {
        throw new ApiRefusal(400, UNKNOWN_FILTER, 'Unknown status');
      }
      // Taken once, so that the today fields of the packages, `serverTime` and `businessDay` speak
      // of the same moment. Two readings around midnight in UTC+8 could fall on different days.
      const now = conditions.now();
      // Filtered before paging; otherwise pages would come out short and `nextPage` would count
      // packages that don't fit.
      const fitting = packages.listOf(account).filter((item) => fitsFilter(item, status));
      return {
        ...pageOf(query, fitting, (item) => toPackageRecord(item, now)),
        status,
        serverTime: toTicketTime(now),
        businessDay: toBusinessDay(now),
      };
    },
    'GET /packages/payouts': (account, { query }) =>
      pageOf(query, packages.payoutsOf(account), toPayoutRecord),
    'POST /packages/buy': (account, request) => {
      // The purchase is done by the time this returns; the answer names the package by its number
      // and takes the kind from the terms that were bought.
      const { number, terms } = packages.buy(account, bodyOf(request));
      return { packageNo: number, kind: terms.kind, status: 'producing' };
    },
  };
}
