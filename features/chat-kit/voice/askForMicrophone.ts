import { duringOwnPrompt } from '@/platform/app-state/appState';
import { microphonePermission } from '@/platform/microphone/microphonePermission';

/** Whether the app may record; null when nobody waits for the answer any more. */
export async function askForMicrophone(isCurrent: () => boolean): Promise<boolean | null> {
  let { status } = await microphonePermission.read();
  if (!isCurrent()) return null;
  if (status !== 'granted') {
    // The system's question puts the app aside, which is no departure.
    ({ status } = await duringOwnPrompt(() => microphonePermission.request()));
    if (!isCurrent()) return null;
  }
  return status === 'granted';
}
