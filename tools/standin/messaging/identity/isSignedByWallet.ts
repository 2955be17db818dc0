/*
 * Checks whether a wallet signed a message: tron is worked out here by recovering the signer from
 * a hash, and everything else goes to isSignedBy.
 */
import { type Hex, isHex, keccak256, recoverAddress, stringToHex } from 'viem';
import { toHexAddress } from '../../services/tron/tronAddress';
import { isSignedBy } from '../../wallet-core/wallets';
import type { WalletKey } from './Identities';

/** Each chain puts its own words before a message that a wallet signs. */
export async function isSignedByWallet(
  { namespace, address }: WalletKey,
  message: string,
  signature: string,
): Promise<boolean> {
  if (namespace !== 'tron') return isSignedBy(address, message, signature);
  if (!isHex(signature)) return false;
  // The length counts bytes, not characters: 'é' adds 2.
  const prefix = `\x19TRON Signed Message:\n${Buffer.byteLength(message)}`;
  const hash = keccak256(stringToHex(prefix + message));
  const signer = await recoverAddress({ hash, signature: signature as Hex }).catch(() => '0x');
  // A failed recovery leaves just '41', which equals no full address, so it ends in false and not
  // in an error.
  return `41${signer.slice(2).toLowerCase()}` === toHexAddress(address);
}
