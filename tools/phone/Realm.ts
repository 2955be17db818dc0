import { createContext, Script } from 'node:vm';
import { removeForeignNames } from './engine';

export type Callback = (...args: unknown[]) => unknown;

/**
 * A JavaScript world of the app's, apart from Node's: `instanceof` knows only what was made in the
 * same world. The native side is written in Node's; all that passes between them passes here.
 */
export class Realm {
  readonly global: Record<string, unknown>;
  readonly evaluate: (code: string, file: string) => unknown;
  private hasEnded = false;
  /** Objects that the app holds and hands back, by what stands behind them, and the other way. */
  private readonly handles = new WeakMap<object, object>();
  private readonly targets = new WeakMap<object, object>();

  constructor() {
    const context = createContext({});
    this.evaluate = (code, file) => new Script(code, { filename: file }).runInContext(context);
    this.global = this.evaluate('globalThis', 'start') as Record<string, unknown>;
    removeForeignNames(this.global);
    Object.assign(this.global.Error as object, { stackTraceLimit: 60 });
  }

  /** Nothing passes any more, neither in nor out: whatever it still asks for, it waits in vain. */
  end(): void {
    this.hasEnded = true;
  }

  /** Makes names global, as native code does before the app's own starts. */
  define(names: Record<string, unknown>): void {
    for (const [name, value] of Object.entries(names)) {
      const descriptor = { value: this.give(value), configurable: true, writable: true };
      Object.defineProperty(this.global, name, descriptor);
    }
  }

  make(type: string, ...args: unknown[]): object {
    return Reflect.construct(this.global[type] as Callback, args);
  }

  /** From now on the app gets this object for the target, and the native side the target for it. */
  bind(handle: object, target: object): object {
    this.handles.set(target, handle);
    this.targets.set(handle, target);
    return handle;
  }

  /** Whether the app has an object that stands for this one. */
  isHeld(target: unknown): boolean {
    return this.handles.has(Object(target));
  }

  /** What the app gets for a value of Node's world; its own values stay as they are. */
  give(value: unknown): unknown {
    if (typeof value === 'function') return this.giveFunction(value as Callback);
    if (typeof value !== 'object' || value === null) return value;
    const handle = this.handles.get(value);
    if (handle) return handle;
    if (value instanceof Promise) return this.givePromise(value);
    if (value instanceof Error) return this.giveError(value);
    if (value instanceof ArrayBuffer) return this.giveBytes(new Uint8Array(value)).buffer;
    if (value instanceof Uint8Array) return this.giveBytes(value);
    const prototype = Object.getPrototypeOf(value);
    if (prototype === Array.prototype) return this.giveList(value as unknown[]);
    if (prototype !== Object.prototype) return value;
    const copy = this.make('Object') as Record<string, unknown>;
    for (const [key, item] of Object.entries(value)) copy[key] = this.give(item);
    return copy;
  }

  /** What the native side gets for a value of the app's. */
  take(value: unknown): unknown {
    if (typeof value === 'function') {
      return (
        this.targets.get(value) ?? ((...args: unknown[]) => this.call(value as Callback, args))
      );
    }
    return typeof value === 'object' && value !== null ? (this.targets.get(value) ?? value) : value;
  }

  private call(callback: Callback, args: unknown[]): unknown {
    if (this.hasEnded) return undefined;
    return this.take(callback(...args.map((item) => this.give(item))));
  }

  private giveFunction(work: Callback): Callback {
    const known = this.handles.get(work);
    if (known) return known as Callback;
    const realm = this;
    function given(this: unknown, ...args: unknown[]): unknown {
      const forever = () => realm.make('Promise', () => undefined);
      if (realm.hasEnded) return forever();
      try {
        return realm.give(
          work.apply(
            realm.take(this),
            args.map((item) => realm.take(item)),
          ),
        );
      } catch (error) {
        if (realm.hasEnded) return forever();
        throw realm.give(error);
      }
    }
    this.bind(given, work);
    return given;
  }

  private giveList(list: readonly unknown[]): unknown {
    const copy = this.make('Array') as unknown[];
    for (const item of list) copy.push(this.give(item));
    return copy;
  }

  private giveBytes(bytes: Uint8Array): Uint8Array {
    const copy = this.make('Uint8Array', bytes.length) as Uint8Array;
    copy.set(bytes);
    return copy;
  }

  private givePromise(promise: Promise<unknown>): unknown {
    return this.make('Promise', (resolve: Callback, reject: Callback) => {
      promise.then(
        (value) => this.hasEnded || resolve(this.give(value)),
        (error) => this.hasEnded || reject(this.give(error)),
      );
    });
  }

  private giveError(error: Error & { code?: string }): unknown {
    const copy = this.make('Error', error.message);
    return error.code === undefined ? copy : Object.assign(copy, { code: error.code });
  }
}
