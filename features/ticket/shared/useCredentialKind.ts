import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';

type CredentialKind = PaymentAuthentication['kind'];

/** What the selected wallet approves payments with; null while that isn't known, or if it can't. */
export function useCredentialKind(): CredentialKind | null {
  const walletId = useSelectedAccount().selectedWallet?.id ?? '';
  const [known, setKnown] = useState<{ walletId: string; kind: CredentialKind | null }>();
  useFocusedEffect(() => {
    let isCurrent = walletId !== '';
    if (!isCurrent) return;
    chooseCredentialKind(walletId)
      .then((kind) => isCurrent && setKnown({ walletId, kind }))
      .catch((error) => {
        if (isCurrent) captureError(error, { module: 'ticket', action: 'paymentSecurity' });
      });
    return () => {
      isCurrent = false;
    };
  }, walletId);
  return known?.walletId === walletId ? known.kind : null;
}

/** The passcode comes before the fingerprint. */
async function chooseCredentialKind(walletId: string): Promise<CredentialKind | null> {
  const security = await getWalletSecurityInfo(walletId);
  if (!security.isV2) return 'password';
  if (security.hasPin) return 'pin';
  return security.hasBiometrics ? 'biometrics' : null;
}
