/*
 * Holds the state of the unlock: version taps are counted, a completed series opens the prompt,
 * and the right password turns developer mode on.
 */
import { useRef, useState } from 'react';
import { DEVELOPER_PASSWORD } from '@/config/deployment';
import { clock } from '@/platform/clock/clock';
import { useT } from '@/ui/i18n/t';
import { showToast } from '@/ui/toast/toasts';
import { useDeveloperMode, useSetDeveloperMode } from '../preferences';
import { addDeveloperTap, NO_TAPS } from './developerTaps';

/** The hidden way into developer mode: quick taps, then a password. */
export function useDeveloperUnlock() {
  const t = useT();
  const developerMode = useDeveloperMode();
  const setDeveloperMode = useSetDeveloperMode();
  // A ref, because counting a tap needs no new render.
  const taps = useRef(NO_TAPS);
  const [isAsking, setIsAsking] = useState(false);
  const [isRefused, setIsRefused] = useState(false);
  return {
    isAsking,
    isRefused,
    tapVersion: () => {
      const next = addDeveloperTap(taps.current, clock.now());
      taps.current = next.taps;
      // With developer mode already on, taps are still counted but the prompt stays closed.
      if (next.isComplete && !developerMode) setIsAsking(true);
    },
    submit: (password: string) => {
      // When no password is configured, each attempt is refused, even an empty one.
      if (!DEVELOPER_PASSWORD || password !== DEVELOPER_PASSWORD) {
        setIsRefused(true);
        return;
      }
      setIsAsking(false);
      setDeveloperMode(true);
      showToast({ message: t('config.developerModeEnabled') });
    },
    close: () => setIsAsking(false),
    dismissRefusal: () => setIsRefused(false),
  };
}
