import { media } from '@/platform/media/media';
import { type LibraryMedia, saveMediaToLibrary } from './saveMediaToLibrary';

const IMAGE: LibraryMedia = {
  kind: 'image',
  phrase: 'an image',
  extension: /\.(jpe?g|png|gif|webp|hei[cf]|avif|bmp|tiff?)(?=[?#]|$)/i,
  fallbackExtension: 'jpg',
  extensionByType: new Map([
    ['image/jpeg', 'jpg'],
    ['image/png', 'png'],
    ['image/gif', 'gif'],
    ['image/webp', 'webp'],
    ['image/heic', 'heic'],
    ['image/heif', 'heif'],
    ['image/avif', 'avif'],
    ['image/bmp', 'bmp'],
    ['image/tiff', 'tiff'],
  ]),
  save: (uri) => media.saveImage(uri),
};

/**
 * Adds a picture to the user's library, from the web or a file; `requestImageSavePermission` comes
 * first. False when it was no longer wanted by then.
 */
export function saveImageToLibrary(
  address: string,
  isWanted: () => boolean = () => true,
): Promise<boolean> {
  return saveMediaToLibrary(IMAGE, address, isWanted);
}
