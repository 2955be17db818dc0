/*
 * Checks the size of an attachment, uploads it and builds the message payload from the upload's
 * answer.
 */
import { COMMUNITY_ATTACHMENT_MAX_BYTES, type ImAttachment } from '@/im/model/attachmentPolicy';
import type { CommunityMessagePayload } from '@/im/model/topics/communityMessages';
import { uploadTransportMedia } from '@/im/requests/transportRequests';
import { clock } from '@/platform/clock/clock';

const NAMES = { image: 'RC:ImgMsg', video: 'RC:SightMsg' } as const;
const MIME_TYPES = { image: 'image/jpeg', video: 'video/mp4' } as const;

/** Gives the message that shows the file. */
export async function uploadCommunityAttachment(
  { kind, uri, name, mimeType, size, duration }: ImAttachment,
  signal: AbortSignal,
): Promise<CommunityMessagePayload> {
  // A missing size and a size of 0 are refused too; exactly the maximum passes.
  if (!size || size > COMMUNITY_ATTACHMENT_MAX_BYTES) throw new Error('COMMUNITY_MEDIA_LIMIT');
  // Other kinds have no medium: they go out as a file message, with a generic MIME type if they
  // bring none.
  const medium = kind === 'image' || kind === 'video' ? kind : undefined;
  const file = await uploadTransportMedia(
    uri,
    name || `media-${clock.now()}`,
    mimeType || (medium ? MIME_TYPES[medium] : 'application/octet-stream'),
    signal,
  );
  // A duration of 0 is sent along; only an undefined one is left out.
  return {
    objectName: medium ? NAMES[medium] : 'RC:FileMsg',
    content: {
      remote: file.url,
      ...(kind === 'image' && { imageUri: file.url }),
      name: file.name,
      size: file.size,
      ...(duration !== undefined && { duration }),
    },
  };
}
