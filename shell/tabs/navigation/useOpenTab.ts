import { router, useNavigationContainerRef } from 'expo-router';
import { findWalletTabs, mountedModeTabAction } from './mountedTabs';

/** Gives a function that shows the tab of a path, as it was left if it is there already. */
export function useOpenTab(): (path: string) => void {
  const navigation = useNavigationContainerRef();
  return (path) => {
    const walletTabs = navigation.isReady() ? findWalletTabs(navigation.getRootState()) : undefined;
    const action = walletTabs && mountedModeTabAction(walletTabs, path);
    if (action) navigation.dispatch(action);
    else router.navigate(path);
  };
}
