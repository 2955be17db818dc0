/*
 * Loads the messaging runtime by a dynamic import through useAfterFirstScreen, and draws nothing
 * until it is there.
 */
import { useAfterFirstScreen } from '@/frame/useAfterFirstScreen';

const load = async () => (await import('@/features/messages/MessagingRuntime')).MessagingRuntime;

/** Runs messaging beside the routes. */
export function RootMessagingRuntime() {
  const Runtime = useAfterFirstScreen(load, 'load_messaging_runtime');
  return Runtime ? <Runtime /> : null;
}
