import { MAX_CONTACT_TAG, MAX_CONTACT_TAGS } from '@/im/requests/contacts/contactMetadata';

/** The tags that a text names, each once; undefined for too many, or one that is too long. */
export function readContactTags(text: string): readonly string[] | undefined {
  const tags = text.split(/[,，\n]/).map((tag) => tag.trim());
  const distinct = [...new Set(tags)].filter((tag) => tag !== '');
  const isValid =
    distinct.length <= MAX_CONTACT_TAGS && distinct.every((tag) => tag.length <= MAX_CONTACT_TAG);
  return isValid ? distinct : undefined;
}
