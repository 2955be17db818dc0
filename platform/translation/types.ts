/** What the module answers is checked by whoever asks. Languages are codes as "en" and "zh". */
export interface Translation {
  capabilities(): Promise<unknown>;
  /** The languages whose models are on the phone. */
  downloadedModels(): Promise<unknown>;
  /** The language that a text is in. */
  identify(text: string): Promise<unknown>;
  /**
   * Fetches what the pair still lacks. It rejects at once if it may only use Wi-Fi and there is none: every
   * other translation waits behind it.
   */
  prepare(source: string, target: string, wifiOnly: boolean): Promise<unknown>;
  deleteModel(language: string): Promise<unknown>;
  translate(text: string, source: string, target: string): Promise<unknown>;
}
