import { captureError } from '@/api/log/captureError';
import { devError } from '@/api/log/developmentLog';
import { clipboard } from '@/platform/clipboard/clipboard';

/** "" when nothing was copied, or the clipboard is closed to the app. */
export async function readCopiedAddress(): Promise<string> {
  try {
    return (await clipboard.read()).trim();
  } catch (error) {
    devError('Paste failed:', error);
    captureError(error, { operation: 'paste_address' });
    return '';
  }
}
