import { usePathname } from 'expo-router';
import { type ComponentType, useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';

/** A component that is loaded once the first screen is there; null until then. `load` must stay the same. */
export function useAfterFirstScreen<Props>(
  load: () => Promise<ComponentType<Props>>,
  operation: string,
  isEnabled = true,
): ComponentType<Props> | null {
  const [Loaded, setLoaded] = useState<ComponentType<Props> | null>(null);
  // The start leads from the root to the first screen.
  const isDue = usePathname() !== '/' && isEnabled;
  useEffect(() => {
    if (!isDue) return;
    return scheduleIdleWork(() => {
      load()
        .then((component) => setLoaded(() => component))
        .catch((error: unknown) => captureError(error, { operation }));
    });
  }, [isDue, load, operation]);
  return Loaded;
}
