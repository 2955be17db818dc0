import { useRef, useState } from 'react';
import type { BrowserAlert } from '../links/browserAlert';
import { createPromptPause } from './createPromptPause';

export interface BrowserAlertState {
  alert: BrowserAlert | null;
  /** A newer alert replaces an older one, which counts as cancelled. */
  setAlertState: (alert: BrowserAlert) => void;
  confirm: (alert: BrowserAlert) => void;
  cancel: (alert: BrowserAlert) => void;
}

/** The one alert of a browser view. */
export function useBrowserAlert(): BrowserAlertState {
  const current = useRef<BrowserAlert | null>(null);
  const [alert, setAlert] = useState<BrowserAlert | null>(null);
  const [pause] = useState(createPromptPause);
  const show = (next: BrowserAlert | null) => {
    if (current.current) pause.start();
    current.current = next;
    setAlert(null);
    pause.whenOver(() => {
      if (current.current === next) setAlert(next);
    });
  };
  /** Ends an alert once: its buttons also report that it closes, when the next may be open. */
  const end = (shown: BrowserAlert, finish: (() => void) | undefined) => {
    if (current.current !== shown) return;
    show(null);
    finish?.();
  };
  return {
    alert,
    setAlertState: (next) => {
      const replaced = current.current;
      show(next);
      replaced?.onCancel?.();
    },
    confirm: (shown) => end(shown, shown.onConfirm),
    cancel: (shown) => end(shown, shown.onCancel),
  };
}
