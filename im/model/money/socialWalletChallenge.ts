import { isRecord } from '@/api/isRecord';
import { parseJson } from '@/api/parseJson';
import { clock } from '@/platform/clock/clock';
import { ownershipExpiry } from '@/wallet/signing/ownershipExpiry';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';
import { hasShape, isBetween, isText, type RecordShape } from '../recordShape';
import { requireSocialWalletExecutionPolicy } from './socialWalletPolicy';

/** A text that the owner's key is to sign. */
export interface SocialWalletChallenge {
  readonly challengeId: string;
  readonly message: string;
  readonly expiresAt: string;
  readonly walletAddressId: number;
  readonly address: string;
}

/** Who signs, and for which service, as the app knows it. */
export interface SocialWalletSigner {
  /** Of messaging. */
  readonly userId: string;
  readonly address: string;
  readonly walletAddressId: number;
  /** These two of the wallet's session. */
  readonly accountId: string;
  readonly deviceId: string;
  readonly environment: string;
  readonly custodyAddress: string;
}

/** By its name in the text: its name in the target. */
const DOMAINS = {
  'social-wallet-open': 'wallet-open',
  'red-packet-send': 'red-packet-send',
  'social-shop-topup': 'shop-topup',
} as const;

const CHALLENGE: RecordShape<SocialWalletChallenge> = {
  challengeId: (value) => isText(value) && /^[\da-f]{64}$/.test(value),
  message: (value) => isText(value) && value.length <= 8192,
  expiresAt: isText,
  walletAddressId: isBetween(1),
  address: isText,
};
/** What somebody wrote into a packet may hold line ends of other kinds. */
const TARGET = /\nTarget: ([^\n]*)\n/;
/** All texts in a target; those before a colon name its fields. */
const TEXTS = /"(?:[^"\\]|\\.)*"(\s*:)?/g;
const SESSION = /\nSession: ([1-9]\d*)\n/;
/** Written in any letter case. */
const ADDRESSES = ['custodyAddress', 'address', 'walletAddress', 'assetToken'];
/** Written as texts or as numbers. */
const IDS = ['accountId', 'deviceId', 'sessionId'];

export function challengeMismatch(): Error {
  return new Error('SOCIAL_WALLET_CHALLENGE_MISMATCH');
}

export function parseSocialWalletChallenge(reply: unknown): SocialWalletChallenge {
  if (!hasShape(reply, CHALLENGE)) throw challengeMismatch();
  const { challengeId, message, expiresAt, walletAddressId, address } = reply;
  return { challengeId, message, expiresAt, walletAddressId, address };
}

/**
 * Fails unless a signature is good for this one thing only. `terms` are what the operation's target
 * holds besides who signs where; addresses in them are in lower case.
 */
export function requireSocialWalletChallenge(
  challenge: SocialWalletChallenge,
  signer: SocialWalletSigner,
  operation: keyof typeof DOMAINS,
  terms: Readonly<Record<string, string | number>>,
): void {
  const { challengeId, message, expiresAt, walletAddressId } = challenge;
  const { accountId, deviceId } = signer;
  const address = signer.address.toLowerCase();
  const sessionId = SESSION.exec(message)?.[1];
  const target = TARGET.exec(message)?.[1];
  const expiry = ownershipExpiry(message, expiresAt);
  const isSound =
    walletAddressId === signer.walletAddressId &&
    challenge.address.toLowerCase() === address &&
    Date.parse(expiresAt) > clock.now();
  if (!isSound || !sessionId || target === undefined || expiry === null) throw challengeMismatch();

  const expected = ownershipMessage(
    OWNERSHIP_TITLES.social,
    { accountId, deviceId, sessionId, addressId: String(walletAddressId), address },
    { operation, target, expiresAt: expiry, challengeId },
  );
  const isAgreed = isTarget(target, {
    domain: `zanthorel.social.${DOMAINS[operation]}`,
    version: 1,
    environment: signer.environment,
    custodyAddress: signer.custodyAddress.toLowerCase(),
    chainId: requireSocialWalletExecutionPolicy().chainId,
    socialUserId: signer.userId,
    accountId,
    deviceId,
    sessionId,
    walletAddressId,
    ...terms,
  });
  if (message !== expected || !isAgreed) throw challengeMismatch();
}

/** The service alone knows the number of the user's social account; all else must be as expected. */
function isTarget(text: string, expected: Readonly<Record<string, string | number>>): boolean {
  const target = parseJson(text);
  if (!isRecord(target)) return false;
  const { socialAccountId, ...fields } = target;
  const names = Object.keys(fields);
  // Of two amounts only the last is read here, but both would be signed.
  const written = [...text.matchAll(TEXTS)].filter(([, colon]) => colon);
  return (
    written.length === Object.keys(target).length &&
    isBetween(1)(socialAccountId) &&
    names.length === Object.keys(expected).length &&
    names.every(
      (name) => Object.hasOwn(expected, name) && plain(name, fields[name]) === expected[name],
    )
  );
}

function plain(name: string, value: unknown): unknown {
  if (IDS.includes(name)) return String(value);
  return ADDRESSES.includes(name) && isText(value) ? value.toLowerCase() : value;
}
