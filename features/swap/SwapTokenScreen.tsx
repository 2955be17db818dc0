import { NativeSwapScreen } from './screen/NativeSwapScreen';

/** Starts with the token that the route names. */
export function SwapTokenScreen() {
  return <NativeSwapScreen kind="token" />;
}
