import type { KeyboardEvent } from 'react';
import type { PressableProps } from 'react-native';

/** The key for a menu does what a long press does: keys can't be held for one in a browser. */
export function longPressActions(onLongPress: PressableProps['onLongPress']): PressableProps {
  if (!onLongPress) return {};
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key !== 'ContextMenu' && !(event.shiftKey && event.key === 'F10')) return;
    event.preventDefault();
    event.stopPropagation();
    (onLongPress as () => void)();
  };
  return { onKeyDown } as PressableProps;
}
