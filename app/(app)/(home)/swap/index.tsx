/*
 * Shows the swap home screen, passing it no route parameters.
 */
import { SwapHomeScreen } from '@/features/swap/SwapHomeScreen';

export default function SwapRoute() {
  return <SwapHomeScreen />;
}
