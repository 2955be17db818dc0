import type { KeyboardEvent } from 'react';
import type { PressableProps } from 'react-native';

/** Space presses these as it does a button, which the browser's half of React Native knows itself. */
const PRESSED_BY_SPACE = ['checkbox', 'menuitem', 'radio', 'switch', 'tab'];

/** What else keys do in a browser: a long press has a key of its own, as none can be held for one. */
export function pressActions(onLongPress: PressableProps['onLongPress']): PressableProps {
  const onKeyDown = (event: KeyboardEvent<HTMLElement>) => {
    const { key, currentTarget, target } = event;
    if (key === ' ' && target === currentTarget) {
      if (!PRESSED_BY_SPACE.includes(currentTarget.role ?? '')) return;
      // The page would scroll.
      event.preventDefault();
      if (!event.repeat) currentTarget.click();
    } else if (onLongPress && (key === 'ContextMenu' || (event.shiftKey && key === 'F10'))) {
      event.preventDefault();
      event.stopPropagation();
      (onLongPress as () => void)();
    }
  };
  return { onKeyDown } as PressableProps;
}
