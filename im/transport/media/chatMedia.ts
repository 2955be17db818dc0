/*
 * Asks the messaging service for a media file's addresses and checks the answer before anybody
 * uses it. The untyped answer passes two stages: first its shape, kind and size, then the address
 * of each variant. Both stages throw, so a caller gets either a complete description or an error.
 * Descriptions that come by another way can go through validatedMedia directly.
 */
import { isRecord } from '@/api/isRecord';
import { IM_MEDIA_CDN_HOST, IM_MEDIA_STORAGE_HOST } from '@/config/messaging';
import { attachmentPolicyError, type ImAttachmentKind } from '@/im/model/attachmentPolicy';
import { isMediaFileId } from '@/im/model/transportFields';
import { toRecord } from '@/im/requests/answers';
import { imRequest } from '@/im/requests/imRequest';
import { TRANSPORT_ROOT } from '@/im/requests/transportRequests';
import { isMediaAddress } from './isMediaAddress';

export type ChatMediaKind = 'image' | 'video' | 'file' | 'audio';

/** A file at the media service. Its addresses open it for anybody: they belong in no log. */
export interface ChatMedia {
  /** Its id: 32 hex digits and the file's ending. */
  readonly file: string;
  readonly mediaId: string;
  readonly kind: ChatMediaKind;
  readonly name: string;
  readonly mimeType: string;
  readonly sizeBytes: number;
  readonly durationMs?: number;
  readonly variants: ChatMediaVariants;
}

/** The file as it was sent, and smaller copies of images and videos. */
export type ChatMediaVariants = { readonly original: ChatMediaVariant } & {
  /**
   * Null and absent mean the same here: there is no such copy.
   */
  readonly [Name in 'thumbnail' | 'screen' | 'preview' | 'poster']?: ChatMediaVariant | null;
};

interface ChatMediaVariant {
  readonly url: string;
}

/** What the attachment rules call each kind. */
export const ATTACHMENT_KINDS: Readonly<Record<ChatMediaKind, ImAttachmentKind>> = {
  image: 'image',
  video: 'video',
  file: 'file',
  audio: 'voice',
};

/** `messageId` names the message that shows the file, for those who didn't send it. */
export async function getChatMediaVariants(
  file: string,
  messageId?: string,
): Promise<{ readonly media: ChatMedia }> {
  // Checked before the path is built, so a malformed id costs no request.
  if (!isMediaFileId(file)) throw new Error('MEDIA_FILE_INVALID');
  const path = `${TRANSPORT_ROOT}/media/${encodeURIComponent(file)}/variants`;
  const searchParams = messageId ? { messageId } : undefined;
  return { media: validatedMedia(toRecord(await imRequest(path, { searchParams })).media) };
}

export function validatedMedia(media: unknown): ChatMedia {
  if (!isChatMedia(media)) throw new Error('MEDIA_VARIANTS_INVALID');
  for (const [name, variant] of Object.entries(media.variants)) {
    // The original comes from the storage host and each other variant from the CDN host; a
    // thumbnail on the storage host is refused where isMediaAddress compares hosts.
    const host = name === 'original' ? IM_MEDIA_STORAGE_HOST : IM_MEDIA_CDN_HOST;
    // A variant that is null has no address to check. The original can't slip through this way, as
    // isChatMedia has required it to be a record.
    const isTrusted = !variant || isMediaAddress(variant.url, host);
    if (!isTrusted) throw new Error('MEDIA_VARIANT_ORIGIN_INVALID');
  }
  // The same object, not a copy: fields that ChatMedia doesn't know stay on it.
  return media;
}

function isChatMedia(media: unknown): media is ChatMedia {
  if (!isRecord(media)) return false;
  const { file, mediaId, kind, name, mimeType, sizeBytes, durationMs, variants } = media;
  return (
    isMediaFileId(file) &&
    mediaId === file &&
    typeof name === 'string' &&
    typeof mimeType === 'string' &&
    isChatMediaKind(kind) &&
    isAllowedSize(ATTACHMENT_KINDS[kind], sizeBytes, durationMs) &&
    isRecord(variants) &&
    isRecord(variants.original)
  );
}

function isChatMediaKind(kind: unknown): kind is ChatMediaKind {
  // Own keys only: with the "in" operator, an inherited name such as "toString" would pass as a
  // kind and find a function instead of an attachment kind.
  return typeof kind === 'string' && Object.hasOwn(ATTACHMENT_KINDS, kind);
}

function isAllowedSize(kind: ImAttachmentKind, sizeBytes: unknown, durationMs: unknown): boolean {
  const size = typeof sizeBytes === 'number' ? sizeBytes : undefined;
  // The policy counts in seconds: 1500 ms become 1.5. A size or duration that is no number reaches
  // it as undefined, and the policy decides what that means.
  const seconds = typeof durationMs === 'number' ? durationMs / 1000 : undefined;
  return attachmentPolicyError(kind, size, seconds, 'received') === undefined;
}
