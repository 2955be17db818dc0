import { useLayoutEffect, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';
import { useIsAppActive } from '@/platform/app-state/useIsAppActive';
import { useDoubleTapPause } from '@/ui/modal/useDoubleTapPause';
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

/** The second tap of a double tap on "back" isn't meant for the page beneath the chat. */
function DoubleTapShield() {
  return useDoubleTapPause() ? <View style={StyleSheet.absoluteFill} /> : null;
}
