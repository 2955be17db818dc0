/*
 * Keeps one polling loop, the call's deadline and the camera switch in step with the signed-in
 * user and the current call. Changes of the session, the capabilities or the store lead to
 * `followPolling`, which replaces the loop only if its scope has changed. A call whose session is
 * no longer current is finished. The function given back undoes all of this and ends a call that
 * is left.
 */
import { captureError } from '@/api/log/captureError';
import { getImCapabilitiesSnapshot, watchImCapabilities } from '@/im/requests/capabilities';
import type { NativeImStore } from '@/im/session/nativeImStore';
import { subscribeImCallSignals } from '@/im/transport/callSignals';
import { appState } from '@/platform/app-state/appState';
import { areCallsEnabled } from './areCallsEnabled';
import type { CallController } from './CallController';
import { CallDeadline } from './CallDeadline';
import { startCallPolling } from './startCallPolling';

/** Finds calls and follows them, for whoever is signed in, until the function that this gives is called. */
export function runCalls(controller: CallController, im: NativeImStore): () => void {
  const { store, polling } = controller;
  const report = (error: unknown) => store.report(error);
  // The deadline gives the reason, and the call ends the same way as by any other `finish`.
  const deadline = new CallDeadline((reason) => void store.finish(reason).catch(report));
  let polled = '';
  let stopPolling = () => {};

  /** Another call, or none, is asked for at once. */
  function followPolling(): void {
    const { payload, session } = im.getSnapshot();
    const { runtime } = store;
    const mayCall = payload?.permissions.privateCallEnabled;
    // Whether a call is running counts too, so the answer can differ for a new call and for one
    // under way.
    const isEnabled = areCallsEnabled(mayCall, getImCapabilitiesSnapshot(), runtime !== null);
    // Generation 3, user `me` and `call-1` give `3:me:call-1`; without a call it is `3:me:`. Each
    // change of a part therefore starts a new loop, which polls at once.
    const scope = [session.generationRef.current, payload?.userId, runtime?.callId].join(':');
    const wanted = payload && isEnabled ? scope : '';
    if (wanted === polled) return;
    // Set before the new loop starts, since that polls at once: a store change during it finds the
    // same scope and returns.
    polled = wanted;
    stopPolling();
    stopPolling = wanted ? startPolling() : () => {};
  }

  function startPolling(): () => void {
    let isStopped = false;
    const stop = startCallPolling({
      // Lets a poll that is still waiting find out that its loop has been stopped.
      poll: () => polling.poll(() => isStopped),
      active: () => store.runtime !== null,
      report,
      subscribe: (wake) => {
        const unsubscribes = [subscribeImCallSignals(wake), store.news.subscribe(wake)];
        return () => {
          for (const unsubscribe of unsubscribes) unsubscribe();
        };
      },
    });
    return () => {
      isStopped = true;
      stop();
    };
  }

  function endForIdentity(): void {
    store.finish('identity_changed').catch((error: unknown) => {
      captureError(error, { operation: 'selfhosted_call_teardown' });
    });
  }

  const unsubscribes = [
    im.subscribe(() => {
      // Comes before `followPolling`, so that the old session's call is already being ended when
      // the scope is worked out.
      if (store.runtime && !store.isCurrent(store.runtime)) endForIdentity();
      followPolling();
    }),
    watchImCapabilities(followPolling),
    store.subscribe(() => {
      deadline.follow(store.getState().active);
      followPolling();
    }),
    appState.subscribe((status) => {
      if (status !== 'active') controller.switches.leaveApp();
    }),
  ];
  followPolling();
  return () => {
    // Listeners go first; otherwise the store's changes while the call ends could start polling
    // again.
    for (const unsubscribe of unsubscribes) unsubscribe();
    stopPolling();
    deadline.follow(null);
    endForIdentity();
  };
}
