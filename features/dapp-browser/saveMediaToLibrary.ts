import { files } from '@/platform/files/files';
import { withTemporaryFolder } from './trusted-pages/images/withTemporaryFolder';

/** Pictures or films: what tells them, and where they go. */
export interface LibraryMedia {
  readonly kind: 'image' | 'video';
  /** As part of a sentence: "an image". */
  readonly phrase: string;
  readonly extension: RegExp;
  readonly fallbackExtension: string;
  readonly extensionByType: ReadonlyMap<string, string>;
  readonly save: (uri: string) => Promise<void>;
}

/** Adds what lies at the address to the user's library. False when it was no longer wanted by then. */
export async function saveMediaToLibrary(
  media: LibraryMedia,
  address: string,
  isWanted: () => boolean,
): Promise<boolean> {
  const { kind } = media;
  if (!isWanted()) return false;
  const { cacheDirectory } = files;
  if (!cacheDirectory) throw new Error(`${capitalized(kind)} cache directory is unavailable`);
  if (!/^(https?:\/\/|file:\/\/|content:\/\/|\/)/i.test(address)) {
    throw new Error(`Unsupported ${kind} URI`);
  }
  const folder = { cacheDirectory, prefix: `im-${kind}-`, cleanup: `${kind}_save_cleanup` };
  return withTemporaryFolder(folder, async (path) => {
    const file = `${path}${kind}`;
    const extension = await fetchFile(media, address, file);
    if (!isWanted()) return false;
    // The library tells a file's kind by its name.
    const named = `${file}.${extension}`;
    await files.move(file, named);
    if (!isWanted()) return false;
    await media.save(named);
    return true;
  });
}

/** Gives the extension that the file should have. */
async function fetchFile(media: LibraryMedia, address: string, to: string): Promise<string> {
  const { kind, extensionByType } = media;
  const extension = media.extension.exec(address)?.[1]?.toLowerCase() ?? media.fallbackExtension;
  if (!/^https?:/i.test(address)) {
    await files.copy(address.startsWith('/') ? `file://${address}` : address, to);
    return extension;
  }
  const { status, headers, mimeType } = await files.download(address, to);
  if (status < 200 || status > 299) {
    throw new Error(`${capitalized(kind)} download failed (${status})`);
  }
  const type = (headers['content-type'] ?? mimeType ?? '').split(';')[0]?.trim().toLowerCase();
  if (type && !type.startsWith(`${kind}/`) && type !== 'application/octet-stream') {
    throw new Error(`Downloaded content is not ${media.phrase}`);
  }
  return extensionByType.get(type ?? '') ?? extension;
}

const capitalized = (word: string) => `${word[0]?.toUpperCase()}${word.slice(1)}`;
