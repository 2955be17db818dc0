import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { createNativeImChatSurfaceStore } from './chatSurfaces';
import { ChatSurfaces } from './surfaces/ChatSurfaces';
import { NativeImChatSurfaceContext } from './surfaces/surfaceContext';

/**
 * Draws the open chats above the pages of messaging: their routes draw nothing, so that a chat outlives its
 * route and shows at once when the user comes back.
 */
export function NativeImChatSurfaceProvider({ children }: { children: ReactNode }) {
  const status = useNativeImSelector(({ walletIdentityStatus }) => walletIdentityStatus);
  const payloadUserId = useNativeImSelector(({ payload }) => payload?.userId);
  const userId = status === 'ready' ? payloadUserId : undefined;
  const isUnlocked = useAppLockStore(({ hasHydrated, isLocked }) => hasHydrated && !isLocked);
  const [held, setHeld] = useState(() => createNativeImChatSurfaceStore(userId ?? ''));
  // While their session is being renewed, nobody's chats go: the user may be writing in one.
  const scope = userId || (status === 'ownership-required' ? '' : held.scope);
  const store = held.scope === scope ? held : createNativeImChatSurfaceStore(scope);
  if (store !== held) setHeld(store);
  useEffect(() => () => store.dispose(), [store]);

  const valid = Boolean(userId) && isUnlocked;
  return (
    <NativeImChatSurfaceContext value={{ store, valid, locked: !isUnlocked }}>
      <View style={{ flex: 1 }}>
        {children}
        <ChatSurfaces store={store} isEnabled={valid} />
      </View>
    </NativeImChatSurfaceContext>
  );
}
