import type { Callback } from './Realm';

/** The classes that Expo's native core gives the app; its modules and their objects extend them. */
export class EventEmitter {
  /**
   * A set for each event: a listener added twice is called once, and removing it once is enough.
   */
  private readonly listeners = new Map<string, Set<Callback>>();

  addListener(event: string, listener: Callback): { remove(): void } {
    const known = this.listeners.get(event) ?? new Set();
    this.listeners.set(event, known.add(listener));
    return { remove: () => this.removeListener(event, listener) };
  }

  removeListener(event: string, listener: Callback): void {
    this.listeners.get(event)?.delete(listener);
  }

  removeAllListeners(event: string): void {
    this.listeners.delete(event);
  }

  removeSubscription(subscription: { remove(): void }): void {
    subscription.remove();
  }

  listenerCount(event: string): number {
    return this.listeners.get(event)?.size ?? 0;
  }

  emit(event: string, ...args: unknown[]): void {
    // Goes through a copy, so a listener may remove itself or add others while the event is being
    // sent. One added meanwhile first hears the next event, and one removed meanwhile still hears
    // this one.
    for (const listener of [...(this.listeners.get(event) ?? [])]) listener.apply(this, args);
  }
}

export class NativeModule extends EventEmitter {}

export class SharedObject extends EventEmitter {
  release(): void {}
}

export class SharedRef extends SharedObject {}
