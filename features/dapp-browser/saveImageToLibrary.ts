import { files } from '@/platform/files/files';
import { media } from '@/platform/media/media';
import { withTemporaryFolder } from './trusted-pages/images/withTemporaryFolder';

const EXTENSION = /\.(jpe?g|png|gif|webp|hei[cf]|avif|bmp|tiff?)(?=[?#]|$)/i;

const EXTENSION_BY_TYPE: ReadonlyMap<string, string> = new Map([
  ['image/jpeg', 'jpg'],
  ['image/png', 'png'],
  ['image/gif', 'gif'],
  ['image/webp', 'webp'],
  ['image/heic', 'heic'],
  ['image/heif', 'heif'],
  ['image/avif', 'avif'],
  ['image/bmp', 'bmp'],
  ['image/tiff', 'tiff'],
]);

/**
 * Adds a picture to the user's library, from the web or a file; `requestImageSavePermission` comes
 * first. False when it was no longer wanted by then.
 */
export async function saveImageToLibrary(
  address: string,
  isWanted: () => boolean = () => true,
): Promise<boolean> {
  if (!isWanted()) return false;
  const { cacheDirectory } = files;
  if (!cacheDirectory) throw new Error('Image cache directory is unavailable');
  if (!/^(https?:\/\/|file:\/\/|content:\/\/|\/)/i.test(address)) {
    throw new Error('Unsupported image URI');
  }
  const folder = { cacheDirectory, prefix: 'im-image-', cleanup: 'image_save_cleanup' };
  return withTemporaryFolder(folder, async (path) => {
    const picture = `${path}image`;
    const extension = await fetchPicture(address, picture);
    if (!isWanted()) return false;
    // The library tells a picture's kind by its name.
    const named = `${picture}.${extension}`;
    await files.move(picture, named);
    if (!isWanted()) return false;
    await media.saveImage(named);
    return true;
  });
}

/** Gives the extension that the picture should have. */
async function fetchPicture(address: string, to: string): Promise<string> {
  const extension = EXTENSION.exec(address)?.[1]?.toLowerCase() ?? 'jpg';
  if (!/^https?:/i.test(address)) {
    await files.copy(address.startsWith('/') ? `file://${address}` : address, to);
    return extension;
  }
  const { status, headers, mimeType } = await files.download(address, to);
  if (status < 200 || status > 299) throw new Error(`Image download failed (${status})`);
  const type = (headers['content-type'] ?? mimeType ?? '').split(';')[0]?.trim().toLowerCase();
  if (type && !type.startsWith('image/') && type !== 'application/octet-stream') {
    throw new Error('Downloaded content is not an image');
  }
  return EXTENSION_BY_TYPE.get(type ?? '') ?? extension;
}
