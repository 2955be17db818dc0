/*
 * Adapts the state of a tab navigator to the items of `FloatingTabBar`, and turns presses back
 * into navigator events and actions.
 */
import type { BottomTabBarProps } from 'expo-router/js-tabs';
import { CommonActions } from 'expo-router/react-navigation';
import { FloatingTabBar, type FloatingTabBarItem } from './FloatingTabBar';

/** The bar of a tab navigator. Tabs without a link stay out of it. */
export function NavigationFloatingTabBar({ state, descriptors, navigation }: BottomTabBarProps) {
  // A hidden route yields an empty array, while `index` still counts it and so stays comparable
  // with `state.index`.
  const items = state.routes.flatMap((route, index): FloatingTabBarItem[] => {
    const options = descriptors[route.key]?.options;
    // The router gives hidden tabs a button that draws nothing.
    if (!options || options.tabBarButton) return [];
    const focused = index === state.index;
    const open = () => {
      // Sent for the focused tab too, so its screen can react to a second press. A listener can
      // call `preventDefault` to stop the navigation.
      const press = navigation.emit({
        type: 'tabPress',
        target: route.key,
        canPreventDefault: true,
      });
      if (focused || press.defaultPrevented) return;
      // The target ties the action to this navigator, so that no other one handles it.
      navigation.dispatch({ ...CommonActions.navigate(route), target: state.key });
    };
    return [
      {
        key: route.key,
        title: options.title ?? route.name,
        accessibilityLabel: options.tabBarAccessibilityLabel,
        focused,
        renderIcon: (look) => options.tabBarIcon?.(look),
        onPress: open,
        onLongPress: () => navigation.emit({ type: 'tabLongPress', target: route.key }),
      },
    ];
  });
  return <FloatingTabBar items={items} />;
}
