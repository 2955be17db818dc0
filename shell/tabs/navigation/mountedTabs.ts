import {
  CommonActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
} from 'expo-router/react-navigation';
import { getMessageTabRoute, isTabPath } from './tabPaths';

type AnyState = NavigationState | PartialState<NavigationState>;

/** The navigator of the wallet's tabs, wherever it lies in the app's navigation state. */
export function findWalletTabs(state: AnyState | undefined): NavigationState | undefined {
  if (!state) return undefined;
  if (isMountedTabs(state) && ['home', 'im'].every((name) => state.routeNames.includes(name))) {
    return state;
  }
  for (const route of state.routes) {
    const found = findWalletTabs(route.state);
    if (found) return found;
  }
  return undefined;
}

/**
 * Goes to a tab that exists already, as it was left. Nothing for a tab whose navigator is not
 * mounted: the router can open that by its path.
 */
export function mountedModeTabAction(
  walletTabs: NavigationState,
  path: string,
): NavigationAction | undefined {
  if (!isTabPath(path)) return undefined;
  const messageRoute = getMessageTabRoute(path);
  const target = messageRoute ? findMessageTabs(walletTabs) : walletTabs;
  if (!target || !isMountedTabs(target)) return undefined;
  const name = messageRoute ?? path.slice(1);
  const route = target.routes.find((candidate) => candidate.name === name);
  if (!route) return undefined;
  // The live tab's parameters ask it to create a room: they must not do so again.
  const action =
    path === '/im/live'
      ? CommonActions.navigate(name)
      : CommonActions.navigate({ name, params: route.params, merge: true });
  return { ...action, target: target.key };
}

function findMessageTabs(walletTabs: NavigationState): AnyState | undefined {
  const messages = walletTabs.routes.find(({ name }) => name === 'im')?.state;
  return messages?.routes.find(({ name }) => name === '(main)')?.state;
}

function isMountedTabs(state: AnyState): state is NavigationState {
  return state.stale === false && state.type === 'tab';
}
