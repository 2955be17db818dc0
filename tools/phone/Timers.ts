/*
 * Runs timers by the device's clock, which can jump ahead of real time. Each one waits in a Node
 * timeout for what is left until it is due. `pass` doesn't wait for those: it moves the clock from
 * one due time to the next, fires the timers itself and then sets the remaining timeouts anew.
 */
import { setImmediate as letWork } from 'node:timers/promises';
import type { Device } from './Device';
import type { Callback, Realm } from './Realm';

type Timer = { callback: Callback; due: number; every: number | null; waiting?: NodeJS.Timeout };

/** The app's timers, which end with it, by the phone's own clock. */
export class Timers {
  private readonly running = new Map<number, Timer>();
  private last = 0;

  constructor(
    private readonly device: Device,
    private readonly onError: (error: unknown) => void,
  ) {}

  start(callback: Callback, delay = 0, repeats = false): number {
    this.last += 1;
    const due = this.device.now() + delay;
    // With an interval of 0 a timer would be due again at the same moment, and `pass` would never
    // get to its end.
    this.wait(this.last, { callback, due, every: repeats ? Math.max(1, delay) : null });
    return this.last;
  }

  stop(id: unknown): void {
    clearTimeout(this.running.get(id as number)?.waiting);
    this.running.delete(id as number);
  }

  stopAll(): void {
    for (const id of this.running.keys()) this.stop(id);
  }

  /** Lets time pass at once; each timer fires at its moment. */
  async pass(milliseconds: number): Promise<void> {
    const end = this.device.now() + milliseconds;
    for (;;) {
      // Sorted anew each round, because a callback may start or stop others. An interval of 40
      // fires twice in `pass(100)`, at about 40 and 80; 120 lies beyond the end.
      const [next] = [...this.running].sort(([, one], [, other]) => one.due - other.due);
      if (!next || next[1].due > end) break;
      this.device.moveClockTo(next[1].due);
      this.fire(...next);
      // Promises that the callback has settled go on here, so timers they start still count for
      // the next round.
      await letWork();
    }
    this.device.moveClockTo(end);
    // The timeouts were set before the clock jumped: one of 500 has only 300 left after
    // `pass(200)`.
    for (const [id, timer] of this.running) this.wait(id, timer);
  }

  private wait(id: number, timer: Timer): void {
    clearTimeout(timer.waiting);
    const delay = Math.max(0, timer.due - this.device.now());
    timer.waiting = setTimeout(() => this.fire(id, timer), delay);
    this.running.set(id, timer);
  }

  private fire(id: number, timer: Timer): void {
    // Set up again before the callback runs, so that a repeating timer can stop itself by its id.
    this.stop(id);
    if (timer.every !== null) this.wait(id, { ...timer, due: this.device.now() + timer.every });
    try {
      timer.callback();
    } catch (error) {
      this.onError(error);
    }
  }
}

/** Makes the phone's clock the one that the app reads. */
export function setClock({ global }: Realm, device: Device): void {
  // The device's clock has fractions of a millisecond, a `Date` has none.
  const now = () => Math.floor(device.now());
  global.Date = new Proxy(global.Date as DateConstructor, {
    construct: (Target, args) => Reflect.construct(Target, args.length ? args : [now()]),
    apply: (Target) => new Target(now()).toString(),
    get: (Target, name) => (name === 'now' ? now : Reflect.get(Target, name)),
  });
}
