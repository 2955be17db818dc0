import { useIsFocused } from 'expo-router';
import { type ComponentType, useEffect, useState } from 'react';

/**
 * A screen whose code is loaded when it is drawn, perhaps ahead of its opening. Only whoever has opened it
 * hears of a failure; each opening and each new try loads again. (React's `lazy` fails for good.)
 */
export function laterScreen<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  let loaded: ComponentType<Props> | null = null;

  return function LaterScreen(props: Props) {
    const [Screen, setScreen] = useState(() => loaded);
    const [failure, setFailure] = useState<{ readonly error: unknown } | null>(null);
    const isOpen = useIsFocused();

    useEffect(() => {
      if (Screen) return;
      let isWanted = true;
      load().then(
        (component) => {
          loaded = component;
          if (isWanted) setScreen(() => component);
        },
        (error: unknown) => {
          if (isWanted && isOpen) setFailure({ error });
        },
      );
      return () => {
        isWanted = false;
      };
    }, [Screen, isOpen]);

    if (failure) throw failure.error;
    return Screen && <Screen {...props} />;
  };
}
