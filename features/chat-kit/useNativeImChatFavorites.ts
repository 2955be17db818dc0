/*
 * Ties a ChatFavorites object to React for the open chat. The object is held for the current
 * scope, its state is read as an external store, and follow gives it the newest input after
 * rendering. Callers get that state, the object's methods and the sending rights in one result.
 */
import '@/ui/i18n/messages/messagingFavorites';
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { ChatFavorites, type ChatFavoritesInput } from './favourites/chat/ChatFavorites';
import { localFavorites } from './favourites/chat/localFavorites';
import { useNativeImLibraryScope } from './favourites/library/useNativeImLibraryScope';
import { serverFavorites } from './favourites/server/serverFavorites';

export type NativeImChatFavoritesController = ReturnType<typeof useNativeImChatFavorites>;

/** What the user keeps of their chats, for an open one: to be added to and sent there. */
export function useNativeImChatFavorites(input: ChatFavoritesInput) {
  const { kind, targetId, canSend, canSendAttachment, canSendManagedAttachment } = input;
  const libraryScope = useNativeImLibraryScope();
  // Chat and library both count: a change in either makes another scope.
  const scope = `chat-favorites:${kind}:${targetId}:${libraryScope}`;
  const isCurrent = useNativeImOperationScope(scope);
  const localOnly = isProductionSelfHostedDeployment();
  // The store is chosen when the object is created, not on each call.
  const create = () => new ChatFavorites(localOnly ? localFavorites : serverFavorites);
  const favorites = useScopedObject(isCurrent, create);
  const state = useSyncExternalStore(favorites.subscribe, favorites.getState);
  // Without a dependency list this runs after every committed render and before painting, so the
  // methods work with the current rights and not with those from the object's creation.
  useLayoutEffect(() => favorites.follow({ ...input, libraryScope, isCurrent }));
  // Called later without the object in front, so they must be bound to it, for instance as arrow
  // properties. An ordinary method that uses this would lose it here.
  const { save, show, loadMore, send, remove, setOpen } = favorites;
  return {
    ...state,
    localOnly,
    canSend,
    canSendAttachment,
    canSendManagedAttachment,
    save,
    show,
    loadMore,
    send,
    remove,
    setOpen,
  };
}
