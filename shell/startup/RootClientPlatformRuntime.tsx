import { usePathname } from 'expo-router';
import { type ComponentType, useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { scheduleIdleWork } from '@/im/scheduleIdleWork';

interface RuntimeProps {
  enabled: boolean;
}

/** Loads telemetry, pushes and notification routing once the first screen is there. */
export function RootClientPlatformRuntime({ enabled }: RuntimeProps) {
  const [Runtime, setRuntime] = useState<ComponentType<RuntimeProps> | null>(null);
  // The start leads from the root to the first screen.
  const isDue = usePathname() !== '/' && enabled;
  useEffect(() => {
    if (!isDue) return;
    return scheduleIdleWork(() => {
      import('./ClientPlatformRuntime')
        .then(({ ClientPlatformRuntime }) => setRuntime(() => ClientPlatformRuntime))
        .catch((error: unknown) => captureError(error, { operation: 'load_client_runtime' }));
    });
  }, [isDue]);
  return Runtime ? <Runtime enabled={enabled} /> : null;
}
