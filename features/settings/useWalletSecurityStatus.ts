/*
 * Reads how a wallet is protected when the screen gains focus, and again if the wallet changes
 * while it is in view. The result is stored with the id it belongs to, and a counter lets only the
 * newest read write it.
 */
import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import {
  detectWalletSecurityVersion,
  type WalletSecurityState,
} from '@/wallet/vault/securityUpgrade';
import { getWalletSecurityInfo } from '@/wallet/vault/walletSecurity';

export interface WalletSecurityStatus {
  /** Null without a wallet, while nothing is loaded, and when loading failed. */
  status: WalletSecurityState | null;
  hasBiometrics: boolean;
  hasPin: boolean;
}

const UNKNOWN: WalletSecurityStatus = { status: null, hasBiometrics: false, hasPin: false };

/** How a wallet's keys are protected. Read anew whenever the screen comes back into view. */
export function useWalletSecurityStatus(walletId: string | undefined) {
  const [loaded, setLoaded] = useState({ walletId, ...UNKNOWN });
  const [isLoading, setIsLoading] = useState(true);
  const latestLoad = useRef(0);

  const refresh = useCallback(async () => {
    latestLoad.current += 1;
    const load = latestLoad.current;
    setIsLoading(true);
    const security = walletId ? await readSecurity(walletId) : UNKNOWN;
    // If read 1 ends after read 2 has begun, 1 is not 2: its result is dropped, and read 2 clears
    // the loading flag.
    if (load !== latestLoad.current) return;
    setLoaded({ walletId, ...security });
    setIsLoading(false);
  }, [walletId]);

  useFocusEffect(
    useCallback(() => {
      void refresh();
    }, [refresh]),
  );

  // Right after `walletId` changes, the state still holds the former wallet. Comparing the ids
  // hides that and reports loading.
  const isCurrent = loaded.walletId === walletId;
  const { status, hasBiometrics, hasPin } = isCurrent ? loaded : UNKNOWN;
  return { status, hasBiometrics, hasPin, isLoading: isLoading || !isCurrent, refresh };
}

async function readSecurity(walletId: string): Promise<WalletSecurityStatus> {
  try {
    // If either call fails, the catch discards both, so no half-read status is shown.
    const [status, info] = await Promise.all([
      detectWalletSecurityVersion(walletId),
      getWalletSecurityInfo(walletId),
    ]);
    return {
      status,
      hasBiometrics: info.isV2 && info.hasBiometrics,
      hasPin: info.isV2 && info.hasPin,
    };
  } catch {
    return UNKNOWN;
  }
}
