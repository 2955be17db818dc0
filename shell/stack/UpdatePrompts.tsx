import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { UpdatePromptContext } from '@/features/client-platform/UpdatePromptContext';
import { scheduleIdleWork } from '@/platform/idle/scheduleIdleWork';

type Dialogs = ComponentType<{ onBusyChange: (isBusy: boolean) => void }>;

/**
 * Offers new versions over every screen, and tells the screens below when it is about to. What it
 * takes for that loads when the first screen is there.
 */
export function UpdatePrompts({ children }: { children: ReactNode }) {
  const [isBusy, setIsBusy] = useState(true);
  const [UpdateDialogs, setUpdateDialogs] = useState<Dialogs | null>(null);
  useEffect(
    () =>
      scheduleIdleWork(() => {
        import('./UpdatePromptDialogs')
          .then(({ UpdatePromptDialogs }) => setUpdateDialogs(() => UpdatePromptDialogs))
          .catch((error: unknown) => {
            captureError(error, { operation: 'load_update_prompts' });
            setIsBusy(false);
          });
      }),
    [],
  );
  return (
    <UpdatePromptContext value={isBusy}>
      {UpdateDialogs ? <UpdateDialogs onBusyChange={setIsBusy} /> : null}
      {children}
    </UpdatePromptContext>
  );
}
