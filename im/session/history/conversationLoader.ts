/*
 * Chooses for a load whether its messages come from the service or from this phone. A load
 * captures the session before it reads, and hands on a check built from it, so that a reader can
 * tell when its result no longer counts. Without a connection a load may leave its key in
 * `waiting`, and `follow` runs it once the store shows a connection. Service loads and offline
 * reads share one view and one set of windows. Waiting loads run by themselves only after `start`.
 */
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { retiredImUserIds } from '@/im/model/retiredUsers';
import type { LegacyImHistory } from '@/im/storage/legacyCache';
import { getImConnectionRevision } from '@/im/transport/connectionStatus';
import { subscribeImTransportResync } from '@/im/transport/controls';
import type { NativeImLoadOptions, NativeImOperations } from '../nativeImOperations';
import type { NativeImStore } from '../nativeImStore';
import type { NativeImWriter } from '../nativeImWriter';
import { captureNativeImSession, isNativeImSessionCurrent } from '../sessionCapture';
import { mayMarkRead } from './historyLoad';
import { HistoryView } from './historyView';
import { HistoryWindows } from './historyWindows';
import { createLegacyPages } from './legacyPages';
import { readLegacyOffline, readOffline, showGroupAround, warmGroup } from './localReads';
import { createNativeImReadMarks } from './readMarks';
import { createServiceLoads } from './serviceLoads';

/**
 * The store serves only to hear of changes; the loader reads and writes state through `writer`.
 */
export interface NativeImLoaderPorts {
  readonly store: Pick<NativeImStore, 'subscribe'>;
  readonly writer: NativeImWriter;
  /** The older service's chats; null for accounts that have none. */
  readonly getLegacyHistory: () => LegacyImHistory | null;
  /** Counts the clears and removals: what was being read meanwhile may be gone. */
  readonly getHistoryRevision: () => number;
}

export interface NativeImConversationLoader
  extends Pick<
    NativeImOperations,
    'loadConversation' | 'markConversationRead' | 'retryLegacyMedia'
  > {
  /** The user is in the group again: what was written meanwhile is missing from what was loaded. */
  readonly readRejoinedGroup: (groupId: string) => void;
  /** Gives the function that ends it. */
  readonly start: () => () => void;
}

