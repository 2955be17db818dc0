/*
 * Turns a tap on a conversation into navigation. Private chats open at once, while a group chat
 * that isn't ready first gets a short preparation from prepareGroupEntry. Since that wait leaves
 * room for further taps, each tap takes a number, and only the newest may still navigate.
 */
import { router } from 'expo-router';
import { useRef } from 'react';
import type { NativeImConversation } from '@/im/model/nativeImConversation';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useNativeImReadyChatSurface } from '../../chat/useNativeImReadyChatSurface';
import { isGroupEntryReady, prepareGroupEntry } from './prepareGroupEntry';

/** Opens the chat of a conversation. Of several taps in a row the last one counts. */
export function useOpenConversation(): (conversation: NativeImConversation) => void {
  const readState = useNativeImStateReader();
  const isCurrent = useNativeImOperationScope('home-conversations');
  const isSurfaceReady = useNativeImReadyChatSurface();
  const latestTap = useRef(0);

  return async (conversation) => {
    if (!isCurrent()) return;
    const { kind, targetId } = conversation;
    // Private taps count too: if group A is tap 1 and private chat B is tap 2, A's preparation
    // ends with 1 against 2 and doesn't push A over B.
    latestTap.current += 1;
    const tap = latestTap.current;
    if (kind === 'private') {
      router.push({ pathname: '/im/private/[userId]', params: { userId: targetId } });
      return;
    }
    const isWanted = () => tap === latestTap.current && isCurrent();
    const isReady =
      isSurfaceReady({ kind, targetId }) || isGroupEntryReady(conversation, readState());
    if (!isReady) {
      await prepareGroupEntry(conversation, readState, isWanted);
    }
    if (isWanted()) {
      router.push({ pathname: '/im/groups/[groupId]', params: { groupId: targetId } });
    }
  };
}
