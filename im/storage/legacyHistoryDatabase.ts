/*
 * Reads the older chat service's history through the native module and checks its answers before
 * the app sees them. Both reads go the same way: requireModule makes sure that the module is
 * there, openEnvelope sorts the answer by status, and the rows are then mapped. A missing history
 * gives an empty result, and any other trouble throws an Error whose message starts with
 * LEGACY_IM_DATABASE_.
 */
import { isRecord } from '@/api/isRecord';
import type { ImConversationKind } from '@/im/model/conversationKey';
import type { ImTransportConversation, ImTransportMessage } from '@/im/model/transportMessage';
import { legacyImHistory } from '@/platform/native-modules/legacyImHistory';
import type { LegacyImHistory, LegacyImOwner } from '@/platform/native-modules/types';
import { textOrNone } from '../model/fieldChecks';
import {
  legacyConversationType,
  mapLegacyDatabaseMessage,
} from './legacy/mapLegacyDatabaseMessage';

export interface LegacyImConversation extends ImTransportConversation {
  readonly targetId: string;
  /** The conversation's name in the older chat service. */
  readonly legacyTitle?: string;
}

/**
 * The cursor is the native module's own text and goes back to it unchanged for the next page.
 */
export interface LegacyImDatabasePage {
  readonly messages: readonly ImTransportMessage[];
  readonly hasMore: boolean;
  readonly cursor?: string;
}

/** The history that the older chat service left on this phone. One bad row refuses its whole answer. */
export const legacyImHistoryDatabase = {
  async listConversations(owner: LegacyImOwner): Promise<readonly LegacyImConversation[]> {
    const answer = openEnvelope(await requireModule().listConversations(owner));
    if (!answer) return [];
    const { conversations } = answer;
    if (!Array.isArray(conversations)) throw new Error('LEGACY_IM_DATABASE_DIRECTORY_INVALID');
    return conversations.map(mapConversation);
  },

  async readMessages(
    owner: LegacyImOwner,
    kind: ImConversationKind,
    targetId: string,
    cursor: string | undefined,
    pageSize: number,
  ): Promise<LegacyImDatabasePage> {
    const answer = openEnvelope(
      await requireModule().readMessages(owner, kind, targetId, cursor ?? null, pageSize),
    );
    if (!answer) return { messages: [], hasMore: false };
    // A cursor that is left out counts as null, so both mean that there is none. hasMore must be a
    // real boolean; 1 is refused.
    const { messages, hasMore, cursor: next = null } = answer;
    const isCursor = next === null || typeof next === 'string';
    if (!Array.isArray(messages) || typeof hasMore !== 'boolean' || !isCursor) {
      throw new Error('LEGACY_IM_DATABASE_PAGE_INVALID');
    }
    // Handed straight to map, the mapper also gets the index, so it must not take a second
    // parameter.
    return { messages: messages.map(mapLegacyDatabaseMessage), hasMore, cursor: next ?? undefined };
  },

  async release(scopeKey: string): Promise<void> {
    // A module without release is accepted, and then nothing happens.
    await legacyImHistory.release?.(scopeKey);
  },
};

export type LegacyImHistoryDatabase = typeof legacyImHistoryDatabase;

function requireModule(): LegacyImHistory {
  const { listConversations, readMessages } = legacyImHistory;
  if (listConversations && readMessages) return legacyImHistory as LegacyImHistory;
  throw new Error('LEGACY_IM_DATABASE_NATIVE_MODULE_UNAVAILABLE');
}

/** Null when there is no older history for the owner. */
function openEnvelope(answer: unknown): Readonly<Record<string, unknown>> | null {
  // An answer that is no record leaves both undefined and so ends as INVALID_RESPONSE.
  const { status, reason } = isRecord(answer) ? answer : {};
  if (status === 'missing') return null;
  if (isRecord(answer) && status === 'available') return answer;
  // The empty text is passed over too: reason "BUSY" gives LEGACY_IM_DATABASE_BUSY, and status
  // "locked" without a reason gives LEGACY_IM_DATABASE_locked.
  const code = textOrNone(reason) || textOrNone(status) || 'INVALID_RESPONSE';
  throw new Error(`LEGACY_IM_DATABASE_${code}`);
}

function mapConversation(row: unknown): LegacyImConversation {
  const targetId = isRecord(row) ? textOrNone(row.targetId) : undefined;
  if (!isRecord(row) || !targetId) throw new Error('LEGACY_IM_DATABASE_DIRECTORY_INVALID');
  const { latestMessage } = row;
  // The chats are only for reading, so nothing in them counts as unread. A last message may be
  // absent, but a bad one throws.
  return {
    conversationType: legacyConversationType(row.conversationType),
    targetId,
    legacyTitle: textOrNone(row.title),
    top: row.isTop === true,
    unreadCount: 0,
    mentionedCount: 0,
    lastMessage: latestMessage ? mapLegacyDatabaseMessage(latestMessage) : undefined,
  };
}
