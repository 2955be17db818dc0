/*
 * Uploads a picture as the icon of a group or of one of its topics. Both entry points check the
 * ids and build a path, then share one upload that names the file.
 */
import { clock } from '@/platform/clock/clock';
import { type ImRecord, toRecord } from '../answers';
import { IM_ROOT } from '../requestPath';
import { pictureExtension, uploadImFile } from '../uploadImFile';

/** Gives `portraitUri`. */
export async function uploadImGroupIcon(
  groupId: string,
  uri: string,
  mimeType: string,
): Promise<ImRecord> {
  const id = groupId.trim();
  if (id === '') throw new Error('Group identity is required');
  return upload(`${encodeURIComponent(id)}/icon`, uri, mimeType);
}

/** The same for a topic; one that doesn't stand yet has no id. */
export async function uploadImGroupTopicIcon(
  groupId: string,
  topicId: string | undefined,
  uri: string,
  mimeType: string,
): Promise<ImRecord> {
  const id = groupId.trim();
  // An undefined topic passes, as it has no id yet; a blank one is refused.
  if (id === '' || topicId?.trim() === '') {
    throw new Error('Group and channel identity are required');
  }
  // Gives `topics/icon` without an id and `topics/t1/icon` for `t1`, once the ending is added.
  const topic = topicId === undefined ? 'topics' : `topics/${encodeURIComponent(topicId)}`;
  return upload(`${encodeURIComponent(id)}/${topic}/icon`, uri, mimeType);
}

async function upload(path: string, uri: string, type: string): Promise<ImRecord> {
  const name = `zant-im-group-icon-${clock.now()}${pictureExtension(type)}`;
  return toRecord(await uploadImFile(`${IM_ROOT}/groups/${path}`, { uri, name, type }));
}
