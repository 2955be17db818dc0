import { getRuntimeEnv } from '@/config/environment';
import { useAppStore } from './appStore';

/** Whether the pages that a developer has chosen don't count: anybody with the phone can choose some. */
export function useIsProductionLocked(): boolean {
  const developerMode = useAppStore((state) => state.developerMode);
  return !developerMode && getRuntimeEnv() === 'production';
}
