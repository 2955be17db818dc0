import { captureError } from '@/api/log/captureError';
import { clipboard } from '@/platform/clipboard/clipboard';

/** "" when nothing was copied, or the clipboard is closed to the app. */
export async function readCopiedAddress(): Promise<string> {
  try {
    return (await clipboard.read()).trim();
  } catch (error) {
    captureError(error, { operation: 'paste_address' });
    return '';
  }
}
