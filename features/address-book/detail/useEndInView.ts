import { type ComponentRef, type RefObject, useEffect, useRef, useState } from 'react';
import type { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';

type FormView = ComponentRef<typeof KeyboardAwareScrollView>;

/** By then the keyboard is up. */
const KEYBOARD_TIME = 200;

/** Keeps the end of a form in sight while its last field is being edited, with whatever notice it has. */
export function useEndInView(notice: string) {
  const ref = useRef<FormView>(null);
  const [isEditing, setIsEditing] = useState(false);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a new notice is a reason to scroll
  useEffect(() => {
    if (!isEditing) return;
    const frame = requestAnimationFrame(() => scrollToEnd(ref));
    const timer = setTimeout(() => scrollToEnd(ref), KEYBOARD_TIME);
    return () => {
      cancelAnimationFrame(frame);
      clearTimeout(timer);
    };
  }, [isEditing, notice]);

  return {
    scrollView: {
      ref,
      onContentSizeChange: () => {
        if (isEditing) requestAnimationFrame(() => scrollToEnd(ref));
      },
    },
    lastField: { onFocus: () => setIsEditing(true), onBlur: () => setIsEditing(false) },
  };
}

function scrollToEnd(ref: RefObject<FormView | null>) {
  ref.current?.scrollToEnd({ animated: true });
}
