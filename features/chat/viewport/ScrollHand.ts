import { clock } from '@/platform/clock/clock';

/** A list that a hand has set going goes on for as long as its scroll events follow each other. */
const PAUSE_MS = 200;

/** Tells the user's own scrolling from that of a list whose rows find their heights. */
export class ScrollHand {
  #isDragging = false;
  #lastAt = Number.NEGATIVE_INFINITY;

  /** Whether what scrolls now does so by the user's hand. */
  get isActive(): boolean {
    return this.#isDragging || clock.monotonicNow() - this.#lastAt < PAUSE_MS;
  }

  /** A wheel, a key, or a scroll event of its momentum. */
  readonly move = (): void => {
    this.#lastAt = clock.monotonicNow();
  };

  drag(isDragging: boolean): void {
    this.#isDragging = isDragging;
    this.move();
  }
}
