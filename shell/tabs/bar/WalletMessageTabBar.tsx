/*
 * Chooses what lies below the tabs: nothing on the stock page or off a tab path, the message dock
 * on a messaging tab, and the floating bar on the other tabs.
 */
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { createContext, use } from 'react';
import { isMessagePath, isTabPath } from '../navigation/tabPaths';
import { MessageDock } from './MessageDock';
import { NavigationFloatingTabBar } from './NavigationFloatingTabBar';

export const TabPathContext = createContext('/home');

/** The stock page and the deeper pages of messaging have the whole screen. */
export function WalletMessageTabBar(props: BottomTabBarProps) {
  const tabPath = use(TabPathContext);
  const { routes, index } = props.state;
  // A path such as /im/x is a message path but no tab path, so it must be turned away here or it
  // would get the dock.
  if (routes[index]?.name === 'stocks' || !isTabPath(tabPath)) return null;
  return isMessagePath(tabPath) ? (
    <MessageDock tabPath={tabPath} />
  ) : (
    <NavigationFloatingTabBar {...props} />
  );
}
