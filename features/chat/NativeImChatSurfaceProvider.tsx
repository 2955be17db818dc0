import { type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImAccountKey } from '@/im/session/useNativeImAccountKey';
import { useAppLockStore } from '@/wallet/vault/appLockStore';
import { createNativeImChatSurfaceStore } from './chatSurfaces';
import { ChatSurfaces } from './surfaces/ChatSurfaces';
import { NativeImChatSurfaceContext } from './surfaces/surfaceContext';

/**
 * Draws the open chats above the pages of messaging: their routes draw nothing, so that a chat outlives its
 * route and shows at once when the user comes back.
 */
export function NativeImChatSurfaceProvider({ children }: { children: ReactNode }) {
  const accountKey = useNativeImAccountKey();
  const isUserKnown = useNativeImSelector(
    ({ walletIdentityStatus, payload }) =>
      walletIdentityStatus === 'ready' && Boolean(payload?.userId),
  );
  const isUnlocked = useAppLockStore(({ hasHydrated, isLocked }) => hasHydrated && !isLocked);
  const scope = isUserKnown ? accountKey : '';
  const [held, setHeld] = useState(() => createNativeImChatSurfaceStore(scope));
  const store = held.scope === scope ? held : createNativeImChatSurfaceStore(scope);
  if (store !== held) setHeld(store);
  useEffect(() => () => store.dispose(), [store]);

  const valid = isUserKnown && isUnlocked;
  return (
    <NativeImChatSurfaceContext value={{ store, valid, locked: !isUnlocked }}>
      <View style={{ flex: 1 }}>
        {children}
        {isUserKnown ? <ChatSurfaces store={store} isEnabled={isUnlocked} /> : null}
      </View>
    </NativeImChatSurfaceContext>
  );
}
