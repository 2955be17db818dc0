import { ImConnectionStatus } from '../model/imEnums';

let status: ImConnectionStatus | null = null;
let revision = 0;

/** Tells one period of the connection from the next: whoever must not mix two compares it. */
export function getImConnectionRevision(): number {
  return revision;
}

export function isImConnected(): boolean {
  return status === ImConnectionStatus.CONNECTED;
}

/** The user has opened messaging on another phone since. */
export function isImDisplaced(): boolean {
  return status === ImConnectionStatus.KICKED_OFFLINE_BY_OTHER_CLIENT;
}

export function updateImConnectionStatus(next: ImConnectionStatus): void {
  if (next !== status) revision += 1;
  status = next;
}

export function resetImConnectionStatus(): void {
  revision += 1;
  status = null;
}
