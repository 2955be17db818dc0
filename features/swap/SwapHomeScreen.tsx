import { NativeSwapScreen } from './screen/NativeSwapScreen';

/** `embedded`: in a page that has a floating tab bar of its own. */
export function SwapHomeScreen({ embedded = false }: { embedded?: boolean }) {
  return <NativeSwapScreen kind="home" embedded={embedded} />;
}
