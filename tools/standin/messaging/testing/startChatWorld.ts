/*
 * Assembles the app's chat layer on top of a running engine, so that tests can drive chats against
 * the messaging service. Each open builds a new store, writer and set of operations, restarts the
 * engine and then routes its events into that store. The world, its user and its friend are shared
 * by all runs; only the messages handed to open carry over from one to the next.
 */
import { conversationKey, type ImConversationKind } from '@/im/model/conversationKey';
import { ImConnectionStatus } from '@/im/model/imEnums';
import type { NativeImMessageMap } from '@/im/model/messageBudget';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { createNativeImBusinessInbox } from '@/im/session/alerts/businessInbox';
import { createNativeImChats } from '@/im/session/chatOperations';
import { firstNativeImState } from '@/im/session/firstNativeImState';
import { createNativeImIncoming } from '@/im/session/incoming';
import { createNativeImStore } from '@/im/session/nativeImStore';
import { createNativeImWriter } from '@/im/session/nativeImWriter';
import { createNativeImRefresh } from '@/im/session/refresh';
import { messagingPayload } from '@/im/session/testing/signIn';
import { installImListeners, isImReady } from '@/im/transport/engine';
import { startEngineWorld } from './startEngineWorld';

/** The chats of a signed-in user, from the store down to the messaging service with its second user. */
export async function startChatWorld() {
  const world = await startEngineWorld();
  await refreshImCapabilities();
  const friendId = world.messaging.friend.person.userId;

  /** The app ends, something happens, and it starts again with what it had saved of the messages. */
  async function open(happen = () => {}, saved: NativeImMessageMap = new Map()) {
    const store = createNativeImStore(firstNativeImState());
    const writer = createNativeImWriter(store);
    const chats = createNativeImChats(store, writer);
    const { refresh } = createNativeImRefresh(writer, () => undefined);
    // Operations, payload and saved messages are in the store before the restart, so the chats
    // start from the state of the last run.
    writer.write({ ...chats.operations, refresh, payload: messagingPayload(world.userId) });
    writer.setMessages(saved);
    const end = chats.start();
    await world.restart(happen);

    const inbox = createNativeImBusinessInbox(writer);
    const receive = createNativeImIncoming({
      writer,
      inbox,
      readRejoinedGroup: chats.readRejoinedGroup,
      accountScope: () => undefined,
    });
    const { generationRef } = writer.getState().session;
    const generation = generationRef.current;
    // Compares the generation taken at this opening with the present one, so work begun before a
    // change of account can tell that it is outdated.
    const isCurrent = () => generation === generationRef.current;
    const showConnection = () => {
      const isReady = isImReady(world.userId);
      writer.write({ connection: isReady ? 'connected' : 'reconnecting' });
    };
    // The restart installs listeners that merely note messages; these also feed the store, so they
    // go in after it.
    installImListeners({
      onConnectionStatus: (status) => {
        // CONNECTING changes nothing in the store. For other statuses the engine is asked whether
        // it is ready, so the status itself is not what gets written.
        if (status !== ImConnectionStatus.CONNECTING) showConnection();
      },
      onMessage: (message, isHistory) => {
        // Noted here as well, because the world's hears looks for messages in this array.
        world.heard.push(message);
        receive(message, isCurrent, isHistory);
      },
    });
    // The engine connected during the restart, before these listeners were there, so the state is
    // written once by hand.
    showConnection();

    // Reads a new snapshot at each call, and gives an empty list for a conversation without
    // messages.
    const messagesOf = (kind: ImConversationKind, targetId: string) =>
      store.getSnapshot().messages.get(conversationKey(kind, targetId)) ?? [];
    return {
      store,
      writer,
      ...chats.operations,
      refresh,
      end,
      messagesOf,
      textsOf: (kind: ImConversationKind, targetId: string) =>
        messagesOf(kind, targetId).map(({ text }) => text),
      rowOf: (kind: ImConversationKind, targetId: string) =>
        store
          .getSnapshot()
          .conversations.find(({ key }) => key === conversationKey(kind, targetId)),
      /** As at a change of the account, which empties the store. */
      switchAccount: () =>
        writer.batch(() => {
          // Raised before the store is emptied, all within one batch, so that work of the old
          // account is outdated by the time its data is gone.
          writer.raiseGeneration();
          writer.setMessages(new Map());
          writer.setSdkConversations([]);
          writer.write({ historyHasMore: new Map(), loadingConversationKeys: new Set() });
        }),
    };
  }

  return { ...world, friendId, open };
}
