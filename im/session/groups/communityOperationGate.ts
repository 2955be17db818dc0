/** One operation that runs for its owner, who is told apart by identity. */
export interface CommunityFlight {
  readonly owner: unknown;
  readonly abort: AbortController;
}

/** Lets a screen run one operation at a time: another owner's ends the one before. */
export class CommunityOperationGate {
  #running: CommunityFlight | undefined;

  /** Undefined while one of the same owner runs. */
  begin(owner: unknown): CommunityFlight | undefined {
    if (this.#running?.owner === owner) return undefined;
    this.#running?.abort.abort();
    this.#running = { owner, abort: new AbortController() };
    return this.#running;
  }

  finish(flight: CommunityFlight): void {
    if (this.#running === flight) this.#running = undefined;
  }

  cancel(owner: unknown): void {
    if (this.#running?.owner !== owner) return;
    this.#running?.abort.abort();
    this.#running = undefined;
  }
}
