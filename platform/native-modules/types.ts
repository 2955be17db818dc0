/** Collects evidence about the device and signs with a key of its own. */
export interface DeviceTrust {
  collect(): Promise<unknown>;
  /** Signs the exact text. */
  signChallenge(message: string): Promise<string>;
}

export interface DeviceDiagnostics {
  collect(): Promise<unknown>;
  /** Gives the request body that carries the encrypted report. */
  encrypt(report: string, publicKey: string, purpose: string): Promise<unknown>;
}

/** Draws the system's screen for a call that comes in while the app is closed. */
export interface IncomingCall {
  configureLanguage?(language: string): Promise<void>;
}
