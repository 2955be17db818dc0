export interface ScreenCapture {
  prevent(tag: string): Promise<void>;
  allow(tag: string): Promise<void>;
  /** Gives a function that ends the subscription. */
  onScreenshot(listener: () => void): () => void;
}
