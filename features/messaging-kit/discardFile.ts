import { captureError } from '@/api/log/captureError';
import { files } from '@/platform/files/files';

/** Removes a file that the app has made; a failure is only reported, under the operation's name. */
export async function discardFile(uri: string, operation: string): Promise<void> {
  try {
    await files.remove(uri);
  } catch (error) {
    captureError(error, { operation });
  }
}
