import type { ImAttachment } from '@/im/model/attachmentPolicy';
import type { ImConversationKind } from '@/im/model/conversationKey';
import { files } from '@/platform/files/files';
import { nativeImFavoriteAttachmentDetails } from './attachmentDetails';

/** What can be sent on: a favourite of the service, or a post. */
export interface SendableFavorite {
  readonly id: string | number;
  readonly content: string;
  readonly mediaUrls: readonly string[];
}

/** Both sends tell whether it went out. */
export interface FavoriteSender {
  readonly isCurrent: () => boolean;
  readonly sendText: (kind: ImConversationKind, targetId: string, text: string) => Promise<boolean>;
  /** Needs the file no longer than it takes. */
  readonly sendAttachment: (
    kind: ImConversationKind,
    targetId: string,
    attachment: ImAttachment,
  ) => Promise<boolean>;
}

/** The favourite's file can't be had any more. */
export class NativeImFavoriteUnavailableError extends Error {
  override readonly name = 'NativeImFavoriteUnavailableError';

  constructor() {
    super('Favorite media is unavailable');
  }
}

export function isNativeImFavoriteUnavailableError(error: unknown): boolean {
  return error instanceof NativeImFavoriteUnavailableError;
}

/**
 * Sends the text and then each file. Tells whether everything went out; what did stays sent when the rest
 * fails.
 */
export async function sendNativeImSocialFavorite(
  sender: FavoriteSender,
  targetId: string,
  favorite: SendableFavorite,
  kind: ImConversationKind = 'private',
): Promise<boolean> {
  const text = favorite.content.trim();
  if (!sender.isCurrent()) return false;
  if (text && !(await sender.sendText(kind, targetId, text))) return false;
  if (!sender.isCurrent()) return false;
  if (favorite.mediaUrls.length === 0) return text !== '';
  const folder = files.cacheDirectory;
  if (!folder) throw new Error('媒体缓存目录不可用');
  for (const [index, url] of favorite.mediaUrls.entries()) {
    if (!sender.isCurrent()) return false;
    const baseName = `favorite-${pathPart(favorite.id)}-${index}`;
    const details = nativeImFavoriteAttachmentDetails(url, favorite.content, baseName);
    const { kind: fileKind, extension, mimeType, name } = details;
    const uri = `${folder}${baseName}.${extension}`;
    const send = () =>
      sender.sendAttachment(kind, targetId, { kind: fileKind, uri, name, mimeType });
    if (!(await withDownload(url, uri, async () => sender.isCurrent() && (await send()))))
      return false;
    if (!sender.isCurrent()) return false;
  }
  return true;
}

/** The file is there for as long as `use` takes. */
async function withDownload<T>(url: string, uri: string, use: () => Promise<T>): Promise<T> {
  try {
    const { status } = await files.download(url, uri);
    if (status < 200 || status > 299) throw new NativeImFavoriteUnavailableError();
    return await use();
  } finally {
    await files.remove(uri).catch(() => {});
  }
}

/** The id comes from the service, and must not lead to another folder. */
function pathPart(id: string | number): string {
  return /^[\w-]+$/.test(String(id)) ? String(id) : crypto.randomUUID();
}
