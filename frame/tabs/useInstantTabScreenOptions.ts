import type { BottomTabNavigationOptions } from 'expo-router/js-tabs';

/** For tab navigators that switch at once and draw neither a header nor a bar of their own. */
export function useInstantTabScreenOptions(
  backgroundColor: string,
  freezeOnBlur = false,
): BottomTabNavigationOptions {
  return {
    headerShown: false,
    animation: 'none',
    freezeOnBlur,
    sceneStyle: { backgroundColor },
  };
}
