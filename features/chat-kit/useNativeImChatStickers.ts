/*
 * Ties a ChatStickers object to one chat and one library scope, and hands its state and actions to
 * React. The object holds the state; the hook subscribes to it and feeds it the newest input after
 * each commit.
 */
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { ChatStickers, type ChatStickersInput } from './favourites/chat/ChatStickers';
import { useNativeImLibraryScope } from './favourites/library/useNativeImLibraryScope';

export type NativeImChatStickersController = ReturnType<typeof useNativeImChatStickers>;

/** The user's own pictures, to be sent into an open chat with one tap. */
export function useNativeImChatStickers(input: ChatStickersInput) {
  const { kind, targetId, enabled } = input;
  const libraryScope = useNativeImLibraryScope();
  // The result serves twice: as the key of the held object and as the check handed to it.
  const isCurrent = useNativeImOperationScope(`stickers:${kind}:${targetId}:${libraryScope}`);
  const stickers = useScopedObject(isCurrent, () => new ChatStickers());
  const state = useSyncExternalStore(stickers.subscribe, stickers.getState);
  useLayoutEffect(() => stickers.follow({ ...input, libraryScope, isCurrent }));
  // Taken off the object like this, the methods must be bound to it already.
  const { show, add, remove, send, close } = stickers;
  return { ...state, enabled, show, add, remove, send, close };
}
