import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import { getAppApiBaseUrl } from '@/config/environment';

/** Where topics and communities live; only the self-hosted deployment has such a place. */
export function getRealtimeApiOrigin(): string {
  if (!isProductionSelfHostedDeployment()) throw new Error('REALTIME_DEPLOYMENT_REQUIRED');
  return new URL(getAppApiBaseUrl()).origin;
}

/** Undefined where there is no such place. */
export function findRealtimeApiOrigin(): string | undefined {
  return isProductionSelfHostedDeployment() ? getRealtimeApiOrigin() : undefined;
}
