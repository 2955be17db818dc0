/*
 * Checks an untyped challenge for trusting or revoking an installation against what the caller
 * expects. The shape comes first, then lifetime, ids and scope, and last the whole message is
 * rebuilt and compared. Each check that fails here throws the same error, so a caller learns that
 * the challenge doesn't fit but not why.
 */
import { isRecord } from '@/api/isRecord';
import type { WalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { clock } from '@/platform/clock/clock';
import { ownershipExpiry } from '@/wallet/signing/ownershipExpiry';
import { ownershipMessage } from '@/wallet/signing/ownershipMessage';
import { OWNERSHIP_TITLES } from '@/wallet/signing/ownershipTexts';

export type DeviceTrustAction = 'trust' | 'revoke';

export interface DeviceTrustActionRequest {
  /** The registry's id of the signing address. */
  walletAddressId: string;
  targetDeviceId: string;
  action: DeviceTrustAction;
}

export interface DeviceTrustActionChallenge extends DeviceTrustActionRequest {
  challengeId: string;
  message: string;
  expiresAt: string;
}

interface ExpectedDeviceTrust extends DeviceTrustActionRequest {
  owner: Pick<WalletCoreSessionScope, 'accountId' | 'deviceId' | 'sessionId' | 'terminalStatus'>;
  /** In lower case. */
  normalizedAddress: string;
}

/**
 * Ten minutes, inclusive: with now at 1_000_000, an expiry at 1_600_000 passes and one at
 * 1_600_001 fails.
 */
const MAX_LIFETIME_MS = 600_000;
/**
 * Decimal text without a leading zero, so "0" and "007" fail. It stays text because 20 digits are
 * more than a number holds exactly.
 */
const ID = /^[1-9]\d{0,19}$/;
const CHALLENGE_ID = /^[\da-f]{64}$/;
/**
 * Lower case only: an address in mixed case has to be normalized by the caller first.
 */
const ADDRESS = /^0x[\da-f]{40}$/;

/** Fails unless a signature is good for this change of this installation only. */
export function validateDeviceTrustActionChallenge(
  challenge: unknown,
  expected: ExpectedDeviceTrust,
  now = clock.now(),
): asserts challenge is DeviceTrustActionChallenge {
  const { walletAddressId, targetDeviceId, action, owner, normalizedAddress } = expected;
  const { accountId, deviceId, sessionId, terminalStatus } = owner;
  if (!isRecord(challenge) || !accountId || !deviceId || !sessionId) throw mismatch();
  const { challengeId, message, expiresAt } = challenge;
  const isText =
    typeof challengeId === 'string' && typeof message === 'string' && typeof expiresAt === 'string';
  if (!isText) throw mismatch();
  const expiry = ownershipExpiry(message, expiresAt);
  // An unreadable date gives NaN, which fails both comparisons below and so is rejected.
  const lifetime = Date.parse(expiresAt) - now;
  const isSound =
    lifetime > 0 &&
    lifetime <= MAX_LIFETIME_MS &&
    CHALLENGE_ID.test(challengeId) &&
    ID.test(walletAddressId) &&
    ID.test(targetDeviceId) &&
    terminalStatus === null &&
    challenge.walletAddressId === walletAddressId &&
    challenge.targetDeviceId === targetDeviceId &&
    challenge.action === action &&
    ADDRESS.test(normalizedAddress);
  if (!isSound || expiry === null) throw mismatch();
  // Built from the expected values; the challenge itself adds only its id and expiry. Revoking
  // installation 12 gives the operation "device-revoke" and the target "device:12".
  const text = ownershipMessage(
    OWNERSHIP_TITLES.device,
    { accountId, deviceId, sessionId, addressId: walletAddressId, address: normalizedAddress },
    {
      operation: `device-${action}`,
      target: `device:${targetDeviceId}`,
      expiresAt: expiry,
      challengeId,
    },
  );
  if (message !== text) throw mismatch();
}

function mismatch(): Error {
  return new Error('DEVICE_TRUST_CHALLENGE_SCOPE_MISMATCH');
}
