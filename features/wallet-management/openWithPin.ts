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

/** Opens a secret with the passcode; wrong ones are counted, and too many lock the wallet. */
export async function openWithPin(
  walletId: string,
  pin: string,
  open: (masterKey: string) => Promise<string>,
): Promise<PinOutcome> {
  try {
    const status = await getPinLockoutStatus(walletId);
    if (status.kind === 'locked') return { kind: 'locked', status };
    const secret = await open(await unlockWithPin(walletId, pin));
    await recordPinSuccess(walletId);
    return { kind: 'opened', secret };
  } catch (error) {
    if (!(error instanceof Error) || error.message !== 'WRONG_PIN') return { kind: 'failed' };
    return { kind: 'wrong', status: await recordPinFailure(walletId) };
  }
}
