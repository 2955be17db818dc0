import type { NativeImMessage } from '@/im/model/nativeImMessage';

/** What the service is asked to keep of a message. */
interface NativeImFavoriteDraft {
  readonly itemType: FavoriteType;
  /** Of a file its name. */
  readonly content: string;
  readonly mediaUrls?: readonly string[];
  readonly sourceMessageId: string | undefined;
}

export type FavoriteType = 'media' | 'url' | 'text';

const KEPT_MEDIA: readonly unknown[] = ['image', 'video', 'file'];

export function buildNativeImFavoriteDraft(
  message: NativeImMessage,
  mediaUrl = message.mediaUri?.trim() ?? '',
): NativeImFavoriteDraft {
  const { mediaKind, fileName = '', text, messageUId: sourceMessageId } = message;
  if (mediaUrl && KEPT_MEDIA.includes(mediaKind)) {
    const content = fileName.trim();
    return { itemType: 'media', content, mediaUrls: [mediaUrl], sourceMessageId };
  }
  const content = text.trim();
  return { itemType: typeOfText(content), content, sourceMessageId };
}

/** A link alone counts as one; within a sentence it doesn't. */
export function typeOfText(text: string): 'url' | 'text' {
  return /^https:\/\/\S+$/i.test(text) ? 'url' : 'text';
}
