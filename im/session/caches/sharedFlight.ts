/*
 * Lets several callers wait for one load while each can leave on its own. `startFlight` begins the
 * load and returns a flight with no waiters; callers are counted only in `joinFlight`, so whoever
 * started it has to join as well. Where flights and values are kept is up to the owner, through
 * `forget` and `keep`. `forget` can be called more than once for the same flight and must bear
 * that.
 */
import { abortError } from '@/im/requests/abortError';
import type { ImRequestScope } from '@/im/requests/requestIdentity';

/** One load that several callers wait for. */
export interface SharedFlight<Value> {
  readonly controller: AbortController;
  readonly promise: Promise<Value>;
  waiters: number;
}

export function staleRequest(): Error {
  return abortError('IM chat cache request is no longer current');
}

/** Begins in a later turn, so that who asks in the same turn joins it. */
export function startFlight<Value>(
  requireEntry: () => void,
  loader: (scope: Required<ImRequestScope>) => Promise<Value>,
  forget: (flight: SharedFlight<Value>) => void,
  keep: (value: Value) => void,
): SharedFlight<Value> {
  const controller = new AbortController();
  const { signal } = controller;
  const requireCurrent = () => {
    requireEntry();
    if (signal.aborted) throw staleRequest();
  };
  const run = async () => {
    await Promise.resolve();
    requireCurrent();
    const value = await loader({ signal, requireCurrent });
    // The entry may have ended or the flight been cancelled during the load, and then the value
    // must not be kept.
    requireCurrent();
    keep(value);
    // `keep` is the owner's code and could itself end the entry, so this is checked once more
    // before the value goes out.
    requireCurrent();
    return value;
  };
  const flight: SharedFlight<Value> = { controller, promise: run(), waiters: 0 };
  const settle = () => forget(flight);
  // Handles failure too, so a load that fails with nobody waiting isn't reported as an unhandled
  // rejection.
  flight.promise.then(settle, settle);
  return flight;
}

/** Ends with the caller's signal or the flight's; the last caller who leaves cancels the load. */
export async function joinFlight<Value>(
  flight: SharedFlight<Value>,
  { signal, requireCurrent }: ImRequestScope,
  requireEntry: () => void,
  forget: (flight: SharedFlight<Value>) => void,
): Promise<Value> {
  const { controller, promise } = flight;
  const signals = signal ? [signal, controller.signal] : [controller.signal];
  let abandon: () => void = () => undefined;
  const abandoned = new Promise<never>((_, reject) => {
    abandon = () => reject(staleRequest());
  });
  for (const item of signals) item.addEventListener('abort', abandon);
  flight.waiters += 1;
  const requireBoth = () => {
    requireCurrent();
    requireEntry();
  };
  const settled = promise.then(
    (value) => {
      requireBoth();
      return value;
    },
    (error) => {
      // For a caller who is no longer current, the error of this check takes the place of the
      // load's own.
      requireBoth();
      throw error;
    },
  );
  try {
    // An abort settles the race at once, so the caller doesn't wait for a load that others may
    // still need.
    return await Promise.race([settled, abandoned]);
  } finally {
    for (const item of signals) item.removeEventListener('abort', abandon);
    flight.waiters -= 1;
    // With two callers, the first to leave brings the count to 1 and the load goes on. The flight
    // is forgotten before it is aborted, so the owner can stop handing it out first.
    if (flight.waiters === 0) {
      forget(flight);
      controller.abort();
    }
  }
}
