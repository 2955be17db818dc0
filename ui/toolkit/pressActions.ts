import type { PressableProps } from 'react-native';

/** How a screen reader or a switch does what a long press does. */
export function pressActions(onLongPress: PressableProps['onLongPress']): PressableProps {
  if (!onLongPress) return {};
  return {
    accessibilityActions: [{ name: 'longpress' }],
    onAccessibilityAction: ({ nativeEvent }) => {
      if (nativeEvent.actionName === 'longpress') (onLongPress as () => void)();
    },
  };
}
