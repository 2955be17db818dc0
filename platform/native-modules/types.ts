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

/** Whose history of the older chat service is meant. */
export interface LegacyImOwner {
  readonly scopeKey: string;
  readonly imUserId: string;
}

/** Reads what the older chat service left on the phone. */
export interface LegacyImHistory {
  listConversations(owner: LegacyImOwner): Promise<unknown>;
  /** A null cursor asks for the newest page. */
  readMessages(
    owner: LegacyImOwner,
    kind: 'private' | 'group',
    targetId: string,
    cursor: string | null,
    pageSize: number,
  ): Promise<unknown>;
  /** Frees what is held for the account; a later read starts afresh. */
  release?(scopeKey: string): Promise<void>;
}
