/*
 * Builds the routes for the daily yield, which ask the yields for status and payouts, and the
 * watches for the video and its progress. Payouts are paged, the other answers pass through
 * unchanged. A missing locale is handed on as the empty text, and bodies are parsed here but
 * checked further on.
 */
import { parseJson } from '../http';
import type { AccountRoute } from './marketRoutes';
import { pageOf } from './orderRecords';
import { type TicketYields, toPayoutRecord } from './TicketYields';
import type { VideoWatches } from './VideoWatches';

/** What the owner of a funds account may ask of the daily yield and its video. */
export function createYieldRoutes(
  yields: TicketYields,
  watches: VideoWatches,
): Record<string, AccountRoute> {
  return {
    'GET /yield/status': (account, { query }) => yields.status(account, query.get('locale') ?? ''),
    'GET /yield/payouts': (account, { query }) =>
      pageOf(query, yields.payoutsOf(account), toPayoutRecord),
    'GET /yield/video': (_account, { query }) => watches.video(query.get('locale') ?? ''),
    'GET /yield/watch': (account, { query }) => watches.status(account, query.get('locale') ?? ''),
    'POST /yield/watch': (account, { body }) => watches.start(account, parseJson(body)),
    'POST /yield/watch/progress': (account, { body }) => watches.report(account, parseJson(body)),
  };
}
