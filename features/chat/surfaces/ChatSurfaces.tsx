import { useLayoutEffect, useSyncExternalStore } from 'react';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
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
  useLayoutEffect(() => store.foreground(isForeground), [store, isForeground]);
  const backdrop = findChatBackdrop(surfaces);
  return surfaces.map((surface) => (
    <ChatSurface
      key={surface.key}
      surface={surface}
      isForeground={isForeground}
      isBackdrop={surface === backdrop}
      store={store}
    />
  ));
}
