import { secp256k1 } from '@noble/curves/secp256k1.js';
import { hexToBytes } from '@noble/hashes/utils.js';
import { base58 } from '@scure/base';
import { Network } from '@/config/network';
import { isTron } from '@/config/networkFamilies';
import { resolvePrivateKeyFormatNetwork } from './walletEcosystems';

const EVM_KEY = /^(?:0x)?([0-9a-f]{64})$/i;

export function getNetworkFromPrivateKey(privateKey: string): Network | undefined {
  const key = privateKey.trim();
  if (isEvmKey(key)) return Network.ETHEREUM;
  if (key.length === 52 && /^[LK]/.test(key)) return Network.BTC;
  if (/^S[A-Z2-7]{55}$/.test(key)) return Network.PI;
  return isSolanaKey(key) ? Network.SOLANA : undefined;
}

/** Of the numbers with 64 digits, zero and the greatest are no keys. */
function isEvmKey(key: string): boolean {
  const digits = EVM_KEY.exec(key)?.[1];
  return digits !== undefined && secp256k1.utils.isValidSecretKey(hexToBytes(digits));
}

/** A seed and its public key: 64 bytes, whose text has 88 digits or fewer. */
function isSolanaKey(key: string): boolean {
  try {
    return base58.decode(key).length === 64;
  } catch {
    return false;
  }
}

export function validatePrivateKeyForNetwork(privateKey: string, network: Network): boolean {
  // Tron keys are written like EVM keys.
  if (isTron(network)) return isEvmKey(privateKey.trim());
  return getNetworkFromPrivateKey(privateKey) === resolvePrivateKeyFormatNetwork(network);
}

/** "0x" and the digits as they came; nothing for a key of another form. */
export function normalizeEvmPrivateKeyHex(privateKey: string): `0x${string}` | undefined {
  const digits = EVM_KEY.exec(privateKey.trim())?.[1];
  return digits ? `0x${digits}` : undefined;
}
