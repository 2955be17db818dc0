/*
 * Waits until an unlocked user with messaging ready is on the home path, then preloads the
 * messaging tab in idle time. Leaving that state cancels the work if it is still waiting.
 */
import { useNavigationContainerRef, usePathname } from 'expo-router';
import { CommonActions } from 'expo-router/react-navigation';
import { useEffect, useRef } from 'react';
import { useNativeImNavigationState } from '@/im/useNativeImNavigationState';
import { appState } from '@/platform/app-state/appState';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';
import { isSignedInToMessages } from './isSignedInToMessages';
import { findWalletTabs } from './mountedTabs';

/** Builds the messaging tab while the user rests on the asset home, so that it opens at once. */
export function useSocialTabPrewarm(isUnlocked: boolean): void {
  const navigation = useNavigationContainerRef();
  const hasMessages = isSignedInToMessages(useNativeImNavigationState());
  // The pathname hook stands first because && skips what follows a false value, and a hook must
  // run on every render.
  const canPrewarm = usePathname() === '/home' && isUnlocked && hasMessages;
  const prewarmedTabs = useRef('');

  useEffect(() => {
    if (!canPrewarm) return;
    return scheduleIdleWork(() => {
      // Idle work runs later than the effect, so the app's state, the navigator and the tab in
      // front are looked at afresh.
      if (appState.current() !== 'active' || !navigation.isReady()) return;
      const tabs = findWalletTabs(navigation.getRootState());
      const isHome = tabs?.routes[tabs.index]?.name === 'home';
      if (!tabs || !isHome || tabs.key === prewarmedTabs.current) return;
      // Noted before the check for a mounted tab, so each navigator is dealt with once; a new one
      // has another key and gets its own turn.
      prewarmedTabs.current = tabs.key;
      // A route may be listed before its tab was ever opened; nested state shows that its
      // navigator exists.
      const isMounted = tabs.routes.some(({ name, state }) => name === 'im' && state);
      if (!isMounted) navigation.dispatch({ ...CommonActions.preload('im'), target: tabs.key });
    });
  }, [canPrewarm, navigation]);
}
