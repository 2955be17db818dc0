import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';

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
 * What a wallet's owner signs for the stock service. The app writes it itself: a text of the service's
 * own could be good for anything.
 */
export function ownershipMessage(identity: OwnershipIdentity, claim: OwnershipClaim): string {
  return [
    'Zanthorel Pelvastra operation authorization wallet ownership',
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

export function sha256Hex(text: string): string {
  return bytesToHex(sha256(utf8ToBytes(text)));
}
