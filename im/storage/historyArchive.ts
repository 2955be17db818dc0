/*
 * Runs the operations on the stored chats one after another and leaves their actual work to the
 * functions in the history folder. A call takes its place in the queue, passes the wrapper that
 * sets up or replaces the file, and opens the conversation of its scope. Reads work on the file
 * itself, writes in a transaction. Single messages are gathered in a burst that shares one turn,
 * and any read or write closes that burst, so that later messages can't slip in ahead of it.
 */
import type { ImTransportMessage } from '@/im/model/transportMessage';
import { createQueue } from '@/platform/queue/createQueue';
import { createReplaceableFile } from '@/platform/sqlite/createReplaceableFile';
import { openSqlite } from '@/platform/sqlite/sqlite';
import type { SqliteDatabase } from '@/platform/sqlite/types';
import { clearUntil } from './history/clear';
import { type Conversation, openConversation } from './history/conversation';
import { resetGroupPosition, saveGroupDelta } from './history/groupChanges';
import { readGroupPosition, requireGroup } from './history/groupPosition';
import { type ArchivedMessage, requireScope } from './history/messageBody';
import { readAround, readPage, readWindow } from './history/readMessages';
import { replaceDamaged } from './history/replaceDamaged';
import { savePage } from './history/savePage';
import { SET_UP } from './history/schema';
import { storeMessages } from './history/storeMessages';
import { takeBackOthers, writeTombstone } from './history/tombstone';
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

/** Single messages that wait for their turn together. */
interface Burst {
  /**
   * One entry for each scope. The list keeps growing until the burst gets its turn.
   */
  readonly parts: { readonly scope: ImHistoryScope; readonly messages: ArchivedMessage[] }[];
  /**
   * Shared by all callers of the burst: they succeed or fail together.
   */
  readonly stored: Promise<void>;
}

export function createHistoryArchive(file: SqliteDatabase) {
  // Belongs to this archive, so the order holds among calls to the same one.
  const inTurn = createQueue();
  const withFile = createReplaceableFile({
    setUp: () => file.script(SET_UP),
    beginAnew: () => replaceDamaged(file),
  });
  // The burst that further messages may still join; undefined when the next one has to start its
  // own.
  let burst: Burst | undefined;

  function read<T>(
    scope: ImHistoryScope,
    work: (conversation: Conversation) => Promise<T>,
  ): Promise<T> {
    // Messages remembered after this call must be stored after it. Left open, the burst that waits
    // ahead would take them in, and the read would see messages that came later than itself.
    burst = undefined;
    return inTurn(() => withFile(() => work(openConversation(file, scope))));
  }

  function write<T>(
    scope: ImHistoryScope,
    work: (conversation: Conversation) => Promise<T>,
  ): Promise<T> {
    // For the calls remember, tombstone, remember this gives three turns. Without it the second
    // batch would join the first and be stored before the tombstone.
    burst = undefined;
    // The conversation is opened on the transaction's connection, not on the file, so that an
    // error in the work undoes all it has written.
    return inTurn(() =>
      withFile(() => file.transaction((connection) => work(openConversation(connection, scope)))),
    );
  }

  function startBurst(): Burst {
    const parts: Burst['parts'] = [];
    const stored = inTurn(async () => {
      // Closed as soon as its turn comes, since a message added after the commit would be reported
      // as stored and be lost. A read or write may have closed this burst long ago and a newer one
      // may be open; the comparison keeps that one from being closed too early.
      if (burst?.parts === parts) burst = undefined;
      await withFile(() =>
        file.transaction(async (connection) => {
          // All scopes share the transaction, so a failure in one undoes the others as well.
          for (const { scope, messages } of parts) {
            await storeMessages(openConversation(connection, scope), messages);
          }
        }),
      );
    });
    return { parts, stored };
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

    /**
     * Single messages: they tell nothing of what lies between them. Those that come while others wait share
     * their transaction, as each one waits for the disk.
     */
    remember: async (
      scope: ImHistoryScope,
      messages: readonly ImTransportMessage[],
    ): Promise<void> => {
      // Checked before joining, so that a batch with a message of another chat fails for its own
      // caller and not for the whole burst.
      const accepted = requireScope(messages, scope);
      burst ??= startBurst();
      const { parts, stored } = burst;
      const known = parts.find((part) => isSameScope(part.scope, scope));
      // Appending keeps the order of the calls within a conversation. A new part gets a copy of
      // the list, because later calls push onto it.
      if (known) known.messages.push(...accepted);
      else parts.push({ scope, messages: [...accepted] });
      await stored;
    },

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

    takeBackOthers: (scope: ImHistoryScope, messageUId: string) =>
      write(scope, (conversation) => takeBackOthers(conversation, messageUId)),

    clear: (scope: ImHistoryScope, clearedAt?: number) =>
      write(scope, (conversation) => clearUntil(conversation, clearedAt)),
  };
}

/**
 * Compares the values, as callers may build a new scope object for each call.
 */
function isSameScope(one: ImHistoryScope, other: ImHistoryScope): boolean {
  return one.owner === other.owner && one.type === other.type && one.target === other.target;
}

/**
 * Shared by all who import it, which puts their operations into one queue.
 */
export const imHistoryArchive = createHistoryArchive(openSqlite('zant_im_history.db'));
