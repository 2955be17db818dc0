import { type EvmSigner, unlockEvmSigner } from '@/wallet/evm/unlockEvmSigner';
import type { WalletAuthentication } from '@/wallet/signing/unlockAccountKey';
import { paymentError } from './paymentError';

/** How the user proved that the payment is theirs. */
export type PaymentAuthentication = Exclude<WalletAuthentication, { kind: 'unlocked' }>;

const FAILURES = {
  EVM_SIGNER_UNAVAILABLE: 'WALLET_CANNOT_SIGN',
  EVM_SIGNER_MISMATCH: 'SIGNER_MISMATCH',
  WALLET_OWNERSHIP_INVALID_CREDENTIAL: 'INVALID_CREDENTIAL',
  WALLET_OWNERSHIP_AUTH_CANCELLED: 'AUTH_CANCELLED',
  // A fingerprint prompt that was dismissed ends this way, too.
  WALLET_OWNERSHIP_BIOMETRIC_UNAVAILABLE: 'AUTH_CANCELLED',
} as const;

/** Opens the payer's key for one signature. `requireReady` runs after each wait. */
export async function unlockPaymentSigner(
  family: string,
  { accountId, walletId, address }: { accountId: string; walletId: string; address: string },
  authentication: PaymentAuthentication,
  requireReady: () => void,
): Promise<EvmSigner> {
  const request = { accountId, walletId, address, authentication, requireCurrent: requireReady };
  try {
    return await unlockEvmSigner(request);
  } catch (error) {
    const message = error instanceof Error ? error.message : '';
    const isKnown = (code: string): code is keyof typeof FAILURES => Object.hasOwn(FAILURES, code);
    throw isKnown(message) ? paymentError(family, FAILURES[message], error) : error;
  }
}
