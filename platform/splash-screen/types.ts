export interface SplashScreen {
  /** Keeps the picture up until it is hidden; to be called while the app's modules load. */
  hold(): Promise<void>;
  setFade(milliseconds: number): void;
  hide(): Promise<void>;
}
