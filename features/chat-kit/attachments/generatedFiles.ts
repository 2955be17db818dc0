import { files } from '@/platform/files/files';
import { discardFile } from '../../messaging-kit/discardFile';

/** What `accept` makes of a file just drawn or transcoded. When that is null, or fails, the file goes. */
export async function keepIfAccepted<Kept>(
  uri: string,
  sourceUri: string,
  accept: (size: number) => Kept,
): Promise<Kept> {
  let isKept = false;
  try {
    const kept = accept((await files.readSize(uri)) ?? 0);
    isKept = kept !== null;
    return kept;
  } finally {
    if (!isKept && uri !== sourceUri) await discardFile(uri, 'chat_attachment_compression_cleanup');
  }
}

/** "photo.heic" becomes "photo.jpg". */
export function renameGeneratedFile(name: string, extension: string): string {
  return `${name.replace(/\.[^.]*$/, '')}.${extension}`;
}
