/*
 * Ties an upload to the user and session present when it starts. A change of either, the caller's
 * signal or end() aborts one shared signal, which stops requests and makes requireCurrent throw.
 */
import {
  getWalletCoreSessionScope,
  subscribeWalletCoreSessionScope,
} from '@/api/wallet-core/sessionScope';
import {
  captureImRequestIdentity,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { TRANSPORT_ROOT } from '@/im/requests/transportRequests';

/** One upload's time: until its caller, its user or its session goes. */
export interface UploadScope {
  readonly accountId: string;
  readonly userId: string;
  readonly signal: AbortSignal;
  requireCurrent(): void;
  /** Stops whatever is still on its way. */
  end(): void;
}

export function openUploadScope(callerSignal?: AbortSignal): UploadScope {
  const { uid } = captureImRequestIdentity(TRANSPORT_ROOT);
  const { accountId } = getWalletCoreSessionScope();
  // Checked before subscribing, so a failed opening leaves no subscription behind.
  if (!uid || !accountId) throw new Error('NATIVE_IM_IDENTITY_STALE');
  const ending = new AbortController();
  const stop = () => ending.abort();
  const unsubscribes = [subscribeImRequestIdentity(stop), subscribeWalletCoreSessionScope(stop)];
  // A caller's signal that is already aborted makes this one aborted from the start.
  const signal = AbortSignal.any(callerSignal ? [ending.signal, callerSignal] : [ending.signal]);
  return {
    accountId,
    userId: uid,
    signal,
    requireCurrent: () => {
      if (signal.aborted) throw new Error('MEDIA_UPLOAD_CANCELLED');
    },
    // Needed after a success too: until then both subscriptions stay in place.
    end: () => {
      stop();
      for (const unsubscribe of unsubscribes) unsubscribe();
    },
  };
}
