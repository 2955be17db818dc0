/*
 * Feeds the wallet session with whether the user can look at it and with what this phone offers
 * for the page. Being active covers app state and lock; focus travels separately, and the two
 * together prompt a new look for a missing sandbox. In production the page's static files are also
 * installed at an idle moment. The bare message imports run for their side effects.
 */
import '@/ui/i18n/messages/pelvastra';
import '@/ui/i18n/messages/pelvastraDeposit';
import '@/ui/i18n/messages/pelvastraEmail';
import '@/ui/i18n/messages/pelvastraWithdrawal';
import '@/ui/i18n/messages/ticketFunds';
import { useIsFocused } from 'expo-router';
import { useEffect, useState } from 'react';
import { PELVASTRA_PRODUCTION_ORIGIN } from '@/config/deployment';
import { appInfo } from '@/platform/app-info/appInfo';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { getAndroidPelvastraSandbox } from '../page/stockSandbox';
import { PelvastraWalletSession } from './PelvastraWalletSession';

interface PelvastraScreenProps {
  isProduction: boolean;
  canAccess: () => boolean;
  onExit: () => void;
}

export function PelvastraScreen({ isProduction, canAccess, onExit }: PelvastraScreenProps) {
  const isFocused = useIsFocused();
  const isLocked = useAppLockStore((lock) => lock.isLocked);
  // The hook stands left of &&, so it runs on each render whether locked or not.
  const isActive = useIsAppActive() && !isLocked;
  const sandbox = useSandbox(isActive && isFocused);

  // An update may have brought files of the stock page along.
  const installAssets =
    sandbox.mode === 'unavailable' ? undefined : sandbox.prewarmStockStaticAssets;
  // What scheduleIdleWork returns serves as the effect's cleanup.
  useEffect(
    () =>
      isProduction && installAssets
        ? scheduleIdleWork(() => installAssets(PELVASTRA_PRODUCTION_ORIGIN))
        : undefined,
    [isProduction, installAssets],
  );
  return (
    <PelvastraWalletSession
      isActive={isActive}
      isFocused={isFocused}
      isProduction={isProduction}
      canAccess={canAccess}
      onExit={onExit}
      sandbox={sandbox}
    />
  );
}

/** What the phone has for the page. Missing parts may come with an update: each look asks anew. */
function useSandbox(isLookedAt: boolean) {
  const [sandbox, setSandbox] = useState(probe);
  useEffect(() => {
    if (!isLookedAt) return;
    // A sandbox once found is kept. For the same reason as before the known object is returned
    // too, because the attempt tells a new probe by object identity.
    setSandbox((known) => {
      if (known.mode !== 'unavailable') return known;
      const next = probe();
      return next.mode === 'unavailable' && next.reason === known.reason ? known : next;
    });
  }, [isLookedAt]);
  return sandbox;
}

function probe() {
  return getAndroidPelvastraSandbox(appInfo.androidApiLevel ?? undefined);
}
