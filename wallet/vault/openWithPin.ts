import { createQueue } from '@/platform/queue/createQueue';
import { isWrongPin } from './isWrongPin';
import {
  getPinLockoutStatus,
  type PinLockoutStatus,
  recordPinFailure,
  recordPinSuccess,
} from './pinLockout';
import { unlockWithPin } from './unlockWallet';

export type PinOutcome<T = string> =
  | { kind: 'opened'; secret: T }
  /** The passcode was not even tried. */
  | { kind: 'locked'; status: PinLockoutStatus }
  | { kind: 'wrong'; status: PinLockoutStatus }
  | { kind: 'failed' };

const takeTurn = createQueue();

/** Opens a secret with the passcode. */
export function openWithPin(
  walletId: string,
  pin: string,
  open: (masterKey: string) => Promise<string>,
): Promise<PinOutcome> {
  return tryPin(walletId, async () => open(await unlockWithPin(walletId, pin)));
}

/**
 * Runs what needs the right passcode; wrong ones are counted, and too many lock the wallet. One
 * attempt follows the other: together they could all get past a lock that is about to fall.
 */
export function tryPin<T>(walletId: string, attempt: () => Promise<T>): Promise<PinOutcome<T>> {
  return takeTurn(() => judge(walletId, attempt)).catch(() => ({ kind: 'failed' }));
}

async function judge<T>(walletId: string, attempt: () => Promise<T>): Promise<PinOutcome<T>> {
  const status = await getPinLockoutStatus(walletId);
  if (status.kind === 'locked') return { kind: 'locked', status };
  try {
    const secret = await attempt();
    // At worst earlier failures go on counting: what was done is done.
    await recordPinSuccess(walletId).catch(() => undefined);
    return { kind: 'opened', secret };
  } catch (error) {
    if (!isWrongPin(error)) throw error;
    return { kind: 'wrong', status: await recordPinFailure(walletId) };
  }
}
