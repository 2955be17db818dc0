/*
 * Keeps the design review and its pictures in the store in step with the order on the screen. Each
 * change of the store runs one function that builds a key for the wanted review and one for the
 * wanted pictures, and begins a read when the key differs from that of the last job. Results go
 * into the same store and so set off the next round: pictures of a review wait until the review is
 * up to date. A read that was aborted, or whose order has left the screen, ends without writing
 * anything.
 */
import { captureError } from '@/api/log/captureError';
import { isAuthError, WalletCoreApiError } from '@/api/wallet-core/errors';
import { stillHolds } from '@/api/wallet-core/stillHolds';
import { renewRefusedSession } from '@/payments/funds/renewRefusedSession';
import { fetchUCardDesignMedia, type UCardDesignMediaKind } from '../api/designMedia';
import { fetchUCardDesignReview } from '../api/designRequests';
import { fetchUCardOrder } from '../api/orderRequests';
import type { UCardScope } from '../api/ucardRequest';
import { ucardFailureReason } from '../records/failures';
import { invalid } from '../records/values';
import type { UCardCore } from './createUCardCore';
import {
  heldReview,
  isReviewRefreshing,
  reviewOrderNo,
  type ShownDesign,
  shownDesign,
} from './designState';
import type { UCardDesignAsset } from './ucardController';

export interface DesignReads {
  /** Looks for what is missing; runs by itself after each change of the state. */
  follow: () => void;
  /** For an action whose answer is newer than that of the read. */
  abortReview: () => void;
  stop: () => void;
}

/** Reads the review and the pictures of the current order's design whenever they are missing. */
export function followDesign(core: UCardCore): DesignReads {
  const { store } = core;
  // The job stays here after its read has ended, so the same key does not start a second read.
  let review: { job: string; abort: AbortController } | null = null;
  let media: { job: string; abort: AbortController } | null = null;
  /** The pictures of a review that was gone may belong to an older one: that is asked for once. */
  let askedAnew = '';

  /** Fails once the read was given up or another order is shown, too. */
  const openScope = ({ signal }: AbortController, orderNo: string): UCardScope => {
    const scope = core.openScope();
    const requireCurrent = () => {
      scope.requireCurrent();
      // The signal alone would not do: the order can change without the read being aborted, and
      // its result would then land on another order.
      const isCurrent = !signal.aborted && store.getState().order?.orderNo === orderNo;
      if (!isCurrent) throw new Error('UCARD_SCOPE_CHANGED');
    };
    return { ...scope, requireCurrent };
  };
  const report = (error: unknown, meta: { action: string; kind?: string }) => {
    captureError(error, { module: 'ucard', ...meta });
    if (isAuthError(error)) renewRefusedSession(core.ports().funds);
  };

  const readReview = async (scope: UCardScope, orderNo: string, version: number) => {
    // If the read fails, the value held so far, or null, is stored under the new version. That
    // ends the refreshing state and keeps a failure from being repeated without end.
    let value = heldReview(store.getState());
    try {
      value = await fetchUCardDesignReview(scope, orderNo);
      if (value.status === 'confirmed') {
        const order = await fetchUCardOrder(scope, orderNo);
        if (order.orderNo !== orderNo || !order.design) invalid();
        // Once the order carries its design it no longer counts as under review, so the pictures
        // are then taken from the confirmed design.
        core.showOrder(order);
      }
    } catch (error) {
      if (!stillHolds(scope.requireCurrent)) return;
      report(error, { action: 'readDesignReview' });
    }
    store.setState({ review: { orderNo, version, value } });
  };

  const readImage = async (
    scope: UCardScope,
    { orderNo, revision, key }: ShownDesign,
    kind: UCardDesignMediaKind,
    signal: AbortSignal,
  ) => {
    const show = (asset: UCardDesignAsset) =>
      store.setState((state) => {
        // The two pictures arrive on their own, so the second is added to the first. Under another
        // key the collection starts empty.
        const assets = state.media?.key === key ? state.media.assets : {};
        return { media: { key, assets: { ...assets, [kind]: asset } } };
      });
    try {
      const uri = await fetchUCardDesignMedia(scope, kind, { orderNo, revision }, signal);
      scope.requireCurrent();
      show({ uri, error: null });
    } catch (error) {
      if (!stillHolds(scope.requireCurrent)) return;
      const attempt = `${key} ${store.getState().mediaVersion}`;
      // The first time a review's picture is gone, the review is read again, as it may have a
      // newer revision. If the same revision comes back and the picture is still gone, the attempt
      // matches and the error is shown. Confirmed designs have no revision and go straight to the
      // error.
      if (revision && isGone(error) && askedAnew !== attempt) {
        askedAnew = attempt;
        // Gives up the other picture of this job too; its failure is then dropped as no longer
        // current.
        media?.abort.abort();
        store.setState(({ reviewVersion }) => ({ reviewVersion: reviewVersion + 1 }));
        return;
      }
      report(error, { action: 'readDesignMedia', kind });
      show({
        uri: null,
        error: error instanceof Error ? error : new Error('UCARD_REQUEST_FAILED', { cause: error }),
      });
    }
  };

  const follow = () => {
    const state = store.getState();
    if (!core.isActive() || !core.ports().funds.session) return;
    const orderNo = reviewOrderNo(state);
    const reviewJob = JSON.stringify([orderNo, state.reviewVersion]);
    // Every state change comes through here, so while a read for order A at version 5 is under
    // way, the equal key keeps a second one from starting.
    if (orderNo && isReviewRefreshing(state) && review?.job !== reviewJob) {
      review?.abort.abort();
      const abort = new AbortController();
      review = { job: reviewJob, abort };
      void readReview(openScope(abort, orderNo), orderNo, state.reviewVersion);
    }

    const shown = shownDesign(state);
    // The review's version is part of the key, so after a new reading of the review the pictures
    // are tried again even when the revision is the same.
    const mediaJob = JSON.stringify([shown?.key, state.mediaVersion, state.reviewVersion]);
    // The review may turn out to have other pictures.
    const isSettled = !shown?.revision || !isReviewRefreshing(state);
    if (!shown || !isSettled || media?.job === mediaJob) return;
    media?.abort.abort();
    const abort = new AbortController();
    media = { job: mediaJob, abort };
    const scope = openScope(abort, shown.orderNo);
    const assets = state.media?.key === shown.key ? state.media.assets : {};
    for (const kind of ['background', 'signature'] as const) {
      const isWanted =
        kind === 'background' ? shown.design.hasBackground : shown.design.hasSignature;
      // A picture that failed has a null uri and is asked for again; one that has arrived is not.
      if (isWanted && !assets[kind]?.uri) void readImage(scope, shown, kind, abort.signal);
    }
  };

  store.subscribe(follow);
  return {
    follow,
    // The job is kept, so the same version is not read again by itself: the action that calls this
    // has to store a review or raise the version.
    abortReview: () => review?.abort.abort(),
    stop: () => {
      review?.abort.abort();
      // Forgetting the job, not just aborting it, lets the next visit begin a read under the same
      // key. The core must be inactive by now, or the next state change would begin one at once.
      review = null;
      media?.abort.abort();
      media = null;
    },
  };
}

function isGone(error: unknown): boolean {
  // The service may name the reason, or a plain 404 may arrive without one; both count.
  return (
    ucardFailureReason(error) === 'UCARD_NOT_FOUND' ||
    (error instanceof WalletCoreApiError && error.code === 404)
  );
}
