/*
 * Loads the account's records into the shared view, page by page, and marks acknowledged events as
 * read there. An operation pairs a question to the API with a function that turns the answer into
 * changes of the view. A loader runs the pair, and drops answers that were overtaken or whose
 * scope has ended. Failures go to the core under the same conditions, not to the caller.
 */
import { stillHolds } from '@/api/wallet-core/stillHolds';
import type { AccountSecurityApi } from '../records/accountSecurityApi';
import type { SecurityEvent } from '../records/securityEvent';
import type { SecurityListPage } from '../records/securityPage';
import type { AccountSecurityOperations, AccountSecurityView } from './accountSecurityController';
import type { SecurityCore } from './securityCore';

type ListOperations = Pick<
  AccountSecurityOperations,
  | 'loadDevices'
  | 'loadSessions'
  | 'loadLoginHistory'
  | 'loadEvents'
  | 'loadRecoveryReviews'
  | 'loadEvent'
  | 'ackEvent'
>;

/** The pages of the account's records, as far as screens have asked for them. */
export function createSecurityLists(
  core: SecurityCore,
  refresh: () => Promise<void>,
): ListOperations {
  const { ports, view, show } = core;

  /** Gives a loader of its own for each kind: of several answers only that to the last question counts. */
  function loader() {
    // With two calls of one loader under way this is 2, so the first call, whose `mine` is 1,
    // neither shows its answer nor reports its failure.
    let run = 0;
    return async <Answer>(
      ask: (api: AccountSecurityApi) => Promise<Answer>,
      toChanges: (answer: Answer) => Partial<AccountSecurityView>,
    ): Promise<void> => {
      run += 1;
      const mine = run;
      // Holds until there is a scope, so that a failure to get one is still reported.
      let isCurrent = () => true;
      try {
        const scope = core.scopeForCurrent();
        isCurrent = () => stillHolds(scope.requireCurrent);
        const answer = await ask(ports.api(scope));
        // If the scope ended during the request this throws, and the catch below stays silent
        // because `isCurrent` no longer holds.
        scope.requireCurrent();
        if (mine === run) show({ ...toChanges(answer), error: null });
      } catch (error) {
        if (mine === run && isCurrent()) core.fail(error);
      }
    };
  }

  const loadDevices = loader();
  const loadSessions = loader();
  const loadLoginHistory = loader();
  const loadEvents = loader();
  const loadRecoveryReviews = loader();
  const loadEvent = loader();
  const acknowledge = loader();

  return {
    loadDevices: (cursor) =>
      loadDevices(
        (api) => api.devices(cursor),
        (page) => ({ devices: extend(view().devices, page, cursor) }),
      ),
    loadSessions: (cursor) =>
      loadSessions(
        (api) => api.sessions(cursor),
        (page) => ({ sessions: extend(view().sessions, page, cursor) }),
      ),
    loadLoginHistory: (filter) =>
      loadLoginHistory(
        (api) => api.history(filter),
        (page) => ({ loginHistory: extend(view().loginHistory, page, filter?.cursor) }),
      ),
    loadEvents: (cursor) =>
      loadEvents(
        (api) => api.events(cursor),
        (page) => ({ events: extend(view().events, page, cursor) }),
      ),
    loadRecoveryReviews: (cursor) =>
      loadRecoveryReviews(
        (api) => api.recoveryReviews(cursor),
        (page) => ({ recoveryReviews: extend(view().recoveryReviews, page, cursor) }),
      ),
    loadEvent: (id) =>
      loadEvent(
        (api) => api.event(id),
        (detail) => ({ detail }),
      ),
    ackEvent: async (id) => {
      await acknowledge(
        (api) => api.acknowledge(id),
        () => markRead(view(), id),
      );
      // Reached after a failed acknowledgement too, because the loader handles the error itself.
      await refresh();
    },
  };
}

function extend<Item>(
  shown: SecurityListPage<Item>,
  page: SecurityListPage<Item>,
  cursor: string | undefined,
): SecurityListPage<Item> {
  // With items 1 and 2 shown, a page of 3 and 4 gives 1 to 4 if a cursor was passed, and just 3
  // and 4 if not. The page's other fields replace the older ones either way.
  return cursor ? { ...page, items: [...shown.items, ...page.items] } : page;
}

function markRead({ events, detail }: AccountSecurityView, id: number) {
  const mark = (event: SecurityEvent) => (event.id === id ? { ...event, read: true } : event);
  return {
    events: { ...events, items: events.items.map(mark) },
    detail: detail && mark(detail),
  };
}
