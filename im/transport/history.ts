import { captureError } from '@/api/log/captureError';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { type ImHistoryScope, imHistoryArchive } from '@/im/storage/historyArchive';
import { clock } from '@/platform/clock/clock';
import { tellsOfRecall } from './controls';
import { type ImEngineOwner, requireImOwner } from './engineOwner';
import { isVisibleInGroup, removeIndexedGroupChanges } from './groupChanges';
import { HistoryRead } from './HistoryRead';
import { groupHistoryChanges } from './historyPage';
import { applyPrivateBoundary } from './localHistory';
import { historyScope, indexArchived, indexedMessages } from './rememberMessage';
import { type HistoryRequest, requestHistory } from './requestHistory';

/**
 * "local": what this run of the app has seen. "remote": what the service has. "local-remote": earlier
 * messages from the archive if it has them without a gap, all others from the service.
 */
export type ImHistoryMode = 'local-remote' | 'local' | 'remote';

const DEFAULT_LIMIT = 50;
const MAX_LIMIT = 100;

/**
 * Messages sent before a time, newest first; 0 stands for the newest. There may be more than `limit`, so
 * that the next page can be asked for by the oldest one's time.
 */
export async function getImMessages(
  kind: ImConversationKind,
  targetId: string,
  before: number,
  limit: number,
  mode: ImHistoryMode,
  userId: string,
): Promise<readonly ImTransportMessage[]> {
  const owner = requireImOwner(userId);
  const read = new HistoryRead(owner);
  const request = { kind, targetId, before, limit: readLimit(limit) };
  await applyPrivateBoundary(owner, kind, targetId);
  owner.requireCurrent();
  if (mode === 'local') return findIndexed(request);
  const stored = mode === 'local-remote' && before > 0 && (await readStored(owner, read, request));
  return stored || fetchPage(owner, read, request, mode);
}

function readLimit(limit: number): number {
  if (!Number.isFinite(limit)) return DEFAULT_LIMIT;
  return Math.min(MAX_LIMIT, Math.max(1, Math.floor(limit)));
}

function findIndexed({ kind, targetId, before, limit }: HistoryRequest): ImTransportMessage[] {
  const timeOf = ({ sentTime = 0 }: ImTransportMessage) => sentTime;
  return indexedMessages(kind, targetId)
    .filter((message) => before === 0 || timeOf(message) < before)
    .sort((one, other) => timeOf(other) - timeOf(one))
    .slice(0, limit);
}

/** Null when the archive can't tell; then the service does. */
async function readStored(
  owner: ImEngineOwner,
  read: HistoryRead,
  { kind, targetId, before, limit }: HistoryRequest,
): Promise<readonly ImTransportMessage[] | null> {
  try {
    const scope = historyScope(owner, kind, targetId);
    const messages = await imHistoryArchive.readPage(scope, before, limit);
    read.requireCurrent();
    return messages && indexArchived(owner, messages);
  } catch (error) {
    read.requireCurrent();
    captureError(error, { operation: 'im_history_page_read' });
    return null;
  }
}

async function fetchPage(
  owner: ImEngineOwner,
  read: HistoryRead,
  request: HistoryRequest,
  mode: ImHistoryMode,
): Promise<readonly ImTransportMessage[]> {
  const { kind, targetId, before, limit } = request;
  const { messageRevision } = owner;
  const startedAt = clock.now();
  const { page, messages: received } = await requestHistory(owner, read, request);
  // Whatever else is being read may hold the text of what was recalled.
  if (page.messages.some(tellsOfRecall)) owner.historyRevision += 1;
  const saved = new HistoryRead(owner);

  const isGroupHead = kind === 'group' && before === 0 && mode === 'local-remote';
  const changes = isGroupHead ? groupHistoryChanges({ ...page, hasMore: false }) : undefined;
  const messages = changes ? received.filter(isVisibleInGroup(changes)) : received;
  if (changes) removeIndexedGroupChanges(targetId, changes);

  const isComplete = before === 0 && owner.messageRevision === messageRevision;
  const scope = historyScope(owner, kind, targetId);
  try {
    await imHistoryArchive.savePage(scope, before, limit, messages, {
      exhausted: page.hasMore === false,
      emptyBefore: isComplete ? startedAt : undefined,
      groupHead: changes && { ...changes, current: saved.isCurrent },
    });
  } catch (error) {
    captureError(error, { operation: 'im_history_page_persist' });
  }
  const twins = await readTwins(scope, messages);
  saved.requireCurrent();
  return [...messages, ...indexArchived(owner, twins)];
}

/**
 * What else is stored of the page's oldest moment. Its caller goes on before that time, and then the archive
 * may answer, which would leave them out.
 */
async function readTwins(
  scope: ImHistoryScope,
  page: readonly ImTransportMessage[],
): Promise<readonly ImTransportMessage[]> {
  const oldest = Math.min(...page.map(({ sentTime = 0 }) => sentTime));
  const ids = new Set(page.map(({ messageUId }) => messageUId));
  try {
    const stored = page.length > 0 && (await imHistoryArchive.readPage(scope, oldest + 1, 1));
    const isTwin = ({ messageUId, sentTime }: ImTransportMessage) =>
      sentTime === oldest && !ids.has(messageUId);
    return stored ? stored.filter(isTwin) : [];
  } catch (error) {
    captureError(error, { operation: 'im_history_page_read' });
    return [];
  }
}
