import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { isMediaAddress } from '@/im/transport/media/isMediaAddress';

/**
 * Whether a picture may load as soon as it is seen. Any other host would learn when and from where the reader
 * looks: its pictures wait for a press.
 */
export function mayLoadUnasked(uri: string): boolean {
  return (
    /^(?:file|content|blob|data):/i.test(uri) ||
    isMediaAddress(uri, IM_MEDIA_CDN_HOST) ||
    isMediaAddress(uri, IM_MEDIA_STORAGE_HOST)
  );
}

/** The first that can be drawn and hasn't failed. */
export function pictureSource(
  candidates: readonly (string | null | undefined)[],
  failed: readonly string[],
): string | undefined {
  const isUsable = (uri: string | null | undefined): uri is string =>
    Boolean(uri) && !failed.includes(uri ?? '') && mayLoadUnasked(uri ?? '');
  return candidates.find(isUsable);
}
