/** Runs one action later; starting it anew calls the earlier one off. */
export class RestartableTimer {
  private handle: ReturnType<typeof setTimeout> | null = null;

  get isRunning(): boolean {
    return this.handle !== null;
  }

  start(delayMs: number, action: () => void): void {
    this.stop();
    this.handle = setTimeout(() => {
      this.handle = null;
      action();
    }, delayMs);
  }

  stop(): void {
    if (this.handle !== null) clearTimeout(this.handle);
    this.handle = null;
  }
}
