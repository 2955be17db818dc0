import { bytesToHex } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import { eq } from 'drizzle-orm';
import { Network, WalletType } from '@/config/network';
import { isEvm, isTron } from '@/config/networkFamilies';
import { db } from '@/wallet/db/database';
import { type WalletAccountRow, walletAccounts } from '@/wallet/db/schema';
import { privateKeyToTronAddress, tronPrivateKeyToBytes } from '@/wallet/tron/keys';
import { hashPrefixedMessage, signDigest } from './secp256k1Signature';
import { signLoginMessage } from './signLoginMessage';
import { type SocialWalletAddress, socialWalletAddress } from './socialWalletAddress';
import { unlockAccountKey, type WalletAuthentication } from './unlockAccountKey';

export interface OwnershipSigningRequest {
  accountId: string;
  walletId: string;
  /** Whom the service expects to have signed. */
  expectedAddress: string;
  message: string;
  authentication: WalletAuthentication;
  /** Throws once the caller's scope has changed; nothing is signed after that. */
  requireCurrent: () => void;
  /** Lets a Tron account prove a Tron address; without it only EVM accounts sign. */
  allowTronSocialProof?: boolean;
}

/** Proves that the user holds an address: "0x" and 65 bytes in lower-case hexadecimal digits. */
export async function signWalletOwnershipChallenge(
  request: OwnershipSigningRequest,
): Promise<string> {
  const { accountId, message, requireCurrent } = request;
  requireCurrent();
  const account = await db
    .select()
    .from(walletAccounts)
    .where(eq(walletAccounts.id, accountId))
    .get();
  requireCurrent();
  const signer = resolveSigner(account, request);
  const privateKey = await unlockAccountKey(request);

  if (signer.namespace === 'tron') {
    if (privateKeyToTronAddress(privateKey) !== signer.address) throw signerMismatch();
    const digest = hashPrefixedMessage('TRON Signed Message', message);
    return `0x${bytesToHex(signDigest(digest, tronPrivateKeyToBytes(privateKey)))}`;
  }
  const signature = await signLoginMessage({ network: Network.ETHEREUM, privateKey, message });
  requireCurrent();
  if (signature.address.toLowerCase() !== signer.address) throw signerMismatch();
  return toEvmSignatureHex(signature.signatureBase64);
}

export function toEvmSignatureHex(signatureBase64: string): string {
  return `0x${bytesToHex(base64.decode(signatureBase64))}`;
}

/** The expected address, when the account is one that can sign for it. */
function resolveSigner(
  account: WalletAccountRow | undefined,
  { walletId, expectedAddress, allowTronSocialProof }: OwnershipSigningRequest,
): SocialWalletAddress {
  const expected = socialWalletAddress(expectedAddress);
  const isTronProof = expected?.namespace === 'tron' && allowTronSocialProof === true;
  const canSign =
    account?.wallet_id === walletId &&
    account.wallet_type !== WalletType.WATCH &&
    (isTronProof ? isTron(account.network) : isEvm(account.network)) &&
    Boolean(account.encrypted_private_key) &&
    socialWalletAddress(account.address)?.address === expected?.address;
  if (!expected || !canSign) throw new Error('WALLET_OWNERSHIP_WALLET_CANNOT_SIGN');
  return expected;
}

function signerMismatch(): Error {
  return new Error('WALLET_OWNERSHIP_SIGNER_MISMATCH');
}
