/*
 * Decides whether the stock mode may be shown and when its screen is mounted. A production build
 * waits for the app lock's stored state and the access answer; another build asks only
 * isPelvastraTestEnabled. Whoever may not enter is sent home, and a tab out of focus renders
 * nothing until the app has been idle once.
 */
import { Redirect, useIsFocused } from 'expo-router';
import { use, useEffect, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { laterScreen } from '@/frame/laterScreen';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { goHome } from '@/ui/navigation/goHome';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Box } from '@/ui/toolkit/Box';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { hasStockBuildAccess, isPelvastraTestEnabled } from './stockBuild';
import { PelvastraReturnToWalletContext, StockAccess, type StockAccessState } from './stockMode';

/**
 * The import runs inside a function, so the screen's module isn't loaded along with this one.
 */
const PelvastraScreen = laterScreen(
  async () => (await import('./session/PelvastraScreen')).PelvastraScreen,
);

/** The stock mode. Its tab is there from the start, hidden: what it shows loads after home stands. */
export function PelvastraModeScreen() {
  const isFocused = useIsFocused();
  const { bottom } = useSafeAreaInsets();
  const onExit = use(PelvastraReturnToWalletContext) ?? goHome;
  const access = use(StockAccess);
  const isLockKnown = useAppLockStore((lock) => lock.hasHydrated);
  const isIdle = useIsIdle();
  const isProduction = hasStockBuildAccess();

  // Has to come before the entry check: a pending answer isn't 'allowed', so the user would be
  // redirected before the answer is known.
  if (isProduction && (!isLockKnown || access === 'pending')) return null;
  // Only the tab in focus redirects. Out of focus it would pull the user away from another page.
  if (!canEnter(isProduction, access)) return isFocused ? <Redirect href="/home" /> : null;
  // Focus ends the wait at once, so a user who opens the tab early doesn't have to wait for idle
  // time.
  if (!isFocused && !isIdle) return null;
  return (
    <Box
      className="flex-1 bg-brand-page-bg"
      style={{ paddingBottom: getSystemBottomInset(bottom) }}
    >
      <PelvastraScreen
        isProduction={isProduction}
        canAccess={() => canEnter(isProduction, access)}
        onExit={onExit}
      />
    </Box>
  );
}

/**
 * The screen also gets this as canAccess. Each call asks the build check anew, while access is the
 * value of the render that passed it.
 */
function canEnter(isProduction: boolean, access: StockAccessState): boolean {
  return isProduction ? access === 'allowed' && hasStockBuildAccess() : isPelvastraTestEnabled();
}

/**
 * Turns true once and stays so while mounted. What scheduleIdleWork returns serves as the effect's
 * cleanup.
 */
function useIsIdle(): boolean {
  const [isIdle, setIsIdle] = useState(false);
  useEffect(() => scheduleIdleWork(() => setIsIdle(true)), []);
  return isIdle;
}
