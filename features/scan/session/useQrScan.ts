/*
 * Turns scanned codes into navigation. While the screen is active an effect keeps one scan
 * session, which filters the camera's reports; handle then resolves the text against the route's
 * redirect and either navigates or marks the code as invalid. A new session starts when the screen
 * becomes active again or the redirect, wallet, account or network changes.
 */
import { useNavigation, useRouter } from 'expo-router';
import { useEffect, useRef, useState } from 'react';
import { openMessaging } from '@/frame/openMessaging';
import { appState } from '@/platform/app-state/appState';
import { useRouteText } from '@/ui/navigation/useRouteText';
import { useWalletSession } from '@/wallet/session/useWalletSession';
import { getWalletSessionSnapshot } from '@/wallet/session/walletSession';
import { createQrScanSession } from '../createQrScanSession';
import { RECIPIENT_ROUTE, resolveScanTarget } from './scanTarget';

type QrScanSession = ReturnType<typeof createQrScanSession>;

/** Takes one code and leaves. A code that was seen for another wallet or before a return is dropped. */
export function useQrScan(isActive: boolean) {
  const router = useRouter();
  const navigation = useNavigation();
  const redirect = useRouteText('redirect');
  const { selectedWalletId, selectedAccountId, selectedNetwork } = useWalletSession();
  const [isInvalid, setIsInvalid] = useState(false);
  const session = useRef<QrScanSession>(undefined);

  // biome-ignore lint/correctness/useExhaustiveDependencies: another redirect starts anew too
  useEffect(() => {
    if (!isActive) return;
    // Asked for each code, with live values compared to those the effect started with. A frame can
    // arrive after a switch of accounts but before the next render, when the old session is still
    // in place.
    const isCurrent = () => {
      const now = getWalletSessionSnapshot();
      return (
        navigation.isFocused() &&
        appState.current() === 'active' &&
        now.selectedWalletId === selectedWalletId &&
        now.selectedAccountId === selectedAccountId &&
        now.selectedNetwork === selectedNetwork
      );
    };
    session.current = createQrScanSession(isCurrent);
    return () => {
      // A session stays closed after a useful code, so coming back to the screen needs a new one.
      session.current = undefined;
    };
  }, [isActive, redirect, selectedWalletId, selectedAccountId, selectedNetwork, navigation]);

  const handle = (text: string): boolean => {
    const target = resolveScanTarget(text, redirect);
    if (!target) setIsInvalid(true);
    else if (target.pathname === RECIPIENT_ROUTE) router.replace(target);
    else openMessaging(target);
    // True closes the session; false leaves it open for another code.
    return target !== null;
  };
  return {
    isInvalid,
    // Without a session the code is dropped.
    scan: (code: { type: string; data: unknown }) => session.current?.scan(code, handle),
  };
}
