/*
 * Looks up the profiles of people and changes the user's own nickname, handle and picture. The
 * lookup can be bound to a caller's scope, while the changes go out without one. Each answer is
 * reduced to records, whose fields are not checked here.
 */
import { clock } from '@/platform/clock/clock';
import { type ImRecord, recordsIn, toRecord } from './answers';
import { imRequest } from './imRequest';
import type { ImRequestScope } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { scopedImRequest } from './scopedImRequest';
import { pictureExtension, uploadImFile } from './uploadImFile';

/** Where the people are met: a group or topic may show more of them. */
export interface ImProfileContext {
  readonly groupId?: string;
  readonly topicId?: string;
}

export async function listImProfiles(
  userIds: readonly string[],
  scope?: ImRequestScope,
  context?: ImProfileContext,
): Promise<readonly ImRecord[]> {
  // Comes before the check for an empty list, so that an outdated scope is reported even when
  // nobody is asked for.
  scope?.requireCurrent();
  if (userIds.length === 0) return [];
  // An absent context adds nothing to the body.
  const options = { method: 'POST', json: { userIds, ...context } };
  return recordsIn(await scopedImRequest(scope, `${IM_ROOT}/profiles`, options), 'profiles');
}

export async function updateImNickname(nickname: string): Promise<ImRecord> {
  return toRecord(await imRequest(`${IM_ROOT}/profile`, { method: 'PUT', json: { nickname } }));
}

export async function updateImSocialHandle(handle: string): Promise<ImRecord> {
  const options = { method: 'PUT', json: { handle } };
  return toRecord(await imRequest(`${IM_ROOT}/social/handle`, options));
}

/** `type` is the picture's media type. */
export async function uploadImProfileAvatar(uri: string, type: string): Promise<ImRecord> {
  // The clock's reading sets apart the names of pictures uploaded at different times, and the
  // ending follows from the media type.
  const name = `zant-im-avatar-${clock.now()}${pictureExtension(type)}`;
  return toRecord(await uploadImFile(`${IM_ROOT}/profile/avatar`, { uri, name, type }));
}
