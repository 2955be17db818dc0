import type { ImAttachmentKind } from '@/im/model/attachmentPolicy';
import { nativeImMessageMedia } from '@/im/model/legacyMedia';
import type { NativeImMessage } from '@/im/model/nativeImMessage';

/** What `ImMessageMedia` would show of the message; nothing for one without media. */
export function getImMessageMediaKind(message: NativeImMessage): ImAttachmentKind | undefined {
  return nativeImMessageMedia(message)?.kind;
}
