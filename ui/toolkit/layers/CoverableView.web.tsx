import { useEffect, useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { CoverableViewProps } from './CoverableView';

interface Focused {
  readonly view: HTMLElement;
  readonly element: HTMLElement;
}

/** What had the focus in views that were covered since, the latest last. */
let leftBehind: readonly Focused[] = [];

/**
 * While something modal lies over it, neither focus nor screen readers get in. Whoever comes back finds the
 * focus where it was.
 */
export function CoverableView({ isCovered, ...props }: CoverableViewProps) {
  const view = useRef<View>(null);
  useLayoutEffect(() => {
    const own: unknown = view.current;
    if (!(own instanceof HTMLElement)) return;
    const element = document.activeElement;
    if (isCovered && element instanceof HTMLElement && own.contains(element)) {
      const others = leftBehind.filter((left) => left.element.isConnected && left.view !== own);
      leftBehind = [...others, { view: own, element }];
    }
    own.inert = isCovered;
  }, [isCovered]);
  // Of two views that change places, either may be the first.
  // biome-ignore lint/correctness/useExhaustiveDependencies: after each change
  useEffect(giveFocusBack, [isCovered]);
  return <View {...props} ref={view} pointerEvents="box-none" />;
}

function giveFocusBack(): void {
  const focused = document.activeElement;
  const isTaken = focused && focused !== document.body && !focused.closest('[inert]');
  if (isTaken) return;
  const next = leftBehind.findLast(
    ({ element }) => element.isConnected && !element.closest('[inert]'),
  )?.element;
  leftBehind = leftBehind.filter(({ element }) => element !== next);
  next?.focus({ preventScroll: true });
}
