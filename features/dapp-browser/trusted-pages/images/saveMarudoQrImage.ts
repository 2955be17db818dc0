/*
 * Brings a page's picture into the phone's image library: the payload is read first, then
 * permission is asked, and the file passes through a temporary folder. The page can vanish during
 * any wait, so `isWanted` is asked again between the steps, and a lost page ends in a result
 * rather than an error.
 */
import { files } from '@/platform/files/files';
import { requestImageSavePermission } from '../../requestImageSavePermission';
import { saveImageToLibrary } from '../../saveImageToLibrary';
import { readMarudoQrImage } from './readMarudoQrImage';
import { withTemporaryFolder } from './withTemporaryFolder';

export type QrImageSave = { saved: true } | { saved: false; reason: 'stale' | 'permission' };

const STALE: QrImageSave = { saved: false, reason: 'stale' };

/** Saves the invitation's code, unless the page is gone by then. */
export async function saveMarudoQrImage(
  params: unknown,
  isWanted: () => boolean,
): Promise<QrImageSave> {
  const payload = readMarudoQrImage(params);
  if (!isWanted()) return STALE;
  const { granted } = await requestImageSavePermission();
  if (!isWanted()) return STALE;
  // Staleness is tested before this, so a page that left during the prompt gets 'stale' even when
  // permission was denied.
  if (!granted) return { saved: false, reason: 'permission' };

  const { cacheDirectory } = files;
  if (!cacheDirectory) throw new Error('Image cache unavailable');
  const folder = { cacheDirectory, prefix: 'marudo-qr-', cleanup: 'marudo_qr_cleanup' };
  return withTemporaryFolder(folder, async (path) => {
    if (!isWanted()) return STALE;
    // The folder's path already ends in a slash.
    const picture = `${path}invitation.png`;
    await files.writeBase64(picture, payload);
    return (await saveImageToLibrary(picture, isWanted)) ? { saved: true } : STALE;
  });
}
