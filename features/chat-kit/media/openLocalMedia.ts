/*
 * Hands a local file to another app by an Android view intent and falls back to the share sheet.
 * The type is settled first, because it decides whether viewing is tried at all: packages go
 * straight to sharing. A failed intent is logged and leads on to sharing as well. After the waits
 * in between, isCurrent is asked again, so nothing pops up for a view that is gone.
 */
import { captureError } from '@/api/log/captureError';
import { files } from '@/platform/files/files';
import { startIntent } from '@/platform/intents/startIntent';
import { fileShare } from '@/platform/share/fileShare';

const VIEW_ACTION = 'android.intent.action.VIEW';
const GRANT_READ_ACCESS = 1;
const UNKNOWN_TYPE = 'application/octet-stream';
const PACKAGE_TYPE = 'application/vnd.android.package-archive';
const OFFICE = 'application/vnd.openxmlformats-officedocument.';

const LOCAL_MEDIA_TYPE_BY_EXTENSION: ReadonlyMap<string, string> = new Map([
  ['pdf', 'application/pdf'],
  ['txt', 'text/plain'],
  ['csv', 'text/csv'],
  ['zip', 'application/zip'],
  ['doc', 'application/msword'],
  ['docx', `${OFFICE}wordprocessingml.document`],
  ['xls', 'application/vnd.ms-excel'],
  ['xlsx', `${OFFICE}spreadsheetml.sheet`],
  ['ppt', 'application/vnd.ms-powerpoint'],
  ['pptx', `${OFFICE}presentationml.presentation`],
  ['mp4', 'video/mp4'],
  ['mov', 'video/quicktime'],
  ['webm', 'video/webm'],
  ['mkv', 'video/x-matroska'],
  ['jpg', 'image/jpeg'],
  ['jpeg', 'image/jpeg'],
  ['png', 'image/png'],
  ['mp3', 'audio/mpeg'],
  ['m4a', 'audio/mp4'],
  ['apk', PACKAGE_TYPE],
]);

/** Shows a file of this device in another app, or offers to share it where none can. */
export async function openLocalMedia(
  uri: string,
  mimeType: string,
  isCurrent: () => boolean,
): Promise<void> {
  if (!isCurrent()) return;
  const type = typeOf(uri, mimeType);
  // This app may install packages: opening a stranger's would bring up the installer.
  if (type !== PACKAGE_TYPE) {
    const data = uri.startsWith('content://') ? uri : await files.getContentAddress(uri);
    if (!isCurrent()) return;
    try {
      await startIntent({ action: VIEW_ACTION, data, type, flags: GRANT_READ_ACCESS });
      return;
    } catch (error) {
      captureError(error, { operation: 'im_attachment_external_viewer' });
    }
  }
  if (!isCurrent()) return;
  if (!(await fileShare.isAvailable())) throw new Error('No file viewer is available');
  if (isCurrent()) await fileShare.share(uri, type);
}

/**
 * A specific told type wins over the extension, and an empty, generic or wildcard one gives way to
 * it. "A.JPG" told as "application/octet-stream" becomes "image/jpeg", while "notes.pdf" told as
 * "text/plain" stays "text/plain". An address without a known extension ends as the unknown type.
 */
function typeOf(uri: string, mimeType: string): string {
  const extension = /\.([a-z\d]+)$/i.exec(uri)?.[1]?.toLowerCase() ?? '';
  const known = LOCAL_MEDIA_TYPE_BY_EXTENSION.get(extension) ?? UNKNOWN_TYPE;
  const told = mimeType.toLowerCase();
  if (told === PACKAGE_TYPE || known === PACKAGE_TYPE) return PACKAGE_TYPE;
  // "application/*" would call the installer, too.
  const isTold = told !== '' && told !== UNKNOWN_TYPE && !told.includes('*');
  return isTold ? mimeType : known;
}
