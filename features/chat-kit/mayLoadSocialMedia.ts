import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { parseUrl } from '@/config/parseUrl';

/**
 * Whether the picture of a post or a live room may load as soon as it is seen, in any deployment. A changed
 * app can write any address there, and its host would learn where everybody is who scrolls past.
 */
export function mayLoadSocialMedia(uri: string): boolean {
  if (/^(?:file|content|blob|data):/i.test(uri)) return true;
  const url = parseUrl(uri);
  const isOurs = url?.host === IM_MEDIA_CDN_HOST || url?.host === IM_MEDIA_STORAGE_HOST;
  return isOurs && url.protocol === 'https:';
}
