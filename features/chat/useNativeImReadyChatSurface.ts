import { useContext } from 'react';
import { type NativeImChatProps, nativeImChatSurfaceKey } from './chatSurfaces';
import { NativeImChatSurfaceContext } from './surfaces/surfaceContext';

/** Tells at the moment of the call whether a chat would show at once. */
export function useNativeImReadyChatSurface(): (props: NativeImChatProps) => boolean {
  // Not `use`: alone it doesn't make this a hook to the compiler, and the test would be a new one at each draw.
  const surfaces = useContext(NativeImChatSurfaceContext);
  return (props) => {
    if (!surfaces?.valid) return false;
    const key = nativeImChatSurfaceKey(props);
    return surfaces.store.getSnapshot().some((surface) => surface.key === key && surface.ready);
  };
}
