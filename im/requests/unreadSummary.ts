import { type ImRecord, toRecord } from './answers';
import { imRequest } from './imRequest';
import { IM_ROOT } from './requestPath';

/** Counts what waits beside the chats: friend requests, invites, followers. What is missing hasn't changed. */
export async function getImUnreadSummary(): Promise<ImRecord> {
  return toRecord(await imRequest(`${IM_ROOT}/unread-summary`));
}
