import type { AppRun } from '../NativeSide';
import { type Callback, Realm } from '../Realm';
import { type Copy, copyOf } from './copies';

const APP = 1;

/**
 * The app's runtime and the second one, on which animations and gestures run. That one gets copies:
 * what a worklet reaches for must have come along, or it fails here as on the phone.
 */
export class Runtimes {
  readonly ui = new Realm();

  constructor(private readonly run: AppRun) {}

  get app(): Realm {
    return this.run.realm;
  }

  find(id: number): Realm {
    return id === APP ? this.app : this.ui;
  }

  /** Runs a worklet and gives what its answer refers to. */
  runNow(realm: Realm, worklet: unknown, caller: Realm): unknown {
    const work = copyOf(worklet)(realm) as Callback;
    return copyOf(this.guard(realm, () => work()))(caller);
  }

  runLater(realm: Realm, copy: Copy): void {
    this.later(realm, () => (copy(realm) as Callback)());
  }

  later(realm: Realm, work: () => unknown): void {
    this.run.timers.start(() => {
      try {
        this.guard(realm, work);
        const finish = realm.global.__callMicrotasks as Callback | undefined;
        finish?.();
      } catch {
        // Reported where it was thrown.
      }
    });
  }

  guard<T>(realm: Realm, work: () => T): T {
    try {
      return work();
    } catch (error) {
      this.run.report.add(error, realm === this.ui ? 'In a worklet: ' : '');
      throw error;
    }
  }
}
