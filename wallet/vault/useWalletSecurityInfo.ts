import { useEffect, useState } from 'react';
import { getWalletSecurityInfo, type WalletSecurityInfo } from './walletSecurity';

/** Null until it has been read; a wallet that can't be read counts as one of the older version. */
export function useWalletSecurityInfo(walletId: string | undefined): WalletSecurityInfo | null {
  const [known, setKnown] = useState<{ walletId: string; info: WalletSecurityInfo } | null>(null);
  useEffect(() => {
    if (!walletId) return;
    let isCurrent = true;
    const take = (info: WalletSecurityInfo) => isCurrent && setKnown({ walletId, info });
    getWalletSecurityInfo(walletId).then(take, () => take({ isV2: false }));
    return () => {
      isCurrent = false;
    };
  }, [walletId]);
  return known && known.walletId === walletId ? known.info : null;
}
