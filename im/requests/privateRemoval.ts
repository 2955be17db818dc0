import { clock } from '@/platform/clock/clock';
import { createSignal } from '@/platform/signal/createSignal';

/** A private chat that the user has just removed; all times but the last are ISO 8601. */
export interface PrivateRemovalEvent {
  readonly removedAt: string;
  readonly undoUntil: string;
  readonly serverNow: string;
  readonly targetId: string;
  /** Who removed it. */
  readonly userId: string;
  /** Counts the accounts since the start of messaging. */
  readonly generation: number;
  /** In milliseconds. */
  readonly receivedAt: number;
}

let latest: PrivateRemovalEvent | null = null;
const changes = createSignal();

export function recordPrivateRemoval(removal: Omit<PrivateRemovalEvent, 'receivedAt'>): void {
  replace({ ...removal, receivedAt: clock.now() });
}

/** The latest removal, for as long as it may be undone. */
export function readPrivateRemoval(): PrivateRemovalEvent | null {
  return latest;
}

export const subscribePrivateRemoval = changes.subscribe;

/** Leaves a removal that came later. */
export function clearPrivateRemoval(removal: PrivateRemovalEvent): void {
  if (removal === latest) replace(null);
}

function replace(next: PrivateRemovalEvent | null): void {
  latest = next;
  changes.emit();
}
