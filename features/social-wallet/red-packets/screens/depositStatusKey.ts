/*
 * Picks the message for a deposit's stored status, with one exception for a created deposit whose
 * time has run out.
 */
import type { SocialWalletDepositRecord } from '@/im/model/money/depositRecord';
import { clock } from '@/platform/clock/clock';
import type { MessageKey } from '@/ui/i18n/messageKeys';

const STATUS: Readonly<Record<SocialWalletDepositRecord['status'], MessageKey>> = {
  created: 'social.redPacketDepositCreated',
  submitted: 'social.redPacketDepositSubmitted',
  credited: 'social.redPacketDepositCredited',
  review: 'social.redPacketDepositReview',
  reverted: 'social.redPacketDepositReverted',
  mismatch: 'social.redPacketDepositMismatch',
};

export function depositStatusKey({ status, expiresAt }: SocialWalletDepositRecord): MessageKey {
  // The moment of expiry itself already counts as overdue. A date that can't be parsed gives NaN,
  // which compares false and leaves the plain status.
  const isOverdue = status === 'created' && Date.parse(expiresAt) <= clock.now();
  return isOverdue ? 'social.redPacketDepositOverdue' : STATUS[status];
}
