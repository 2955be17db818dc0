/*
 * Signs a login message with one private key and gives the signature in Base64 for each supported
 * family of networks. The family picks the way of signing. The address returned belongs to the key
 * and is not taken from the caller, who can therefore compare it with the account that was meant.
 */
import { base58, base64 } from '@scure/base';
import type { Network } from '@/config/network';
import { isEvm, isPi, isSolana } from '@/config/networkFamilies';
import { parseEvmPrivateKey, privateKeyToEvmAddress } from '@/wallet/evm/keys';
import { signPiMessage } from '@/wallet/pi/keys';
import { loadSolanaChain } from '@/wallet/solana/loadSolanaChain';
import { hashPrefixedMessage, signDigest } from './secp256k1Signature';

export interface LoginSignature {
  network: Network;
  address: string;
  signatureBase64: string;
  /** Solana only. */
  signatureBase58?: string;
}

export async function signLoginMessage(input: {
  network: Network;
  privateKey: string;
  message: string;
}): Promise<LoginSignature> {
  const { network, privateKey, message } = input;
  if (isEvm(network)) {
    const key = parseEvmPrivateKey(privateKey);
    const address = privateKeyToEvmAddress(privateKey);
    if (!key || !address) throw new Error('EVM_PRIVATE_KEY_INVALID');
    // The 65 bytes of r, s and v become 88 Base64 characters.
    const signature = signDigest(hashPrefixedMessage('Ethereum Signed Message', message), key);
    return { network, address, signatureBase64: base64.encode(signature) };
  }
  if (isSolana(network)) {
    const { signSolanaMessage } = await loadSolanaChain();
    const { address, signatureBase58 } = await signSolanaMessage({ privateKey, message });
    // Both fields hold the same signature bytes, only written in different alphabets.
    const signatureBase64 = base64.encode(base58.decode(signatureBase58));
    return { network, address, signatureBase64, signatureBase58 };
  }
  if (isPi(network)) {
    const { publicKey, signatureBase64 } = await signPiMessage({ privateKey, message });
    return { network, address: publicKey, signatureBase64 };
  }
  throw new Error(`Unsupported network for login signing: ${network}`);
}
