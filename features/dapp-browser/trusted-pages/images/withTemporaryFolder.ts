import { captureError } from '@/api/log/captureError';
import { clock } from '@/platform/clock/clock';
import { files } from '@/platform/files/files';

interface TemporaryFolder {
  cacheDirectory: string;
  prefix: string;
  /** Names a failed deletion in error reports; the work has succeeded all the same. */
  cleanup: string;
}

/** Each call has a folder of its own, which is gone afterwards. */
export async function withTemporaryFolder<Result>(
  { cacheDirectory, prefix, cleanup }: TemporaryFolder,
  work: (folder: string) => Promise<Result>,
): Promise<Result> {
  const random = Math.random().toString(36).slice(2);
  const folder = `${cacheDirectory}${prefix}${clock.now()}-${random}/`;
  try {
    await files.makeFolder(folder);
    return await work(folder);
  } finally {
    await files.remove(folder).catch((error) => captureError(error, { operation: cleanup }));
  }
}
