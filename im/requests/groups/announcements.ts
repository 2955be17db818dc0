/*
 * Lists, writes, deletes and orders the announcements of a group. Every request names the group
 * beside the path, in the query or the body, since the path itself holds at most an announcement's
 * id. Only the list is unpacked into records; the other answers go back to the caller unchecked.
 */
import { type ImRecord, recordsIn } from '../answers';
import { imRequest } from '../imRequest';
import { IM_ROOT } from '../requestPath';

const PATH = `${IM_ROOT}/groups/announcements`;

export interface ImAnnouncementText {
  readonly title: string;
  readonly content: string;
  readonly status: 'active' | 'draft';
  /** null for one that stays. */
  readonly expiresAt: string | null;
}

export async function listImGroupAnnouncements(
  groupId: string,
  signal?: AbortSignal,
): Promise<readonly ImRecord[]> {
  return recordsIn(await imRequest(PATH, { searchParams: { groupId }, signal }), 'announcements');
}

export function createImGroupAnnouncement(
  groupId: string,
  text: ImAnnouncementText,
): Promise<unknown> {
  return imRequest(PATH, { method: 'POST', json: { groupId, ...text } });
}

export function updateImGroupAnnouncement(
  groupId: string,
  announcementId: string | number,
  text: ImAnnouncementText,
): Promise<unknown> {
  return imRequest(pathOf(announcementId), { method: 'PUT', json: { groupId, ...text } });
}

export function deleteImGroupAnnouncement(
  groupId: string,
  announcementId: string | number,
): Promise<unknown> {
  // The group goes into the query here, where the other changes put it into the body.
  return imRequest(pathOf(announcementId), { method: 'DELETE', searchParams: { groupId } });
}

export function reorderImGroupAnnouncements(
  groupId: string,
  orderedIds: readonly (string | number)[],
): Promise<unknown> {
  // The ids are sent in the order given, without a check for duplicates or gaps.
  return imRequest(`${PATH}/order`, { method: 'PUT', json: { groupId, orderedIds } });
}

function pathOf(announcementId: string | number): string {
  return `${PATH}/${encodeURIComponent(announcementId)}`;
}
