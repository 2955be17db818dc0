/**
 * What a flight is for. Polls keep nobody from anything; what changes something is brought to its end though
 * the user has left.
 */
export type FlightPurpose = 'poll' | 'read' | 'change' | 'send';

interface FlightHost {
  /** Whether the user is looking. */
  readonly isUsable: () => boolean;
  /** Whether the user may still see what they saw. */
  readonly isAdmitted: () => boolean;
  readonly isSameUser: () => boolean;
  readonly onBegin: (purpose: FlightPurpose) => void;
  readonly onFailure: (error: unknown) => void;
  readonly onEnd: () => void;
}

export interface CommunityFlight {
  readonly signal: AbortSignal;
  /** Whether what it brings is still wanted. */
  readonly counts: () => boolean;
}

type Task = (flight: CommunityFlight) => Promise<void>;

/** One conversation's requests: one at a time, whatever it is for. */
export class CommunityFlights {
  #running: { readonly purpose: FlightPurpose; readonly abort: AbortController } | undefined;
  #landed: Promise<unknown> = Promise.resolve();
  #turn: Promise<void> = Promise.resolve();

  constructor(private readonly host: FlightHost) {}

  get isBusy(): boolean {
    return this.#running !== undefined;
  }

  /**
   * Waits until nothing is under way: another flight may follow the one that lands. Of several who wait, each
   * can begin its own before the next one looks.
   */
  idle(): Promise<void> {
    this.#turn = this.#turn.then(async () => {
      while (this.#running) await this.#landed;
    });
    return this.#turn;
  }

  /** Tells whether the task was done, and its outcome still wanted. It isn't begun while another one runs. */
  async perform(purpose: FlightPurpose, task: Task): Promise<boolean> {
    const { isUsable, isAdmitted } = this.host;
    // What was asked for before the user left is still done.
    if (this.#running || !(isForLooking(purpose) ? isUsable() : isAdmitted())) return false;
    const abort = new AbortController();
    this.#running = { purpose, abort };
    const run = this.#run(purpose, abort.signal, task);
    this.#landed = run;
    return run;
  }

  abort(): void {
    this.#running?.abort.abort();
  }

  /** Ends what nobody misses once the user has left. */
  abortReading(): void {
    if (this.#running && isForLooking(this.#running.purpose)) this.abort();
  }

  async #run(purpose: FlightPurpose, signal: AbortSignal, task: Task): Promise<boolean> {
    const { isUsable, isSameUser, onBegin, onFailure, onEnd } = this.host;
    const counts = () => !signal.aborted && (isForLooking(purpose) ? isUsable() : isSameUser());
    onBegin(purpose);
    try {
      await task({ signal, counts });
      return counts();
    } catch (error) {
      if (counts()) onFailure(error);
      return false;
    } finally {
      this.#running = undefined;
      onEnd();
    }
  }
}

function isForLooking(purpose: FlightPurpose): boolean {
  return purpose === 'poll' || purpose === 'read';
}
