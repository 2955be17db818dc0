/** What a test may change about the world around the phone, at any time. */
export class Conditions {
  /** Addresses that nobody asked about before hold test coins. */
  gifts = true;
  /** Since then chains take transactions, but make no blocks. */
  miningHeldSince: number | null = null;
  private clockAhead = 0;

  holdMining(): void {
    this.miningHeldSince ??= Date.now();
  }

  releaseMining(): void {
    this.miningHeldSince = null;
  }

  /** The time by which the services live; chains keep to the real one. */
  now(): number {
    return Date.now() + this.clockAhead;
  }

  /** The clock goes on from there. */
  setClock(time: number | string): void {
    this.clockAhead = new Date(time).getTime() - Date.now();
  }
}
