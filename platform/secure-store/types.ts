export interface SecureItemPrompt {
  /** Shown by the system when it asks for the biometric check. */
  prompt: string;
}

/**
 * Secrets of this device, under a key that never leaves it.
 * An item written with a prompt asks for a biometric check at every read and write.
 */
export interface SecureStore {
  get(key: string, protection?: SecureItemPrompt): Promise<string | null>;
  /** Resolves once the value outlives the app; after a failure the earlier one stands. */
  set(key: string, value: string, protection?: SecureItemPrompt): Promise<void>;
  /** For what may get lost: with a full disk the value counts until the app ends. */
  setWhileRunning(key: string, value: string): Promise<void>;
  remove(key: string): Promise<void>;
}
