import {
  type CommunityMessage,
  type CommunityMessagesState,
  compareSequence,
  laterSequence,
  mergeCommunityMessages,
} from './communityMessages';

/**
 * Which part of the history is read: its end, what comes before or after the list, or earlier messages in
 * place of the list.
 */
export type CommunityPageMode = 'latest' | 'before' | 'window' | 'after';

export interface CommunityMessagesPage {
  readonly messages: readonly CommunityMessage[];
  readonly hasMore: boolean;
  readonly nextBeforeCursor?: string;
  readonly nextAfterCursor?: string;
  readonly clearSequence?: unknown;
  readonly readSequence?: unknown;
}

/** Where the list stands in the history. */
export interface CommunityPosition {
  readonly beforeCursor?: string;
  readonly afterCursor?: string;
  /** What stands up to here was cleared away. */
  readonly clearSequence: string;
  readonly readSequence: string;
}

interface CommunityPageResult {
  readonly position: CommunityPosition;
  readonly changes: Partial<CommunityMessagesState>;
  /** The page didn't fit: it will have to be read again. */
  readonly isRefused: boolean;
}

export const FIRST_COMMUNITY_POSITION: CommunityPosition = {
  clearSequence: '0',
  readSequence: '0',
};

/** From where the service has to read. */
export function communityPageCursor(
  mode: CommunityPageMode,
  { beforeCursor, afterCursor }: CommunityPosition,
): Pick<CommunityPosition, 'beforeCursor' | 'afterCursor'> {
  if (mode === 'latest') return {};
  return mode === 'after' ? { afterCursor } : { beforeCursor };
}

/** What a page makes of the list. */
export function applyCommunityPage(
  mode: CommunityPageMode,
  state: CommunityMessagesState,
  held: CommunityPosition,
  page: CommunityMessagesPage,
): CommunityPageResult {
  const clearSequence = laterSequence(String(page.clearSequence), held.clearSequence);
  const readSequence = laterSequence(String(page.readSequence), held.readSequence);
  const marks = { ...held, clearSequence, readSequence };
  const isPoll = mode === 'after';
  const isQuiet = page.messages.length === 0 && clearSequence === held.clearSequence;
  if (isPoll && isQuiet) {
    const position = { ...marks, afterCursor: page.nextAfterCursor };
    return { position, changes: { error: null }, isRefused: false };
  }

  const goesOn = isPoll || mode === 'before';
  const base = goesOn
    ? state.messages.filter(({ sequence }) => compareSequence(sequence, clearSequence) > 0)
    : [];
  const ids = new Set(base.map(({ messageId }) => messageId));
  // New messages would leave a gap behind older ones, and find no room in a full list.
  const isFrozen = isPoll && (state.historical || state.capped);
  const taken = isFrozen
    ? page.messages.filter(({ messageId }) => ids.has(messageId))
    : page.messages;
  const messages = mergeCommunityMessages(base, taken, clearSequence);
  if (!messages) {
    return {
      position: marks,
      changes: { messages: base, capped: true, error: null },
      isRefused: true,
    };
  }
  return {
    position: {
      ...marks,
      beforeCursor: isPoll ? held.beforeCursor : page.nextBeforeCursor,
      afterCursor: isPoll || mode === 'latest' ? page.nextAfterCursor : held.afterCursor,
    },
    changes: {
      messages,
      loaded: true,
      error: null,
      capped: isPoll && state.capped,
      historical: mode === 'window' || (mode !== 'latest' && state.historical),
      ...(!isPoll && { hasEarlier: page.hasMore }),
    },
    isRefused: false,
  };
}
