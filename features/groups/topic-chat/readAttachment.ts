/*
 * Picks a message's attachment address and returns it in its parsed form only if it passes each
 * check on origin, credentials and path.
 */
import { parseUrl } from '@/config/parseUrl';
import type { CommunityMessage } from '@/im/model/topics/communityMessages';
import { findRealtimeApiOrigin } from '@/im/requests/topics/realtimeApiOrigin';

type Content = CommunityMessage['content'];

const MEDIA_PATH = '/im/transport/media/';

/** Where the message's file lies; only the service's own files are ever loaded. */
export function attachmentUrl({ imageUri, remote, fileUrl }: Content): string | undefined {
  // The first field that isn't null or undefined is the only one judged: a good `remote` doesn't
  // make up for a refused `imageUri`.
  const address = imageUri ?? remote ?? fileUrl;
  const url = typeof address === 'string' ? parseUrl(address) : null;
  const isOwn =
    url !== null &&
    url.origin === findRealtimeApiOrigin() &&
    url.username === '' &&
    url.password === '' &&
    url.pathname.includes(MEDIA_PATH);
  return isOwn ? url.href : undefined;
}
