import '@/ui/i18n/messages/browserSecurity';
import { useEffect, useLayoutEffect, useState } from 'react';
import { WalletType } from '@/config/network';
import type { ConfirmationInput } from './confirmationState';
import { createDappConfirmation } from './dappConfirmation';

/** Asks the user about the requests of one browser screen; `DappConfirmation` draws it. */
export function useDappBrowserConfirmation(input: ConfirmationInput) {
  const [confirmation] = useState(() => createDappConfirmation(input));
  useLayoutEffect(() => confirmation.update(input));
  // A page's request must not wait for a screen that is gone.
  useEffect(() => confirmation.endAll, [confirmation]);
  return {
    ...confirmation,
    isWatchOnly: input.selectedAccount?.wallet_type === WalletType.WATCH,
  };
}

export type DappBrowserConfirmation = ReturnType<typeof useDappBrowserConfirmation>;
