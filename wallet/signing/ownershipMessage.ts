import type { OWNERSHIP_TITLES } from './ownershipTexts';

/** Who signs, and in which session of which device. */
export interface OwnershipIdentity {
  accountId: string;
  deviceId: string;
  sessionId: string;
  /** The registry's id of the address. */
  addressId: string;
  /** As the message is to hold it. */
  address: string;
}

interface OwnershipClaim {
  operation: string;
  /** Names the one thing that the signature is good for. */
  target: string;
  /** As it was received. */
  expiresAt: string;
  challengeId: string;
}

/**
 * What a wallet's owner signs for one of the app's own services. The app writes it itself: a text of
 * the service's own could be good for anything.
 */
export function ownershipMessage(
  title: (typeof OWNERSHIP_TITLES)[keyof typeof OWNERSHIP_TITLES],
  identity: OwnershipIdentity,
  claim: OwnershipClaim,
): string {
  return [
    title,
    `Operation: ${claim.operation}`,
    `Target: ${claim.target}`,
    `Account: ${identity.accountId}`,
    `Device: ${identity.deviceId}`,
    `Session: ${identity.sessionId}`,
    `Wallet address ID: ${identity.addressId}`,
    'Namespace: evm',
    `Address: ${identity.address}`,
    `Expires: ${claim.expiresAt}`,
    `Challenge: ${claim.challengeId}`,
  ].join('\n');
}
