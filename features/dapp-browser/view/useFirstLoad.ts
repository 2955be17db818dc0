import { useEffect, useEffectEvent, useState } from 'react';
import { waitForActivityTokens } from '@/wallet/signing/useBrowserStore';
import { markReloginFor } from '../trusted-pages/activityRelogin';
import type { WalletOfPage } from './useWalletOfPage';

/**
 * A trusted page signs in with what the app has stored, and must not go on as the wallet that it was
 * last opened with: right after the app's start both are still being read. Other pages wait for
 * nothing.
 */
export function useFirstLoad(
  bridgeOrigin: string | null,
  { selectedWallet, activeAddress }: Pick<WalletOfPage, 'selectedWallet' | 'activeAddress'>,
) {
  const [isReady, setIsReady] = useState(bridgeOrigin === null);
  const [script, setScript] = useState('');
  const hasWallets = selectedWallet !== undefined;

  const prepare = useEffectEvent((origin: string) => {
    setScript(markReloginFor(origin, activeAddress));
    setIsReady(true);
  });
  useEffect(() => {
    if (bridgeOrigin === null || !hasWallets) return;
    let isMounted = true;
    void waitForActivityTokens().then(() => {
      if (isMounted) prepare(bridgeOrigin);
    });
    return () => {
      isMounted = false;
    };
  }, [bridgeOrigin, hasWallets]);
  return { isReady, script, end: () => setScript('') };
}
