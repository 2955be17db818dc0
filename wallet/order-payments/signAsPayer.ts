import type { Authenticate } from '@/wallet/signing/walletAuthorization';
import type { PaymentAuthentication } from './unlockPaymentSigner';

/**
 * Has the payer authenticate, and signs and stores the payment. Whoever leaves right after the passcode
 * has agreed: then it is the signature that counts, not that the question for it has ended.
 */
export async function signAsPayer<Signed>(
  authenticate: Authenticate,
  sign: (authentication: PaymentAuthentication) => Promise<Signed>,
): Promise<Signed> {
  let signing: Promise<Signed> | undefined;
  try {
    return await authenticate(async (authentication) => {
      if (authentication.kind === 'unlocked') throw new Error('SOCIAL_WALLET_CANNOT_SIGN');
      signing = sign(authentication);
      return signing;
    });
  } catch (failure) {
    const signed = await signing?.catch(() => undefined);
    if (signed === undefined) throw failure;
    return signed;
  }
}
