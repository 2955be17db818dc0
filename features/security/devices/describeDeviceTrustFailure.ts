import type { MessageKey } from '@/ui/i18n/messageKeys';

/** The user closed the prompt. */
const CANCELLED = ['SOCIAL_WALLET_AUTH_CANCELLED', 'WALLET_OWNERSHIP_AUTH_CANCELLED'];

/** The selected account isn't one that can sign for the messaging account. */
const WRONG_WALLET = [
  'SOCIAL_WALLET_WALLET_NOT_BOUND',
  'SOCIAL_WALLET_CANNOT_SIGN',
  'SOCIAL_WALLET_WRONG_SPEND_WALLET',
];

/** Null when there is nothing to tell. */
export function describeDeviceTrustFailure(failure: unknown): MessageKey | null {
  const code = failure instanceof Error ? failure.message : '';
  if (CANCELLED.includes(code)) return null;
  return WRONG_WALLET.includes(code) ? 'deviceTrust.walletRequired' : 'deviceTrust.error';
}
