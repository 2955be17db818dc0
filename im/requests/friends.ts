import { type ImRecord, recordsIn } from './answers';
import { imRequest } from './imRequest';
import { newImRequestId } from './requestId';
import { IM_ROOT } from './requestPath';

const PATH = `${IM_ROOT}/friend-applications`;
/** Sent in the user's name when they write nothing: "Hello, I'd like to add you as a friend". */
const DEFAULT_REASON = '你好，我想添加你为好友';

export async function listImFriendApplications(): Promise<readonly ImRecord[]> {
  return recordsIn(await imRequest(PATH), 'applications');
}

export function applyImFriend(targetUserId: string, reason: string): Promise<unknown> {
  const json = {
    requestId: newImRequestId(),
    targetUserId,
    reason: reason.trim() || DEFAULT_REASON,
  };
  return imRequest(PATH, { method: 'POST', json });
}

export function decideImFriendApplication(targetUserId: string, action: string): Promise<unknown> {
  return imRequest(`${PATH}/decision`, { method: 'POST', json: { targetUserId, action } });
}
