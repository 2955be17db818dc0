/*
 * Tells which text a deposit gets and whether its owner can go on with it. Three sources are asked
 * in order: a payment being sent right now, then what `standings` says of a submitted deposit, and
 * last the stored status. The first that applies decides.
 */
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { clock } from '@/platform/clock/clock';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { usePaymentBeingSent } from '@/wallet/order-payments/usePaymentBeingSent';
import type { ImRedPacketsController } from '../imRedPacketsController';

const STATUS: Readonly<Record<SocialWalletDepositRecord['status'], MessageKey>> = {
  created: 'social.redPacketDepositCreated',
  submitted: 'social.redPacketDepositSubmitted',
  credited: 'social.redPacketDepositCredited',
  review: 'social.redPacketDepositReview',
  reverted: 'social.redPacketDepositReverted',
  mismatch: 'social.redPacketDepositMismatch',
};

interface DepositStatus {
  textKey: MessageKey;
  canContinue: boolean;
}

/** Where a deposit stands, and whether its owner can do something about it. */
export function useDepositStatus(
  { standings }: Pick<ImRedPacketsController, 'standings'>,
  { requestId, status, expiresAt }: SocialWalletDepositRecord,
): DepositStatus {
  // As a hook it must run on every render, so it stands before the first return.
  const isBeingSent = usePaymentBeingSent(requestId);
  if (isBeingSent) return { textKey: 'social.redPacketDepositBeingSent', canContinue: false };
  // Standings count only for 'submitted'; once the record has another status, an old entry is
  // ignored. 'overtaken' ends the matter, while 'unsent' lets the owner continue.
  if (status === 'submitted' && standings[requestId] === 'overtaken') {
    return { textKey: 'social.redPacketDepositOvertaken', canContinue: false };
  }
  if (status === 'submitted' && standings[requestId] === 'unsent') {
    return { textKey: 'social.redPacketDepositUnsent', canContinue: true };
  }
  // Overdue is judged at render time and changes only the text; `canContinue` goes by the status
  // alone.
  const isOverdue = status === 'created' && Date.parse(expiresAt) <= clock.now();
  return {
    textKey: isOverdue ? 'social.redPacketDepositOverdue' : STATUS[status],
    canContinue: status === 'created' || status === 'submitted',
  };
}
