import { getAppApiBaseUrl } from '@/config/environment';
import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { parseUrl } from '@/config/parseUrl';

/**
 * Whether a picture of a message, card or post may load as soon as it is seen, in any deployment. Its sender
 * can write any address there, and any other host would learn when and from where the reader looks: its
 * pictures wait for a press.
 */
export function mayLoadUnasked(uri: string): boolean {
  if (/^(?:file|content|blob|data):/i.test(uri)) return true;
  const url = parseUrl(uri);
  if (url === null) return false;
  const isMedia = url.host === IM_MEDIA_CDN_HOST || url.host === IM_MEDIA_STORAGE_HOST;
  return (
    (isMedia && url.protocol === 'https:') || url.origin === parseUrl(getAppApiBaseUrl())?.origin
  );
}
