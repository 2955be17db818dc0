/*
 * Puts off loading the client runtime by a dynamic import, and draws nothing until the component
 * has arrived.
 */
import { useAfterFirstScreen } from '@/frame/useAfterFirstScreen';

const load = async () => (await import('./ClientPlatformRuntime')).ClientPlatformRuntime;

/** Runs telemetry, pushes and notification routing. */
export function RootClientPlatformRuntime({ enabled }: { enabled: boolean }) {
  const Runtime = useAfterFirstScreen(load, 'load_client_runtime', enabled);
  return Runtime ? <Runtime enabled={enabled} /> : null;
}
