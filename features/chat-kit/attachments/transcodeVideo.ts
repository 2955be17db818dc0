/*
 * Has the platform's compressor make an MP4 of a chosen film, and asks before and after whether
 * anybody still waits for it. The result, or the source where there is no compressor, must pass
 * the rules for films and the caller's limit; a refusal is thrown as a message key.
 */
import '@/ui/i18n/messages/chatErrors';
import {
  attachmentPolicyError,
  type ImAttachment,
  videoUploadEncoding,
} from '@/im/model/attachmentPolicy';
import { loadVideoCompressor } from '@/platform/media/loadVideoCompressor';
import type { VideoCompressor } from '@/platform/media/types';
import { keepIfAccepted, renameGeneratedFile } from './generatedFiles';
import { requireCurrent } from './requireCurrent';

/** Makes an MP4 of the film that is small enough to be sent. Where nothing can, it goes as it is. */
export async function transcodeVideo(
  video: ImAttachment & { readonly size: number },
  isCurrent: () => boolean,
  limit: number,
): Promise<ImAttachment> {
  const requireSendable = (size: number) => {
    const error = attachmentPolicyError('video', size, video.duration);
    if (error) throw new Error(error);
    // The caller's limit can be lower than what the policy allows.
    if (size > limit) throw new Error('social.mediaUploadSizeExceeded');
  };
  const compressor = await loadVideoCompressor();
  requireCurrent(isCurrent);
  if (!compressor) {
    requireSendable(video.size);
    return video;
  }
  const uri = await compress(compressor, video, isCurrent, limit);
  return keepIfAccepted(uri, video.uri, (size) => {
    // Compressing takes time in which the user may have left, so this is asked again before the
    // result is used.
    requireCurrent(isCurrent);
    requireSendable(size);
    const name = renameGeneratedFile(video.name || 'video', 'mp4');
    return { ...video, uri, size, name, mimeType: 'video/mp4' };
  });
}

function compress(
  compressor: VideoCompressor,
  { uri, duration = 0 }: ImAttachment,
  isCurrent: () => boolean,
  limit: number,
): Promise<string> {
  let cancellationId = '';
  const options = {
    ...videoUploadEncoding(duration, limit),
    compressionMethod: 'manual',
    minimumFileSizeForCompress: 0,
    getCancellationId: (id: string) => {
      cancellationId = id;
    },
  } as const;
  // Staleness is noticed only when this callback runs, and cancelling needs the id that the
  // compressor has handed over by then.
  return compressor.compress(uri, options, () => {
    if (cancellationId && !isCurrent()) compressor.cancelCompression(cancellationId);
  });
}
