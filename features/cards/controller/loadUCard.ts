/*
 * Loads the config first, then everything else side by side, picks the order to show, and puts the
 * result in the store in one update. `requireCurrent` is called again after the waits, so that a
 * load whose scope no longer holds throws before it writes. If the chosen order turns out to
 * replace an earlier one, the network change is completed after that update, and only then is the
 * screen marked ready.
 */
import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import {
  fetchUCardConfig,
  fetchUCardEligibility,
  fetchUCardIdentity,
  fetchUCardReferrals,
} from '../api/holderRequests';
import { fetchUCardOrders } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import { openUCardStores } from '../requests/intentStores';
import { chooseOrder } from './chooseOrder';
import type { UCardCore } from './createUCardCore';
import { completeNetworkChange } from './networkChange';
import { readSignature } from './signaturePresence';

/** Reads all that the card screen shows, and finds out what became of the requests that are kept. */
export async function loadUCard(core: UCardCore, scope: UCardScope): Promise<void> {
  const { store } = core;
  const { requireCurrent } = scope;
  const config = await fetchUCardConfig(scope.baseUrl, requireCurrent);
  // Both readings are paired before the slower reads begin, so the time spent on those doesn't
  // come between them.
  const time = { server: Date.parse(config.serverTime), observed: clock.monotonicNow() };
  if (!scope.accessToken) {
    store.setState({ config, clock: time, ready: true });
    return;
  }

  /** What the rest can do without. */
  const ifPossible = <Answer>(action: string, read: Promise<Answer>) =>
    read.catch((error: unknown) => {
      // A read that failed because the scope changed has to end the whole load, not be logged and
      // passed on as null.
      requireCurrent();
      captureError(error, { module: 'ucard', action });
      return null;
    });
  const stores = openUCardStores(scope);
  // Referrals that are already held aren't requested again. After a failed read the value is null,
  // so the next load tries once more.
  const held = store.getState().referrals;
  const [identity, page, paid, free, eligibility, networkChange, referrals] = await Promise.all([
    fetchUCardIdentity(scope),
    fetchUCardOrders(scope),
    stores.paid.readRequest(),
    stores.free.readRequest(),
    ifPossible('eligibility', fetchUCardEligibility(scope)),
    stores.network.readRequest(),
    held ?? ifPossible('reservationInvite', fetchUCardReferrals(scope)),
  ]);
  requireCurrent();

  // Read after the requests, not before them, so that the choice starts from the order shown now
  // and not from one left meanwhile.
  const { order: current, orderCleared } = store.getState();
  const { order, replaced } = await chooseOrder(scope, {
    config,
    networkChange,
    paid,
    free,
    current,
    isFree: !orderCleared,
    listed: page.items[0],
    eligibility,
  });
  requireCurrent();
  const signature = order && (await readSignature(scope, order, 'restorePaymentPresence'));
  requireCurrent();

  // An updater, because referrals or the cleared mark may have changed during the waits. In the
  // list, the chosen order takes the place of the entry with the same number, so both show the
  // same record.
  store.setState((state) => ({
    config,
    clock: time,
    identity,
    eligibility,
    referrals: state.referrals ?? referrals,
    nextPage: page.nextPage,
    networkChange,
    kept: { paid: paid?.requestId ?? null, free: free?.requestId ?? null },
    signature,
    orders: page.items.map((item) => (item.orderNo === order?.orderNo ? order : item)),
    // Until its requests are cleared, the replaced order stays the current one.
    ...(!replaced && { order, orderCleared: state.orderCleared && !order }),
  }));
  if (order && replaced) await completeNetworkChange(core, scope, replaced, order);
  store.setState({ ready: true });
}
