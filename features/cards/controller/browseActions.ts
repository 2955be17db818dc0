/*
 * Builds the actions for registering, looking at orders and paging through lists. Nearly all of
 * them go through the core's `run`, which drops a call while other work is going on and reports
 * failures into the store; results are written to that same store. Callers therefore learn little
 * from the promise itself, and two actions reduce it to a boolean.
 */
import {
  fetchUCardReferrals,
  registerUCardIdentity,
  sendUCardVerification,
} from '../api/holderRequests';
import { fetchUCardOrder, fetchUCardOrders } from '../api/orderRequests';
import { requireSignedIn } from '../api/ucardRequest';
import { fetchFreeOrder } from './chooseOrder';
import type { UCardCore } from './createUCardCore';
import type { UCardActions } from './ucardController';

type BrowseActions = Pick<
  UCardActions,
  | 'register'
  | 'sendCode'
  | 'viewOrder'
  | 'viewBenefit'
  | 'checkOrder'
  | 'moreOrders'
  | 'loadReferrals'
>;

/** Looking around, and saying who one is. */
export function createBrowseActions(core: UCardCore): BrowseActions {
  const { store, run, showOrder } = core;
  return {
    register: (form) =>
      run(async (scope) => store.setState({ identity: await registerUCardIdentity(scope, form) })),

    // Bypasses `run`: it neither waits for its turn nor sets `busy`, and a failure reaches the
    // caller instead of the store.
    sendCode: (channel, destination, locale) =>
      sendUCardVerification(core.openScope(), channel, destination, locale),

    viewOrder: async ({ orderNo }) => {
      const isShown = await run(async (scope) => {
        showOrder(await fetchUCardOrder(scope, orderNo));
        return true;
      });
      // `run` gives undefined both when it refuses the call and when the work fails; either counts
      // as not shown.
      return isShown ?? false;
    },

    viewBenefit: async () => {
      const isShown = await run(async (scope) => {
        requireSignedIn(scope);
        const { eligibility } = store.getState();
        if (!eligibility?.orderNo) throw new Error('UCARD_ELIGIBILITY_UNAVAILABLE');
        showOrder(await fetchFreeOrder(scope, eligibility.orderNo));
        return true;
      });
      return isShown ?? false;
    },

    checkOrder: () =>
      run(async (scope) => {
        const { order } = store.getState();
        if (order) showOrder(await fetchUCardOrder(scope, order.orderNo));
      }),

    moreOrders: () =>
      run(async (scope) => {
        const { nextPage: page } = store.getState();
        // A null page marks the end of the list.
        if (page === null) return;
        const { items, nextPage } = await fetchUCardOrders(scope, page);
        store.setState(({ orders }) => {
          // Pages can overlap when orders arrive in between: with A and B held, a page of B and C
          // adds only C.
          const listed = new Set(orders.map(({ orderNo }) => orderNo));
          return {
            orders: [...orders, ...items.filter(({ orderNo }) => !listed.has(orderNo))],
            nextPage,
          };
        });
      }),

    loadReferrals: (more = false) =>
      run(async (scope) => {
        const { referrals: held } = store.getState();
        // Without `more`, or with nothing held yet, reading starts over at page 1 and replaces the
        // list; otherwise the new items are appended.
        const page = more && held ? held.nextPage : 1;
        if (page === null) return;
        const referrals = await fetchUCardReferrals(scope, page);
        const earlier = page === 1 ? [] : (held?.items ?? []);
        store.setState({ referrals: { ...referrals, items: [...earlier, ...referrals.items] } });
      }),
  };
}
