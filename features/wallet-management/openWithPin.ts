import { createQueue } from '@/platform/queue/createQueue';
import { isWrongPin } from '@/wallet/vault/isWrongPin';
import {
  getPinLockoutStatus,
  type PinLockoutStatus,
  recordPinFailure,
  recordPinSuccess,
} from '@/wallet/vault/pinLockout';
import { unlockWithPin } from '@/wallet/vault/unlockWallet';

export type PinOutcome =
  | { kind: 'opened'; secret: string }
  /** The passcode was not even tried. */
  | { kind: 'locked'; status: PinLockoutStatus }
  | { kind: 'wrong'; status: PinLockoutStatus }
  | { kind: 'failed' };

const takeTurn = createQueue();

/**
 * Opens a secret with the passcode; wrong ones are counted, and too many lock the wallet. One
 * attempt follows the other: together they could all get past a lock that is about to fall.
 */
export function openWithPin(
  walletId: string,
  pin: string,
  open: (masterKey: string) => Promise<string>,
): Promise<PinOutcome> {
  return takeTurn(() => tryPin(walletId, pin, open));
}

async function tryPin(
  walletId: string,
  pin: string,
  open: (masterKey: string) => Promise<string>,
): Promise<PinOutcome> {
  try {
    const status = await getPinLockoutStatus(walletId);
    if (status.kind === 'locked') return { kind: 'locked', status };
    const masterKey = await unlockWithPin(walletId, pin).catch(nullWhenWrong);
    if (masterKey === null) return { kind: 'wrong', status: await recordPinFailure(walletId) };
    const secret = await open(masterKey);
    await recordPinSuccess(walletId);
    return { kind: 'opened', secret };
  } catch {
    return { kind: 'failed' };
  }
}

function nullWhenWrong(error: unknown): null {
  if (isWrongPin(error)) return null;
  throw error;
}
