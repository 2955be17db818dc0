/** A controller's state, as `useSyncExternalStore` reads it. */
export abstract class StateHolder<State extends object> {
  readonly #listeners = new Set<() => void>();
  #state: State;

  constructor(start: State) {
    this.#state = start;
  }

  /**
   * A field and not a method, so it can be passed on without its object and stays the same
   * function; a new one on each render would make React subscribe again.
   */
  readonly subscribe = (listener: () => void): (() => void) => {
    this.#listeners.add(listener);
    return () => this.#listeners.delete(listener);
  };

  readonly getState = (): State => this.#state;

  protected change(changes: Partial<State>): void {
    const state = this.#state;
    const names = Object.keys(changes) as (keyof State)[];
    // Keeps the same state object when no value differs, so nobody is told and nothing renders.
    if (names.every((name) => changes[name] === state[name])) return;
    this.#state = { ...state, ...changes };
    // Goes through a copy, so listeners may come or go during the round.
    for (const listener of [...this.#listeners]) listener();
  }
}
