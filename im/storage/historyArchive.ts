import type { ImTransportMessage } from '@/im/model/transportMessage';
import { createQueue } from '@/platform/queue/createQueue';
import { openSqlite } from '@/platform/sqlite/sqlite';
import type { SqliteDatabase } from '@/platform/sqlite/types';
import { clearUntil } from './history/clear';
import { type Conversation, openConversation } from './history/conversation';
import { resetGroupPosition, saveGroupDelta } from './history/groupChanges';
import { readGroupPosition, requireGroup } from './history/groupPosition';
import { requireScope } from './history/messageBody';
import { readAround, readPage, readWindow } from './history/readMessages';
import { savePage } from './history/savePage';
import { SET_UP } from './history/schema';
import { storeMessages } from './history/storeMessages';
import { writeTombstone } from './history/tombstone';
import type {
  ImGroupHistoryChanges,
  ImHistoryScope,
  IsCurrent,
  SavePageOptions,
} from './history/types';

export type { ImHistoryScope };

/**
 * The chats' history on this device, with what is known of its gaps. One operation runs at a time, in the
 * order of the calls; one that fails leaves everything as it was.
 */
export type ImHistoryArchive = ReturnType<typeof createHistoryArchive>;

export function createHistoryArchive(file: SqliteDatabase) {
  const inTurn = createQueue();
  let isSetUp = false;

  async function setUp(): Promise<void> {
    if (isSetUp) return;
    await file.script(SET_UP);
    isSetUp = true;
  }

  function read<T>(
    scope: ImHistoryScope,
    work: (conversation: Conversation) => Promise<T>,
  ): Promise<T> {
    return inTurn(async () => {
      await setUp();
      return work(openConversation(file, scope));
    });
  }

  function write<T>(
    scope: ImHistoryScope,
    work: (conversation: Conversation) => Promise<T>,
  ): Promise<T> {
    return inTurn(async () => {
      await setUp();
      return file.transaction((connection) => work(openConversation(connection, scope)));
    });
  }

  return {
    readGroupPosition: (scope: ImHistoryScope) =>
      read(scope, async (conversation) => {
        requireGroup(conversation);
        return readGroupPosition(conversation);
      }),

    /** The expected cursor is the one that the changes were asked for with. */
    saveGroupDelta: (
      scope: ImHistoryScope,
      expectedCursor: string,
      messages: readonly ImTransportMessage[],
      changes: ImGroupHistoryChanges,
      isCurrent: IsCurrent,
    ) =>
      write(scope, (conversation) =>
        saveGroupDelta(conversation, expectedCursor, messages, changes, isCurrent),
      ),

    /** False when the position has moved meanwhile. */
    resetGroupPosition: (
      scope: ImHistoryScope,
      expectedCursor: string,
      drop: boolean,
      isCurrent: IsCurrent,
    ) =>
      write(scope, (conversation) =>
        resetGroupPosition(conversation, expectedCursor, drop, isCurrent),
      ),

    /** Single messages: they tell nothing of what lies between them. */
    remember: (scope: ImHistoryScope, messages: readonly ImTransportMessage[]) =>
      write(scope, (conversation) => storeMessages(conversation, requireScope(messages, scope))),

    savePage: (
      scope: ImHistoryScope,
      before: number,
      limit: number,
      messages: readonly ImTransportMessage[],
      options: SavePageOptions = {},
    ) => write(scope, (conversation) => savePage(conversation, before, limit, messages, options)),

    readPage: (scope: ImHistoryScope, before: number, limit: number) =>
      read(scope, (conversation) => readPage(conversation, before, limit)),

    readWindow: (scope: ImHistoryScope, limit: number) =>
      read(scope, (conversation) => readWindow(conversation, limit)),

    readAround: (scope: ImHistoryScope, anchorId: string, limit: number) =>
      read(scope, (conversation) => readAround(conversation, anchorId, limit)),

    tombstone: (scope: ImHistoryScope, messageUId: string, kind: 'recall' | 'delete') =>
      write(scope, (conversation) => writeTombstone(conversation, messageUId, kind)),

    clear: (scope: ImHistoryScope, clearedAt?: number) =>
      write(scope, (conversation) => clearUntil(conversation, clearedAt)),
  };
}

export const imHistoryArchive = createHistoryArchive(openSqlite('zant_im_history.db'));
