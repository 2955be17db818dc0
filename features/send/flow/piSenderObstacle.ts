/*
 * Asks whether the sending Pi account is activated and answers with the message key to show, or
 * undefined when nothing stands in the way.
 */
import { Network } from '@/config/network';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { isPiAccountActivated } from '@/wallet/pi/balance';
import type { TransferDraft } from '../transferDraft';

/** A Pi address can't pay before a first payment has opened its account. */
export async function findPiSenderObstacle({
  network,
  fromAccount,
}: Pick<TransferDraft, 'network' | 'fromAccount'>): Promise<MessageKey | undefined> {
  if (network !== Network.PI || !fromAccount) return undefined;
  try {
    const isActivated = await isPiAccountActivated({ address: fromAccount.address, network });
    return isActivated ? undefined : 'token.send.piSenderNotActivated';
  } catch {
    // A failed check gets its own key, so it isn't mistaken for an account that was found
    // inactive.
    return 'token.send.piActivationCheckFailed';
  }
}
