interface BackgroundUnreadEvent {
  accountId: string;
  eventId: string;
}

/** Messaging counts nothing in the background yet, so no payload is an unread event. */
export function parseBackgroundUnreadSyncPayload(_payload: unknown): BackgroundUnreadEvent | null {
  return null;
}

export async function applyBackgroundUnreadSync(_event: BackgroundUnreadEvent): Promise<void> {}

export async function syncBackgroundPrivateUnreadBadge(
  _event: BackgroundUnreadEvent,
): Promise<void> {}

/** Calls back with the account whose counts have changed. */
export function subscribeBackgroundUnreadTotal(_listener: (accountId: string) => void): () => void {
  return () => {};
}

export async function getBackgroundUnreadForWallet(
  _accountId: string,
  _address: string,
): Promise<number> {
  return 0;
}
