import { governanceRemaining } from '@/im/model/groups/governanceTime';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import type { DeviceAuthorization } from './deviceAuthorization';
import { type DeviceRecord, deviceServerNow } from './deviceRecord';

const POLL_MS = 20_000;
const SECOND_MS = 1000;
const AFTER_WAIT_MS = 25;
const MAX_TIMER_MS = 2_147_000_000;

/** Keeps the phone's status fresh while its page is in front; gives the function that ends it. */
export function watchDevice({ store, load, dropReads }: DeviceAuthorization): () => void {
  let watched: DeviceRecord['held'] = null;
  let waiting: ReturnType<typeof setTimeout> | undefined;

  const tick = () => store.setState({ tick: clock.monotonicNow() });
  const readAnew = () => {
    tick();
    void load();
  };
  const whileActive = (run: () => void) => () => {
    if (appState.current() === 'active') run();
  };

  /** Until the phone has waited long enough. */
  function follow(record: DeviceRecord): void {
    if (record.held === watched) return;
    watched = record.held;
    clearTimeout(waiting);
    const { state, eligibleAt } = watched?.value ?? {};
    const now = deviceServerNow({ ...record, tick: clock.monotonicNow() });
    const remaining = state === 'waiting' ? governanceRemaining(eligibleAt, now) : undefined;
    // Once it is over, a service that is late would be asked without a pause.
    if (!remaining) return;
    waiting = setTimeout(readAnew, Math.min(remaining + AFTER_WAIT_MS, MAX_TIMER_MS));
  }

  store.setState({ stale: true });
  const ends = [
    store.subscribe(follow),
    appState.subscribe((status) => {
      store.setState({ stale: true });
      if (status === 'active') readAnew();
    }),
  ];
  const poll = setInterval(whileActive(readAnew), POLL_MS);
  const second = setInterval(whileActive(tick), SECOND_MS);
  follow(store.getState());
  void load();
  return () => {
    for (const end of ends) end();
    clearInterval(poll);
    clearInterval(second);
    clearTimeout(waiting);
    dropReads();
  };
}
