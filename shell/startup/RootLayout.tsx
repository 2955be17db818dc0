/*
 * Decides when the app may first draw. Loaded fonts, a font error or the deadline each open the
 * way to RootLayoutNav and hide the splash picture.
 */
import { useEffect } from 'react';
import { captureError } from '@/api/log/captureError';
import { splashScreen } from '@/platform/splash-screen/splashScreen';
import { useFontFaces } from '@/ui/text/useFontFaces';
import { RootLayoutNav } from './RootLayoutNav';
import { useStartupDeadline } from './useStartupDeadline';

const FONT_DEADLINE_MS = 8000;

/** Holds the splash picture until the app's fonts are there, or are not going to be. */
export function RootLayout() {
  const [areLoaded, error] = useFontFaces();
  // A font error counts as settled, so the app draws with the fonts it has instead of waiting out
  // the 8 seconds.
  const areSettled = areLoaded || error !== null;
  const { timedOut } = useStartupDeadline(areSettled, FONT_DEADLINE_MS);
  const canDraw = areSettled || timedOut;

  useEffect(() => {
    if (!canDraw) return;
    splashScreen
      .hide()
      .catch((reason: unknown) => captureError(reason, { operation: 'hide_splash_screen' }));
  }, [canDraw]);

  return canDraw ? <RootLayoutNav /> : null;
}
