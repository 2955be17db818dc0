import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { isMediaAddress } from './isMediaAddress';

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
