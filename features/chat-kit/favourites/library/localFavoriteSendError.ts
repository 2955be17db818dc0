import { attachmentSizePolicyError } from '@/im/model/attachmentPolicy';
import type { NativeImLocalLibraryAttachment } from './libraryRecord';

/** The key of why it can't be sent: a library also keeps what is too large for a chat. */
export function localFavoriteSendError(attachment: NativeImLocalLibraryAttachment | undefined) {
  return attachment ? (attachmentSizePolicyError(attachment.kind, attachment.size) ?? null) : null;
}
