import { useLayoutEffect, useRef } from 'react';
import { View } from 'react-native';
import type { CoverableViewProps } from './CoverableView';

/** While something modal lies over it, neither focus nor screen readers get in. */
export function CoverableView({ isCovered, ...props }: CoverableViewProps) {
  const view = useRef<View>(null);
  useLayoutEffect(() => {
    const element: unknown = view.current;
    if (element instanceof HTMLElement) element.inert = isCovered;
  }, [isCovered]);
  return <View {...props} ref={view} pointerEvents="box-none" />;
}
