import { captureError } from '@/api/log/captureError';
import { appState, duringOwnPrompt } from '@/platform/app-state/appState';
import { bluetoothPermission } from '@/platform/call-audio/bluetoothPermission';

/** Asked once for each start of the app. */
let question: Promise<void> | null = null;

/** Whatever the user answers, the sound starts: without the permission it takes no Bluetooth device. */
export async function prepareBluetoothAudio(): Promise<void> {
  if (!question) {
    const isGranted = await reported(async () => {
      return (await bluetoothPermission.read()).status === 'granted';
    });
    if (isGranted !== false || appState.current() !== 'active') return;
    question ??= reported(async () => {
      await duringOwnPrompt(() => bluetoothPermission.request());
    });
  }
  await question;
}

async function reported<T>(work: () => Promise<T>): Promise<T | undefined> {
  try {
    return await work();
  } catch (error) {
    captureError(error, { operation: 'rtc_bluetooth_permission' });
  }
}
