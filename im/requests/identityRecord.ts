/*
 * Turns the service's unknown answers into typed identities and challenges. An identity is checked
 * from its flags to its wallets and then to how the two fit together, and throws when anything is
 * off; a challenge gives null instead, which leaves the error to the caller. Addresses are
 * compared by `socialAddressKey`, so two spellings of one address count as the same wallet.
 */
import { isRecord } from '@/api/isRecord';
import { clock } from '@/platform/clock/clock';
import {
  type SocialWalletAddress,
  socialAddressKey,
  validSocialWalletAddress,
} from '@/wallet/signing/socialWalletAddress';
import { textOrNone } from '../model/fieldChecks';
import { isDateText, isFilledText } from './answers';

export interface ImIdentityWallet extends SocialWalletAddress {
  readonly verifiedAt: string;
}

interface ImIdentityFlags {
  readonly connected: boolean;
  /** Only in the answer that ends the preparation of a new wallet's identity. */
  readonly prepared?: true;
  /** It belongs to the device and has no wallet yet. */
  readonly deviceIdentity?: boolean;
  /** An earlier identity may be recovered onto it. */
  readonly recoveryAllowed?: boolean;
}

interface ImIdentityFields extends ImIdentityFlags {
  readonly userId?: string;
  readonly wallets: readonly ImIdentityWallet[];
  /** For `getImPublicUid`. */
  readonly publicUid?: string;
  readonly invitationCode?: string;
}

export interface ConnectedImIdentity extends ImIdentityFields {
  readonly connected: true;
  readonly socialUid: string;
}

interface UnconnectedImIdentity extends ImIdentityFields {
  readonly connected: false;
  readonly socialUid?: undefined;
}

/** Who the device is to the messaging service, and the wallets that have proved it. */
export type ImIdentity = ConnectedImIdentity | UnconnectedImIdentity;

/** What a wallet signs to prove an identity. */
export interface ImIdentityChallenge extends SocialWalletAddress {
  readonly challengeId: string;
  /** Signed exactly as received. */
  readonly message: string;
  readonly expiresAt: string;
  /** The identity that the proof will lead to, where that is known. */
  readonly targetSocialUid?: string;
}

/**
 * A longer list makes the whole answer invalid; it isn't cut short.
 */
const MAX_WALLETS = 20;

/**
 * Builds a new record from the known fields, so anything else at the top level of the answer is
 * dropped. The wallets are passed on as they came.
 */
export function validateImIdentity(answer: unknown): ImIdentity {
  if (!isRecord(answer) || !hasValidFlags(answer)) throw invalidImIdentity();
  const { connected, socialUid, wallets, prepared, deviceIdentity, recoveryAllowed } = answer;
  if (!areIdentityWallets(wallets)) throw invalidImIdentity();
  const fields = {
    userId: textOrNone(answer.userId),
    publicUid: textOrNone(answer.publicUid),
    invitationCode: textOrNone(answer.invitationCode),
    wallets,
    prepared,
    deviceIdentity,
    recoveryAllowed,
  };
  const hasWallets = wallets.length > 0;
  // Exactly one of the two must hold: it has wallets, or it is the device's own. No wallets and no
  // flag gives false !== false, one wallet with the flag gives true !== true, and both are
  // refused.
  if (connected && isFilledText(socialUid) && hasWallets !== (deviceIdentity === true)) {
    return { ...fields, connected, socialUid };
  }
  // A missing, null or empty id is fine here and is left out of the result; "ZP1" on an
  // unconnected answer is refused.
  if (!connected && !socialUid && !hasWallets) return { ...fields, connected };
  throw invalidImIdentity();
}

export function invalidImIdentity(): Error {
  return new Error('NATIVE_IM_IDENTITY_INVALID_RESPONSE');
}

export function identityIncludesWallet({ wallets }: ImIdentity, address: string): boolean {
  const key = socialAddressKey(address);
  // An address without a key must match nothing; without the null check it would equal any wallet
  // that has none either.
  return key !== null && wallets.some((wallet) => socialAddressKey(wallet.address) === key);
}

/** Null for one that can't be signed, or no longer. */
export function parseImIdentityChallenge(answer: unknown): ImIdentityChallenge | null {
  if (!isRecord(answer) || !isSocialWalletAddress(answer)) return null;
  const { challengeId, message, namespace, address, expiresAt, targetSocialUid } = answer;
  // The expiry is checked again after signing, because the user's prompt comes in between.
  if (!isFilledText(challengeId) || !isFilledText(message) || !isFutureDate(expiresAt)) return null;
  const challenge = { challengeId, message, namespace, address, expiresAt };
  if (targetSocialUid === undefined || targetSocialUid === null) return challenge;
  // A target that is present but blank or not text spoils the whole challenge. Taken as unknown,
  // it would switch off the later check of which identity the proof led to.
  return isFilledText(targetSocialUid) ? { ...challenge, targetSocialUid } : null;
}

/**
 * A date equal to the present no longer counts as future.
 */
export function isFutureDate(value: unknown): value is string {
  return isDateText(value) && Date.parse(value) > clock.now();
}

function hasValidFlags(
  answer: Readonly<Record<string, unknown>>,
): answer is Readonly<Record<string, unknown>> & ImIdentityFlags {
  // `prepared` may be true or absent, but not false. `recoveryAllowed` needs `deviceIdentity`,
  // which in turn needs `connected`, and a null flag is refused because its type is "object".
  const { connected, prepared, deviceIdentity, recoveryAllowed } = answer;
  return (
    typeof connected === 'boolean' &&
    [deviceIdentity, recoveryAllowed].every((flag) =>
      ['undefined', 'boolean'].includes(typeof flag),
    ) &&
    (prepared === undefined || (prepared === true && connected && deviceIdentity !== true)) &&
    (deviceIdentity !== true || connected) &&
    (recoveryAllowed !== true || deviceIdentity === true)
  );
}

function areIdentityWallets(value: unknown): value is ImIdentityWallet[] {
  if (!Array.isArray(value) || value.length > MAX_WALLETS) return false;
  const areValid = value.every(
    (wallet) => isRecord(wallet) && isSocialWalletAddress(wallet) && isDateText(wallet.verifiedAt),
  );
  // The entries must be known to be valid before this line takes them apart, as a null among them
  // would throw. Duplicates shrink the set: two spellings of one address give size 1 against
  // length 2.
  return (
    areValid && new Set(value.map(({ address }) => socialAddressKey(address))).size === value.length
  );
}

/**
 * The address must fit its namespace: an EVM address under "tron" is refused.
 */
function isSocialWalletAddress(
  record: Readonly<Record<string, unknown>>,
): record is Readonly<Record<string, unknown>> & SocialWalletAddress {
  const { namespace, address } = record;
  return typeof namespace === 'string' && validSocialWalletAddress(namespace, address);
}
