/*
 * Reports the user as present while messaging is connected and the app is in front, and renews
 * that report for as long as both last. keepNativeImPresence watches the store and holds at most
 * one lease, which it replaces when the connection or the session's scope ends. Within a lease,
 * one request runs at a time and only the newest waiting state follows it. Its timer renews the
 * report after a success and tries again later after a failure.
 */
import { captureError } from '@/api/log/captureError';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { updateImPresence } from '../requests/presence';
import type { NativeImStore } from './nativeImStore';
import { captureNativeImScope, type NativeImScope } from './sessionScope';

type Presence = 'foreground' | 'background';

const RENEWAL_MS = 15_000;
const FIRST_WAIT_MS = 30_000;
const MAX_FAILURES = 3;

/** Later reports must tell later times, whoever sends them. */
let lastObservedAt = 0;

/**
 * Tells the service while the user has the app in front and messages arrive there: then it sends no pushes.
 * Gives the function that ends it.
 */
export function keepNativeImPresence(store: NativeImStore): () => void {
  let lease: { readonly scope: NativeImScope; readonly end: () => void } | undefined;
  const follow = () => {
    const { connection, session } = store.getSnapshot();
    const isConnected = connection === 'connected';
    // The store calls this on each change, so a lease that still holds is left alone; otherwise
    // each change would send reports.
    if (lease && isConnected && lease.scope.isLive()) return;
    lease?.end();
    const scope = isConnected ? captureNativeImScope(session) : null;
    lease = scope ? { scope, end: startPresenceLease(scope) } : undefined;
  };
  const unsubscribe = store.subscribe(follow);
  follow();
  return () => {
    unsubscribe();
    lease?.end();
  };
}

function startPresenceLease({ isLive }: NativeImScope): () => void {
  let hasEnded = false;
  let failures = 0;
  let isSending = false;
  let waiting: { readonly state: Presence; readonly observedAt: number } | undefined;
  let timer: ReturnType<typeof setTimeout> | undefined;

  function report(state: Presence): void {
    clearTimeout(timer);
    // Strictly rising even if the clock stands still or goes back: with 1,000 as the last time and
    // 1,000 on the clock, this gives 1,001.
    lastObservedAt = Math.max(clock.now(), lastObservedAt + 1);
    waiting = { state, observedAt: lastObservedAt };
    void send();
  }

  async function send(): Promise<void> {
    if (isSending || !waiting || !isLive()) return;
    const { state, observedAt } = waiting;
    // Emptied before the request, so that whatever is found here afterwards came in meanwhile.
    waiting = undefined;
    isSending = true;
    try {
      await updateImPresence(state, observedAt);
      failures = 0;
    } catch (error) {
      // Only the first failure in a row is captured; the count starts again after a success or a
      // return to the front.
      if (failures === 0 && !hasEnded && isLive()) {
        captureError(error, { operation: 'native_im_presence_lease' });
      }
      failures = Math.min(MAX_FAILURES, failures + 1);
    }
    isSending = false;
    if (waiting) void send();
    else if (!hasEnded && isLive() && appState.current() === 'active') {
      // After a success 15,000 ms; after one, two or three failures 30,000, 60,000 or 120,000 ms.
      const wait = failures === 0 ? RENEWAL_MS : FIRST_WAIT_MS * 2 ** (failures - 1);
      timer = setTimeout(report, wait, 'foreground');
    }
  }

  const unsubscribe = appState.subscribe((status) => {
    if (!isLive()) return;
    if (status === 'active') failures = 0;
    report(status === 'active' ? 'foreground' : 'background');
  });
  if (appState.current() === 'active') report('foreground');
  return () => {
    hasEnded = true;
    clearTimeout(timer);
    unsubscribe();
    // The service is told of the end only while the scope is live. If a request is still running,
    // this report waits and follows it, and hasEnded keeps a new timer from being set.
    if (isLive()) report('background');
  };
}
