/*
 * Asks for the credential kind of the selected wallet while the screen is in focus, and keeps the
 * answer together with the wallet's id, so that it is given out for that wallet alone.
 */
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { choosePaymentCredential } from '@/wallet/order-payments/choosePaymentCredential';
import type { PaymentAuthentication } from '@/wallet/order-payments/unlockPaymentSigner';
import { useSelectedAccount } from '@/wallet/session/useSelectedAccount';

type CredentialKind = PaymentAuthentication['kind'];

/** What the selected wallet approves payments with; null while that isn't known, or if it can't. */
export function useCredentialKind(): CredentialKind | null {
  const walletId = useSelectedAccount().selectedWallet?.id ?? '';
  const [known, setKnown] = useState<{ walletId: string; kind: CredentialKind | null }>();
  useFocusedEffect(() => {
    // Without a selected wallet nothing is asked, and the result stays null.
    let isCurrent = walletId !== '';
    if (!isCurrent) return;
    choosePaymentCredential(walletId)
      .then((kind) => isCurrent && setKnown({ walletId, kind }))
      .catch((error) => {
        if (isCurrent) captureError(error, { module: 'ticket', action: 'paymentSecurity' });
      });
    return () => {
      // An answer or error that comes after a change of wallet is ignored.
      isCurrent = false;
    };
  }, walletId);
  // After a switch from wallet A to B, A's answer is still held until B's arrives; comparing the
  // ids gives null meanwhile.
  return known?.walletId === walletId ? known.kind : null;
}
