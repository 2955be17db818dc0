export interface ScreenOrientation {
  /** "landscape" lets the user turn the phone to either side, "any" also upright. */
  lock(orientation: 'portrait' | 'landscape' | 'any'): Promise<void>;
}
