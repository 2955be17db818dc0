/** Over-the-air updates are not there yet, so no payload is a notice of one. */
export function parseOtaNotice(_payload: unknown): null {
  return null;
}

export async function clearOtaNotifications(): Promise<void> {}
