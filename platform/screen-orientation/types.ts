export interface ScreenOrientation {
  /** "landscape" lets the user turn the phone to either side. */
  lock(orientation: 'portrait' | 'landscape'): Promise<void>;
}
