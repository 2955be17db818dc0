/*
 * Ties a wallet signature to one red packet. The parser takes the password salt from the reply and
 * leaves the other fields to the shared wallet parser. The check then rebuilds the expected terms
 * from the user's own request, adds a digest made with that salt, and lets the shared check
 * compare them with the text.
 */
import { isRecord } from '@/api/isRecord';
import { sha256Hex } from '@/wallet/signing/sha256Hex';
import type { RedPacketDraftInput } from './redPacketRecords';
import {
  challengeMismatch,
  parseSocialWalletChallenge,
  requireSocialWalletChallenge,
  type SocialWalletChallenge,
  type SocialWalletSigner,
} from './socialWalletChallenge';
import { SOCIAL_WALLET_ASSETS } from './socialWalletPolicy';
import { formatSocialWalletUnits, parseSocialWalletUnits } from './socialWalletUnits';

export interface RedPacketChallenge extends SocialWalletChallenge {
  readonly passwordSalt: string;
}

/**
 * Exactly 64 hex digits, which is 32 bytes; capitals are refused.
 */
const SALT = /^[\da-f]{64}$/;

export function parseRedPacketChallenge(reply: unknown): RedPacketChallenge {
  const passwordSalt = isRecord(reply) ? reply.passwordSalt : undefined;
  if (typeof passwordSalt !== 'string' || !SALT.test(passwordSalt)) throw challengeMismatch();
  return { ...parseSocialWalletChallenge(reply), passwordSalt };
}

/** Fails unless a signature is good for this very packet. The text names its password by a digest. */
export function requireRedPacketChallenge(
  challenge: RedPacketChallenge,
  signer: SocialWalletSigner,
  request: RedPacketDraftInput,
): void {
  // The password is split off so that `terms` cannot carry it in the clear. A packet without one
  // is digested with an empty password.
  const { password = '', amount, ...terms } = request;
  const { passwordSalt } = challenge;
  const { tokenAddress, packetDecimals } = SOCIAL_WALLET_ASSETS[request.asset];
  // Parsed and formatted again below, so a typed "1.5" USDT is expected as "1.50".
  const units = parseSocialWalletUnits(amount, request.asset);
  if (units === undefined) throw challengeMismatch();
  requireSocialWalletChallenge(challenge, signer, 'red-packet-send', {
    ...terms,
    amount: formatSocialWalletUnits(units, request.asset),
    walletAddress: signer.address.toLowerCase(),
    assetToken: tokenAddress,
    assetScale: packetDecimals,
    password: '',
    passwordSalt,
    passwordDigest: sha256Hex(`${passwordSalt}\0${password}`),
  });
}
