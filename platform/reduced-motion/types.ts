export interface ReducedMotion {
  isEnabled(): Promise<boolean>;
  /** Returns a function that ends the listening. */
  onChange(listener: (enabled: boolean) => void): () => void;
}
