/** For work of which only the newest piece counts. */
export class LatestWork {
  #newest = 0;

  /** Ends earlier work. Gives what tells whether this piece still counts, and `isCurrent` still holds. */
  begin(isCurrent: () => boolean): () => boolean {
    this.end();
    const own = this.#newest;
    return () => own === this.#newest && isCurrent();
  }

  /** What has begun counts no more. */
  end(): void {
    this.#newest += 1;
  }
}
