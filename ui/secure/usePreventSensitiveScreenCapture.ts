import { useEffect } from 'react';
import { screenCapture } from '@/platform/screen-capture/screenCapture';
import { holdCaptureLease } from './captureLease';

interface ScreenCaptureOptions {
  onScreenshot?: () => void;
}

/** Blocks screen capture while enabled and drawn; the tag tells a reader who asks for it. */
export function usePreventSensitiveScreenCapture(
  enabled = true,
  _tag = 'sensitive-screen',
  { onScreenshot }: ScreenCaptureOptions = {},
): void {
  useEffect(() => (enabled ? holdCaptureLease() : undefined), [enabled]);
  useEffect(
    () => (enabled && onScreenshot ? screenCapture.onScreenshot(() => onScreenshot()) : undefined),
    [enabled, onScreenshot],
  );
}
