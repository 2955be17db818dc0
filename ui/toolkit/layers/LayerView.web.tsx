import { useEffect, useId, useLayoutEffect, useRef } from 'react';
import { CoverableView } from './CoverableView';
import type { LayerViewProps } from './LayerView';

/**
 * The topmost layer has the focus: at its heading first, later where it was left. When that goes, as with
 * a sheet that asks back, the heading has it again.
 */
export function LayerView({ isTopmost, isModal, ...props }: LayerViewProps) {
  const id = useId();
  const isDialogBelow = isModal && props.isCovered;
  const left = useRef<HTMLElement>(null);
  useLayoutEffect(() => {
    const layer = document.getElementById(id);
    if (!layer || !isTopmost) return;
    if (!focusedIn(layer)) {
      if (left.current?.isConnected) left.current.focus({ preventScroll: true });
      else if (isModal) focusStart(layer);
    }
    const end = isModal ? keepFocus(layer) : undefined;
    // Runs before what opens next takes the focus.
    return () => {
      end?.();
      left.current = focusedIn(layer);
    };
  }, [id, isTopmost, isModal]);
  // "inert" does this for people; tools that look for the open dialog go by the attribute. Once the
  // focus has left, or the browser refuses.
  useEffect(() => {
    const layer = document.getElementById(id);
    if (layer) layer.ariaHidden = isDialogBelow ? 'true' : null;
  }, [id, isDialogBelow]);
  return <CoverableView {...props} nativeID={id} />;
}

function focusedIn(layer: HTMLElement): HTMLElement | null {
  const focused = document.activeElement;
  return focused instanceof HTMLElement && layer.contains(focused) ? focused : null;
}

/** Until the returned function is called. */
function keepFocus(layer: HTMLElement): () => void {
  let last = focusedIn(layer);
  const note = () => {
    last = focusedIn(layer);
  };
  const observer = new MutationObserver(() => {
    const isGone = last?.isConnected === false && document.activeElement === document.body;
    if (isGone) focusStart(layer);
  });
  layer.addEventListener('focusin', note);
  observer.observe(layer, { childList: true, subtree: true });
  return () => {
    layer.removeEventListener('focusin', note);
    observer.disconnect();
  };
}

function focusStart(layer: HTMLElement): void {
  const start =
    layer.querySelector<HTMLElement>('[role="heading"]') ??
    layer.querySelector<HTMLElement>('[role="dialog"]') ??
    layer;
  start.tabIndex = -1;
  start.style.outline = 'none';
  start.focus({ preventScroll: true });
}
