import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { getChatMediaVariants } from '@/im/transport/media/chatMedia';
import { type AcquiredMedia, acquireMedia } from '../media/acquireMedia';

interface FileSource {
  readonly address: string;
  readonly name: string;
  /** Empty where nobody tells it. */
  readonly mimeType: string;
}

/** A message's file on this device, fetched if need be; nothing once nobody waits for it any more. */
export async function acquireMessageFile(
  scope: string,
  message: NativeImMessage,
  isCurrent: () => boolean,
): Promise<(AcquiredMedia & FileSource) | undefined> {
  const { address, name, mimeType } = await findSource(message);
  if (!isCurrent()) return undefined;
  if (!address) throw new Error('social.favoriteUnavailable');
  const { mediaLocalUri: localUri, mediaFileId, messageUId, id } = message;
  const cacheKey = mediaFileId ?? messageUId ?? id;
  const media = await acquireMedia({ scope, uri: address, localUri, cacheKey, name });
  return { ...media, address, name, mimeType: mimeType || media.mimeType };
}

/** The media service tells where its files lie now. */
async function findSource(message: NativeImMessage): Promise<FileSource> {
  const { mediaFileId, messageUId, historySource, mediaUri = '', fileName = '' } = message;
  if (!mediaFileId || historySource === 'rongcloud') {
    return { address: mediaUri, name: fileName, mimeType: '' };
  }
  const { media } = await getChatMediaVariants(mediaFileId, messageUId);
  return { address: media.variants.original.url, name: media.name, mimeType: media.mimeType };
}
