import { mergeNativeImConversationList } from '../model/conversationList';
import type { NativeImConversation } from '../model/nativeImConversation';
import { type LegacyLists, withLegacyConversations, withLegacyGroups } from './legacyLists';
import { createNativeImMessageStore, type NativeImMessageUpdate } from './messageStore';
import type { NativeImState } from './nativeImState';
import type { NativeImStore } from './nativeImStore';

/** Values and operations; the rest has functions of its own. */
type WritableState = Omit<NativeImState, 'session' | 'conversations' | 'messages'>;
type Changes = Partial<WritableState>;
type Conversations = readonly NativeImConversation[];

/** How those who run messaging write its store. All takes effect at once. */
export interface NativeImWriter {
  /** With what was written last, though screens may not see it yet. `conversations` follows with the batch. */
  getState(): NativeImState;
  /** Screens see all that is written within as one change. */
  batch(write: () => void): void;
  write(changes: Changes | ((held: NativeImState) => Changes)): void;
  /** Makes all work in progress stale. */
  raiseGeneration(): void;
  /** The one list that is stored and worked on; screens see what is made of it and the groups. */
  getSdkConversations(): Conversations;
  setSdkConversations(update: Conversations | ((held: Conversations) => Conversations)): void;
  /** The groups of which the user is a member for certain; undefined until the service has told. */
  setConfirmedGroupIds(ids: ReadonlySet<string> | undefined): void;
  /** Screens see the older service's chats among the others; they are neither stored nor worked on. */
  setLegacyLists(lists: LegacyLists | null): void;
  /** Throws, and changes nothing, when too much has yet to be sent. */
  setMessages(update: NativeImMessageUpdate): void;
  /** Its messages are the last to go. */
  setActiveConversation(key: string | undefined): void;
}

export function createNativeImWriter(store: NativeImStore): NativeImWriter {
  const messageStore = createNativeImMessageStore();
  const { session } = store.getSnapshot();
  let state = store.getSnapshot();
  let sdkConversations: Conversations = [];
  let confirmedGroupIds: ReadonlySet<string> | undefined;
  let legacyLists: LegacyLists | null = null;
  let shownGroups = state.groups;
  let published = state;
  let isListStale = false;
  let openBatches = 0;

  function batch(write: () => void): void {
    openBatches += 1;
    try {
      write();
    } finally {
      openBatches -= 1;
      if (openBatches === 0) publish();
    }
  }

  function publish(): void {
    const { groups, payload } = state;
    const legacy = legacyLists?.owner.imUserId === payload?.userId ? legacyLists : null;
    if (isListStale) {
      isListStale = false;
      const conversations = mergeNativeImConversationList(
        legacy ? withLegacyConversations(sdkConversations, legacy.conversations) : sdkConversations,
        groups,
        confirmedGroupIds,
      );
      shownGroups = legacy ? withLegacyGroups(groups, legacy.groups) : groups;
      state = { ...state, conversations };
    }
    if (state !== published) {
      published = state;
      store.publish(shownGroups === groups ? state : { ...state, groups: shownGroups });
    }
  }

  function change(changes: Partial<NativeImState>): void {
    const fields = Object.keys(changes) as (keyof NativeImState)[];
    if (fields.every((field) => Object.is(changes[field], state[field]))) return;
    batch(() => {
      isListStale ||= fields.includes('groups') || fields.includes('payload');
      state = { ...state, ...changes };
      session.payloadRef.current = state.payload;
    });
  }

  return {
    getState: () => state,
    batch,
    write: (changes) => change(typeof changes === 'function' ? changes(state) : changes),
    raiseGeneration: () =>
      batch(() => {
        session.generationRef.current += 1;
        state = { ...state };
      }),
    getSdkConversations: () => sdkConversations,
    setSdkConversations: (update) => {
      const next = typeof update === 'function' ? update(sdkConversations) : update;
      if (next === sdkConversations) return;
      batch(() => {
        sdkConversations = next;
        isListStale = true;
      });
    },
    setConfirmedGroupIds: (ids) => {
      if (ids === confirmedGroupIds) return;
      batch(() => {
        confirmedGroupIds = ids;
        isListStale = true;
      });
    },
    setLegacyLists: (lists) => {
      if (lists === legacyLists) return;
      batch(() => {
        legacyLists = lists;
        isListStale = true;
      });
    },
    setMessages: (update) => {
      messageStore.update(update);
      change({ messages: messageStore.getMessages() });
    },
    setActiveConversation: messageStore.setActiveConversation,
  };
}
