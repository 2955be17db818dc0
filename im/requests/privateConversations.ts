/*
 * Reads the user's private conversations, and asks the service for the state, the preparation or
 * the blocking of a single one. The list goes through a shared reader that can reuse a recent
 * result, while the other requests go out on each call. The revision counter is part of what the
 * reader compares, so raising it outdates the list that the reader holds.
 */
import { type ImRecord, recordIn, recordsIn } from './answers';
import { imRequest } from './imRequest';
import { createImDirectoryProjectionRead } from './projectionRead';
import { IM_ROOT } from './requestPath';

export const IM_PRIVATE_CONVERSATION_LIST_FRESH_MS = 20_000;
const PATH = `${IM_ROOT}/private`;

let revision = 0;

export function getImPrivateProjectionRevision(): number {
  return revision;
}

/** After a change that the service has announced: the next read of the list loads it anew. */
export function invalidateImPrivateProjections(): void {
  // A load that is still running at this moment rejects with `NATIVE_IM_IDENTITY_STALE`, since its
  // revision no longer matches.
  revision += 1;
}

const readConversations = createImDirectoryProjectionRead(
  `${PATH}/conversations`,
  IM_PRIVATE_CONVERSATION_LIST_FRESH_MS,
  async () => recordsIn(await imRequest(`${PATH}/conversations`), 'conversations'),
  getImPrivateProjectionRevision,
);

export function listImPrivateConversations(
  options: { readonly reuseRecent?: boolean } = {},
): Promise<readonly ImRecord[]> {
  // Without options the list is loaded anew, even if a fresh one is held.
  return readConversations(options.reuseRecent === true);
}

export async function getImPrivateState(userId: string): Promise<ImRecord | undefined> {
  return recordIn(await imRequest(`${PATH}/state`, { searchParams: { userId } }), 'conversation');
}

export async function prepareImPrivateMessage(targetUserId: string): Promise<ImRecord | undefined> {
  const options = { method: 'POST', json: { targetUserId } };
  return recordIn(await imRequest(`${PATH}/prepare`, options), 'conversation');
}

export function updateImConversationBlock(targetUserId: string): Promise<unknown> {
  return imRequest(`${PATH}/decision`, { method: 'POST', json: { targetUserId, action: 'block' } });
}
