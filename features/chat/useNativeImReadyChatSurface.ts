import { use } from 'react';
import { type NativeImChatProps, nativeImChatSurfaceKey } from './chatSurfaces';
import { NativeImChatSurfaceContext } from './surfaces/surfaceContext';

/** Tells at the moment of the call whether a chat would show at once. */
export function useNativeImReadyChatSurface(): (props: NativeImChatProps) => boolean {
  const surfaces = use(NativeImChatSurfaceContext);
  return (props) => {
    if (!surfaces?.valid) return false;
    const key = nativeImChatSurfaceKey(props);
    return surfaces.store.getSnapshot().some((surface) => surface.key === key && surface.ready);
  };
}
