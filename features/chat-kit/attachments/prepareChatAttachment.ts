import '@/ui/i18n/messages/chatErrors';
import {
  ATTACHMENT_MAX_BYTES,
  attachmentPolicyError,
  type ImAttachment,
} from '@/im/model/attachmentPolicy';
import { files } from '@/platform/files/files';
import { encodePicture } from './encodePicture';
import { requireCurrent } from './requireCurrent';
import { transcodeVideo } from './transcodeVideo';

/**
 * Makes of what the user chose what can be uploaded: pictures and films smaller, all else as it is. Fails with
 * the key of a message, or "NATIVE_IM_IDENTITY_STALE" when nobody waits for it any more.
 */
export async function prepareChatAttachment(
  attachment: ImAttachment,
  isCurrent: () => boolean,
  maxUploadBytes = Number.POSITIVE_INFINITY,
): Promise<ImAttachment> {
  const { kind, uri, duration, original } = attachment;
  const size = (await files.readSize(uri)) ?? 0;
  const limit = Math.min(maxUploadBytes, ATTACHMENT_MAX_BYTES[kind]);
  if (!Number.isSafeInteger(limit) || limit <= 0) throw new Error('social.mediaUnavailable');
  const isRemade = kind === 'video' || (kind === 'image' && !original);
  const error = attachmentPolicyError(kind, size, duration, isRemade ? 'source' : 'upload');
  if (error) throw new Error(error);
  if (!isRemade && size > limit) throw new Error('social.mediaUploadSizeExceeded');
  requireCurrent(isCurrent);
  const measured = { ...attachment, size };
  if (!isRemade) return measured;
  return kind === 'video'
    ? transcodeVideo(measured, isCurrent, limit)
    : encodePicture(measured, isCurrent, limit);
}
