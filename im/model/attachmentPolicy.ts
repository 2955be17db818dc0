import '@/ui/i18n/messages/chatErrors';

export type ImAttachmentKind = 'image' | 'video' | 'voice' | 'file';

/** What the composer hands over to be sent. */
export interface ImAttachment {
  readonly kind: ImAttachmentKind;
  /** A file on this device. */
  readonly uri: string;
  readonly name?: string;
  readonly mimeType?: string;
  /** In bytes. */
  readonly size?: number;
  /** In seconds. */
  readonly duration?: number;
  readonly width?: number;
  readonly height?: number;
  /** An image to be sent as it is. */
  readonly original?: boolean;
}

/** The file as picked, as it is uploaded, or as the service hands it back. */
export type ImAttachmentStage = 'source' | 'upload' | 'received';

type SizeError =
  | 'social.mediaUnavailable'
  | 'social.mediaImageSizeExceeded'
  | 'social.mediaVideoSizeExceeded'
  | 'social.mediaVoiceSizeExceeded'
  | 'social.mediaFileSizeExceeded';

/** The key of the message that tells why an attachment is refused. */
export type ImAttachmentError =
  | SizeError
  | 'social.mediaVideoDurationUnavailable'
  | 'social.mediaVideoDurationExceeded'
  | 'social.mediaVoiceDurationUnavailable'
  | 'social.mediaVoiceDurationExceeded';

export const MIB = 1_048_576;
export const ATTACHMENT_MAX_BYTES = {
  image: 10 * MIB,
  video: 50 * MIB,
  file: 50 * MIB,
  voice: 5 * MIB,
} as const;
export const COMMUNITY_ATTACHMENT_MAX_BYTES = 25 * MIB;
/** What a re-encoded chat image should come down to. */
export const IMAGE_UPLOAD_TARGET_BYTES = 2 * MIB;
export const VIDEO_MAX_DURATION_SECONDS = 300;
export const VOICE_MAX_DURATION_SECONDS = 60;

const SOURCE_MAX_BYTES = { ...ATTACHMENT_MAX_BYTES, image: 25 * MIB, video: 300 * MIB };
const MAX_BYTES: Record<ImAttachmentStage, Record<ImAttachmentKind, number>> = {
  source: SOURCE_MAX_BYTES,
  upload: ATTACHMENT_MAX_BYTES,
  received: { ...SOURCE_MAX_BYTES, file: 300 * MIB },
};
const SIZE_EXCEEDED = {
  image: 'social.mediaImageSizeExceeded',
  video: 'social.mediaVideoSizeExceeded',
  voice: 'social.mediaVoiceSizeExceeded',
  file: 'social.mediaFileSizeExceeded',
} as const;

const IMAGE_ENCODINGS = [
  { maxDimension: 2560, quality: 0.8 },
  { maxDimension: 2048, quality: 0.68 },
  { maxDimension: 1600, quality: 0.55 },
] as const;
const VIDEO_MAX_BITRATE = 2_000_000;
const SOUND_BITRATE = 128_000;

export function attachmentSizePolicyError(
  kind: ImAttachmentKind,
  size: number | undefined,
  stage: ImAttachmentStage = 'upload',
): SizeError | undefined {
  if (size === undefined || !Number.isSafeInteger(size) || size <= 0) {
    return 'social.mediaUnavailable';
  }
  return size > MAX_BYTES[stage][kind] ? SIZE_EXCEEDED[kind] : undefined;
}

export function attachmentPolicyError(
  kind: ImAttachmentKind,
  size: number | undefined,
  duration?: number,
  stage: ImAttachmentStage = 'upload',
): ImAttachmentError | undefined {
  const sizeError = attachmentSizePolicyError(kind, size, stage);
  if (sizeError) return sizeError;
  const isKnown = Number.isFinite(duration) && duration !== 0;
  if (kind === 'video') {
    if (!isKnown) return 'social.mediaVideoDurationUnavailable';
    if (Number(duration) > VIDEO_MAX_DURATION_SECONDS) return 'social.mediaVideoDurationExceeded';
  }
  if (kind === 'voice' && stage !== 'received') {
    if (!isKnown) return 'social.mediaVoiceDurationUnavailable';
    if (Number(duration) > VOICE_MAX_DURATION_SECONDS) return 'social.mediaVoiceDurationExceeded';
  }
  return undefined;
}

/** The first look at an attachment, whose size may not be known yet. */
export function attachmentSizeError(
  kind: ImAttachmentKind,
  size: number | undefined,
): SizeError | undefined {
  return size !== undefined && size > 0 ? attachmentSizePolicyError(kind, size) : undefined;
}

/** Each attempt makes the image smaller; undefined after the last. */
export function imageUploadEncoding(
  attempt: number,
): { readonly maxDimension: number; readonly quality: number } | undefined {
  return IMAGE_ENCODINGS[attempt];
}

/** Spreads four fifths of the allowed bytes over the clip, and leaves room for its sound. */
export function videoUploadEncoding(
  duration: number,
  maxBytes: number = ATTACHMENT_MAX_BYTES.video,
): { readonly maxSize: number; readonly bitrate: number } {
  const bits = Math.min(maxBytes, ATTACHMENT_MAX_BYTES.video) * 0.8 * 8;
  const bitrate = Math.floor(bits / duration - SOUND_BITRATE);
  return { maxSize: 1280, bitrate: Math.min(VIDEO_MAX_BITRATE, bitrate) };
}

export function canSendManagedChatAttachment(chat: {
  readonly canCompose: boolean;
  readonly productionSelfHosted: boolean;
  readonly kind: 'private' | 'group';
  readonly canManageGroup: boolean;
}): boolean {
  return (
    chat.canCompose && (chat.productionSelfHosted || chat.kind === 'private' || chat.canManageGroup)
  );
}
