import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';

/** A screen reader can't go to what hasn't slid in yet. */
const SLIDE_IN_MS = 300;

/** Leads a screen reader to the first heading of a layer, and to the one that takes its place. */
export class ReaderGuide {
  #first: HostInstance | null = null;
  #isGuiding = false;
  /** In what the layer covers. */
  #fieldBefore: HostInstance | null = null;
  #timer: ReturnType<typeof setTimeout> | undefined;

  readonly addHeading = (heading: HostInstance | null) => {
    if (!this.#first) {
      this.#first = heading;
      this.#lead();
    }
    return () => {
      if (this.#first === heading) this.#first = null;
    };
  };

  /** The layer is the topmost one until the returned function is called. */
  readonly start = () => {
    this.#fieldBefore = TextInput.State.currentlyFocusedInput();
    this.#isGuiding = true;
    this.#lead();
    return () => {
      this.#isGuiding = false;
      clearTimeout(this.#timer);
    };
  };

  #lead(): void {
    clearTimeout(this.#timer);
    if (!this.#isGuiding) return;
    this.#timer = setTimeout(() => {
      const field = TextInput.State.currentlyFocusedInput();
      const isTyping = field !== null && field !== this.#fieldBefore;
      if (this.#first && !isTyping) AccessibilityInfo.sendAccessibilityEvent(this.#first, 'focus');
    }, SLIDE_IN_MS);
  }
}
