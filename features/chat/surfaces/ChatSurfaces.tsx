/*
 * Draws each surface of the store's snapshot, keyed so that a chat stays mounted while others come
 * and go, and tells the store whether the app is in the foreground and enabled.
 */
import { useLayoutEffect, useSyncExternalStore } from 'react';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { DoubleTapShield } from '@/ui/modal/DoubleTapShield';
import { findChatBackdrop, type NativeImChatSurfaceStore } from '../chatSurfaces';
import { ChatSurface } from './ChatSurface';

interface ChatSurfacesProps {
  store: NativeImChatSurfaceStore;
  /** The app isn't locked. */
  isEnabled: boolean;
}

export function ChatSurfaces({ store, isEnabled }: ChatSurfacesProps) {
  const surfaces = useSyncExternalStore(store.subscribe, store.getSnapshot);
  const isForeground = useIsAppActive() && isEnabled;
  // A layout effect, so the store hears of the change before the next paint.
  useLayoutEffect(() => store.foreground(isForeground), [store, isForeground]);
  const backdrop = findChatBackdrop(surfaces);
  // Chats are still mounted but none is selected; an empty list doesn't count.
  const isLeft = surfaces.length > 0 && !surfaces.some(({ binding }) => binding?.selected);
  return (
    <>
      {surfaces.map((surface) => (
        <ChatSurface
          key={surface.key}
          surface={surface}
          isForeground={isForeground}
          isBackdrop={surface === backdrop}
          store={store}
        />
      ))}
      {isLeft ? <DoubleTapShield /> : null}
    </>
  );
}
