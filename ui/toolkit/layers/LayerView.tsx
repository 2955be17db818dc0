import { useCallback, useEffect, useRef } from 'react';
import { AccessibilityInfo, type HostInstance, TextInput } from 'react-native';
import { HeadingContext } from '@/ui/text/headingContext';
import { CoverableView, type CoverableViewProps } from './CoverableView';

/** A screen reader can't go to what hasn't slid in yet. */
const SLIDE_IN_MS = 300;

export interface LayerViewProps extends CoverableViewProps {
  /** Nothing modal lies over it. */
  isTopmost: boolean;
  isModal: boolean;
}

/** A screen reader goes on at the heading of the topmost layer, unless a field in it is typed in. */
export function LayerView({ isTopmost, isModal, ...props }: LayerViewProps) {
  const first = useRef<HostInstance>(null);
  const addHeading = useCallback((heading: HostInstance | null) => {
    first.current ??= heading;
    return () => {
      if (first.current === heading) first.current = null;
    };
  }, []);
  const takesFocus = isTopmost && isModal;
  useEffect(() => {
    if (!takesFocus) return;
    const fieldBefore = TextInput.State.currentlyFocusedInput();
    const timer = setTimeout(() => {
      const field = TextInput.State.currentlyFocusedInput();
      if (!first.current || (field && field !== fieldBefore)) return;
      AccessibilityInfo.sendAccessibilityEvent(first.current, 'focus');
    }, SLIDE_IN_MS);
    return () => clearTimeout(timer);
  }, [takesFocus]);
  return (
    <HeadingContext value={addHeading}>
      <CoverableView {...props} />
    </HeadingContext>
  );
}