/** Fills the store's lists of messages: from this phone at once, then from the service. */
export function createNativeImConversationLoader(
  ports: NativeImLoaderPorts,
): NativeImConversationLoader {
  const { store, writer, getLegacyHistory: getHistory, getHistoryRevision } = ports;
  const { session } = writer.getState();
  const view = new HistoryView(writer);
  const windows = new HistoryWindows(writer);
  const legacy = createLegacyPages({ writer, windows, getHistory, getHistoryRevision });
  const marks = createNativeImReadMarks(writer, getHistoryRevision);
  const pagePorts = { view, windows, legacy };
  /** Conversations that load by themselves once there is a connection. */
  const waiting = new Set<string>();
  const loadLater = (key: string) => waiting.add(key);
  const service = createServiceLoads({
    ...pagePorts,
    writer,
    marks,
    getHistoryRevision,
    loadLater,
  });
  let followed = writer.getState();
  // Kept beside `followed`, because the generation sits in a ref: two states that hold the same
  // ref would show no difference.
  let generation = session.generationRef.current;

  async function loadConversation(
    kind: ImConversationKind,
    targetId: string,
    options: NativeImLoadOptions = {},
  ): Promise<void> {
    // A load without `isCurrent` counts as wanted; only an explicit false stops it.
    const isWanted = () => options.isCurrent?.() !== false;
    if (kind === 'group' && mayMarkRead(options)) marks.flush();
    const retiredUserIds = retiredImUserIds(session.payloadRef.current ?? undefined);
    if (!isWanted() || (kind === 'private' && retiredUserIds.has(targetId))) return;

    const owner = captureNativeImSession(session);
    const historyRevision = getHistoryRevision();
    // Fails after a clear or removal as well as after a change of session, since both were noted
    // before the first wait.
    const isValid = () =>
      historyRevision === getHistoryRevision() && isNativeImSessionCurrent(session, owner);
    const chat = { kind, targetId, key: conversationKey(kind, targetId), retiredUserIds };
    const stored = owner && {
      ...chat,
      userId: owner.userId,
      isCurrent: () => isValid() && isWanted(),
    };
    const { localGroupAnchor: anchor, localOnly, earlier = false } = options;
    // These loads are for groups, end here and never enter `waiting`. With both options set, the
    // anchor wins.
    if (anchor || localOnly) {
      if (!stored || kind !== 'group') return;
      if (!anchor) return warmGroup(stored, view);
      // The anchor's own check takes the place of `isWanted` from here on.
      const isCurrent = () => isValid() && anchor.isCurrent();
      return showGroupAround({ ...stored, isCurrent }, anchor.messageId, view);
    }

    const isConnected = () => writer.getState().connection === 'connected';
    if (owner && isConnected()) {
      const connectionRevision = getImConnectionRevision();
      // Being connected isn't enough: after a drop and a new connection the revision differs, and
      // the load is stale although `isConnected` holds again.
      const isCurrent = () =>
        isValid() &&
        isWanted() &&
        isConnected() &&
        connectionRevision === getImConnectionRevision();
      return service.load({ ...chat, options, owner, connectionRevision, isCurrent });
    }
    if (options.prefetch) return;
    // Asks whether `markRead` was passed, not what it returns; a load that brings one isn't
    // repeated by itself.
    if (!options.markRead) loadLater(chat.key);
    // Needs a captured session, unlike the older history below, which is read after it in either
    // case.
    if (stored) await readOffline(stored, earlier, pagePorts);
    await readLegacyOffline(chat, earlier, pagePorts);
  }

  function loadWaiting(): void {
    // Copied and cleared first, because a load that finds no connection adds its key again at
    // once, and clearing afterwards would lose it.
    const keys = [...waiting];
    waiting.clear();
    for (const key of keys) {
      // Cuts at the first colon only, so 'group:a:b' gives the target 'a:b'.
      const end = key.indexOf(':');
      const kind = key.startsWith('group:') ? 'group' : 'private';
      loadConversation(kind, key.slice(end + 1)).catch(() => undefined);
    }
  }

  function follow(): void {
    const last = followed;
    // Replaced before anything below acts, so that a change caused by those steps is compared with
    // this state and not with the one before.
    followed = writer.getState();
    const { messages, connection, payload } = followed;
    // Must come before `loadWaiting`, or keys left by the former session would be loaded in the
    // new one.
    if (generation !== session.generationRef.current) waiting.clear();
    generation = session.generationRef.current;
    if (messages !== last.messages) windows.retain();
    if (connection !== last.connection || payload?.userId !== last.payload?.userId) marks.flush();
    if (payload && connection === 'connected' && waiting.size > 0) loadWaiting();
  }

  return {
    loadConversation,
    markConversationRead: marks.markConversationRead,
    retryLegacyMedia: async (kind, targetId, messageId) => {
      // Does nothing unless the message is still held, belongs to the older history and remembers
      // the cursor of its page.
      const messages = view.messagesOf(conversationKey(kind, targetId));
      const media = messages?.find(({ id }) => id === messageId);
      if (media?.historySource !== 'rongcloud' || !media.legacyMediaPageCursor) return;
      await legacy.read(kind, targetId, { earlier: true, media });
    },
    readRejoinedGroup: (groupId) => {
      const key = conversationKey('group', groupId);
      // Dropped even when no messages are held, so that a later load doesn't build on a window
      // from before the absence.
      windows.drop(key);
      if (!view.messagesOf(key)?.length) return;
      loadConversation('group', groupId, { recoverHead: true, background: true }).catch(
        () => undefined,
      );
    },
    start: () => {
      const ends = [
        store.subscribe(follow),
        subscribeImTransportResync((reason) => {
          if (reason === 'connected') service.onConnected();
        }),
        marks.start(),
      ];
      return () => {
        for (const end of ends) end();
      };
    },
  };
}
