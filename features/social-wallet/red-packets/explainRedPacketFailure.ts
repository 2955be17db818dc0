/*
 * Turns whatever a failed operation has thrown into the text that the user is shown. The message
 * of an Error serves as a code and is looked up in one table; a code that isn't listed there ends
 * as the general error. `run` in the core puts the result into the view, and its check for
 * failures after the app was left compares it with two of these texts.
 */
import { lookUp } from '@/api/lookUp';
import type { RedPacketError } from './imRedPacketsController';

/**
 * Shared by three codes. If the app was left meanwhile, a failure with this text isn't shown,
 * unless it is a `RedPacketApiError`.
 */
const CHANGED = 'social.redPacketAuthorizationChanged';

const TEXTS: Readonly<Record<string, RedPacketError>> = {
  SOCIAL_WALLET_DEPOSIT_PENDING: 'social.redPacketDepositExisting',
  SOCIAL_WALLET_DEPOSIT_OTHER_PAYER: 'social.redPacketDepositOtherPayer',
  SOCIAL_WALLET_DEPOSIT_REFUSED: 'social.redPacketDepositRefused',
  SOCIAL_WALLET_DEPOSIT_INTENT_INVALID: 'social.redPacketDepositUnreadable',
  SOCIAL_WALLET_DEPOSIT_BROADCAST_UNKNOWN: 'social.redPacketDepositUnknown',
  SOCIAL_WALLET_DEPOSIT_BALANCE_INSUFFICIENT: 'social.redPacketDepositBalanceLow',
  SOCIAL_WALLET_DEPOSIT_GAS_INSUFFICIENT: 'social.redPacketDepositGasLow',
  SOCIAL_WALLET_DEPOSIT_RPC_UNAVAILABLE: 'social.redPacketDepositRpc',
  SOCIAL_WALLET_WRONG_SPEND_WALLET: 'social.redPacketWrongWallet',
  SOCIAL_WALLET_CANNOT_SIGN: 'social.redPacketCannotSign',
  WALLET_OWNERSHIP_WALLET_CANNOT_SIGN: 'social.redPacketCannotSign',
  WALLET_OWNERSHIP_SIGNER_MISMATCH: 'social.redPacketWrongWallet',
  SOCIAL_WALLET_CHALLENGE_MISMATCH: 'social.redPacketAuthorizationMismatch',
  SOCIAL_WALLET_CHALLENGE_EXPIRED: 'social.redPacketAuthorizationExpired',
  SOCIAL_WALLET_SCOPE_CHANGED: CHANGED,
  RED_PACKET_SCOPE_CHANGED: CHANGED,
  NATIVE_IM_IDENTITY_STALE: CHANGED,
  SOCIAL_WALLET_WALLET_NOT_BOUND: 'social.redPacketWalletUnbound',
  RECOVERY_SEND_BUSY: 'social.redPacketSendBusy',
  RED_PACKET_PASSWORD: 'social.redPacketPasswordWrong',
  RED_PACKET_PASSWORD_LOCKED: 'social.redPacketPasswordLocked',
};

export function explainRedPacketFailure(failure: unknown): RedPacketError {
  // The whole message has to equal a key, so added words would lose the specific text.
  const code = failure instanceof Error ? failure.message : '';
  return lookUp(TEXTS, code) ?? 'social.redPacketError';
}
