import { NativeSwapScreen } from './screens/NativeSwapScreen';

/** Starts with the token that the route names. */
export function SwapTokenScreen() {
  return <NativeSwapScreen kind="token" />;
}
