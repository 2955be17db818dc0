/*
 * Compares two message lists position by position, so the same messages in another order count as
 * different.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';

/**
 * A difference in a field that is missing here goes unnoticed, except for `legacyMedia.status`,
 * which `isAlike` compares separately. A newly drawn field has to be added.
 */
const DRAWN_FIELDS = [
  'id',
  'sentTime',
  'text',
  'mediaKind',
  'mediaUri',
  'mediaThumbnailUri',
  'mediaLocalUri',
  'mediaFileId',
  'recalled',
  'delivery',
] as const;

/** Whether two lists of messages would draw alike: nothing is written then, and nothing drawn. */
export function sameNativeImWindow(
  one: readonly NativeImMessage[],
  other: readonly NativeImMessage[],
): boolean {
  if (one === other) return true;
  return (
    one.length === other.length && one.every((message, index) => isAlike(message, other[index]))
  );
}

function isAlike(one: NativeImMessage, other: NativeImMessage | undefined): boolean {
  if (one === other) return true;
  return (
    other !== undefined &&
    one.legacyMedia?.status === other.legacyMedia?.status &&
    DRAWN_FIELDS.every((field) => one[field] === other[field])
  );
}
