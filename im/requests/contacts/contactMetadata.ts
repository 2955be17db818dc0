/*
 * Reads and changes the user's remarks and tags on contacts. The whole list is gathered page by
 * page by following cursors, and a result is given only once the service says there is no more.
 * Each record, from a page or from an update, passes the same shape check, and a single bad one
 * fails the whole call. Changes are checked against the same limits before they are sent.
 */
import { hasShape, isFlag, isListOf, isText, type RecordShape } from '../../model/recordShape';
import { isFilledText, recordIn, toRecord } from '../answers';
import type { ImRequestScope } from '../requestIdentity';
import { IM_ROOT } from '../requestPath';
import { scopedImRequest } from '../scopedImRequest';

/** What the user has noted about somebody; only the user sees it. */
export interface ImContactMetadata {
  readonly userId: string;
  /** Empty for none. */
  readonly remark: string;
  readonly tags: readonly string[];
  readonly updatedAt: string;
}

/** What is left out stays as it is. */
export type ImContactMetadataChange = Partial<Pick<ImContactMetadata, 'remark' | 'tags'>>;

/** All in UTF-16 units, as text fields count. */
export const MAX_CONTACT_REMARK = 50;
export const MAX_CONTACT_TAGS = 10;
export const MAX_CONTACT_TAG = 20;

const PATH = `${IM_ROOT}/social/contacts`;
const TIMEOUT_MS = 15_000;
const PAGE_SIZE = 100;
/**
 * With 100 contacts asked for per page, the list ends at 10,000 contacts if the service keeps to
 * that size.
 */
const MAX_PAGES = 100;

const METADATA: RecordShape<ImContactMetadata> = {
  userId: isFilledText,
  remark: isContactRemark,
  tags: isContactTags,
  updatedAt: isText,
};

export function isContactRemark(value: unknown): value is string {
  return isText(value) && value.length <= MAX_CONTACT_REMARK;
}

/**
 * At most 10 tags of at most 20 units each.
 */
export function isContactTags(value: unknown): value is readonly string[] {
  return isListOf((tag) => isText(tag) && tag.length <= MAX_CONTACT_TAG, MAX_CONTACT_TAGS)(value);
}

/** In the service's order. */
export async function listAllImContactMetadata(
  scope: ImRequestScope,
): Promise<readonly ImContactMetadata[]> {
  // A Map keeps the order of insertion, which is how the service's order survives.
  const contacts = new Map<string, ImContactMetadata>();
  const cursors = new Set<string>();
  let cursor: string | undefined;
  for (let page = 0; page < MAX_PAGES; page += 1) {
    const { contacts: read, nextCursor } = await readPage(cursor, scope);
    for (const contact of read) {
      // A contact seen twice means the pages overlap, so the list can't be relied on and nothing
      // is returned.
      if (contacts.has(contact.userId)) throw new Error('Duplicate contact metadata');
      contacts.set(contact.userId, contact);
    }
    if (nextCursor === undefined) return [...contacts.values()];
    // A cursor that comes back would lead round the same pages until the limit.
    if (cursors.has(nextCursor)) throw new Error('Invalid contact metadata cursor');
    cursors.add(nextCursor);
    cursor = nextCursor;
  }
  // Reached when the hundredth page still announces more; a shortened list would look complete to
  // the caller.
  throw new Error('Contact metadata pagination limit exceeded');
}

/** Gives what the service holds afterwards. */
export async function updateImContactMetadata(
  userId: string,
  change: ImContactMetadataChange,
  scope: ImRequestScope,
): Promise<ImContactMetadata> {
  const { remark, tags } = change;
  if (userId.trim() === '' || (remark !== undefined && !isContactRemark(remark))) {
    throw new Error('Invalid contact remark');
  }
  // Blank tags are refused only when writing; tags that are read need to pass isContactTags alone.
  if (tags !== undefined && !(isContactTags(tags) && tags.every(isFilledText))) {
    throw new Error('Invalid contact tags');
  }
  const path = `${PATH}/${encodeURIComponent(userId)}/metadata`;
  // JSON leaves out undefined fields, so an omitted remark isn't sent, while "" is sent and clears
  // it.
  const options = { method: 'PUT', json: { remark, tags }, timeout: TIMEOUT_MS };
  const contact = requireMetadata(recordIn(await scopedImRequest(scope, path, options), 'contact'));
  // The answer must be about the contact that was changed, or its remark would be shown for
  // somebody else.
  if (contact.userId !== userId) throw new Error('Contact metadata identity mismatch');
  return contact;
}

async function readPage(cursor: string | undefined, scope: ImRequestScope) {
  // The first page is asked for without a cursor field at all.
  const searchParams = { limit: PAGE_SIZE, ...(cursor !== undefined && { cursor }) };
  const options = { searchParams, timeout: TIMEOUT_MS };
  const answer = toRecord(await scopedImRequest(scope, `${PATH}/metadata`, options));
  const { contacts, hasMore, nextCursor } = answer;
  if (!Array.isArray(contacts) || !isFlag(hasMore)) {
    throw new Error('Invalid contact metadata page');
  }
  // A cursor is required only when more follows; on the last page whatever stands there is
  // ignored.
  if (hasMore && !(isText(nextCursor) && nextCursor !== '')) {
    throw new Error('Invalid contact metadata cursor');
  }
  return {
    contacts: contacts.map(requireMetadata),
    nextCursor: hasMore ? String(nextCursor) : undefined,
  };
}

function requireMetadata(value: unknown): ImContactMetadata {
  if (!hasShape(value, METADATA)) throw new Error('Invalid contact metadata response');
  return value;
}
