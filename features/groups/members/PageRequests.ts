/** What a page asks of the service: only the latest request counts, and none once the page is left. */
export class PageRequests {
  #isOpen = false;
  #latest?: AbortController;

  constructor(private readonly isCurrent: () => boolean) {}

  get isWanted(): boolean {
    return this.#isOpen && this.isCurrent();
  }

  open(): void {
    this.#isOpen = true;
  }

  close(): void {
    this.#isOpen = false;
    this.#latest?.abort();
  }

  begin(): AbortSignal {
    this.#latest?.abort();
    this.#latest = new AbortController();
    return this.#latest.signal;
  }

  counts(signal: AbortSignal): boolean {
    return !signal.aborted && this.isWanted;
  }
}
