/*
 * Reads the store and the environment's configuration anew at each call, so a changed override
 * counts from the next call on.
 */
import { getEffectiveApiEnvConfig } from '@/config/environment';
import { useAppStore } from '@/wallet/store/appStore';

/** A developer may point the activity pages elsewhere. */
function resolveActivityUrl(configured: string, override: string | undefined): string {
  // An empty override counts as none, and a stored one has no effect while developer mode is off.
  return useAppStore.getState().developerMode && override ? override : configured;
}

export function getActivityBaseUrl(): string {
  const { activityBaseUrlOverride } = useAppStore.getState();
  return resolveActivityUrl(
    getEffectiveApiEnvConfig().zantActivityBaseUrl,
    activityBaseUrlOverride,
  );
}

export function getGoldActivityBaseUrl(): string {
  const { goldActivityBaseUrlOverride } = useAppStore.getState();
  return resolveActivityUrl(
    getEffectiveApiEnvConfig().zantGoldActivityBaseUrl,
    goldActivityBaseUrlOverride,
  );
}
