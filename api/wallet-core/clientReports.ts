/*
 * Sends the app's reports about its installation through the authorized request. Each report body
 * first passes through encryption under a purpose that matches the end of its path, so the two
 * must change together.
 */
import { getAppApiBaseUrl } from '@/config/environment';
import { authorizedRequest } from './authorizedRequest';
import { encryptDeviceReport } from './deviceReports';
import { getWalletCoreSessionScope } from './sessionScope';

type Report = Readonly<Record<string, unknown>>;

export async function updateClientProfile(profile: Report): Promise<unknown> {
  const body = await encryptDeviceReport(profile, 'client/profile');
  return authorizedRequest('/wallet-app/v1/client/profile', { method: 'PUT', body });
}

/** A batch goes only to the environment and the session that its events were counted for. */
export async function submitClientEvents(batch: Report): Promise<unknown> {
  const scope = getWalletCoreSessionScope();
  const baseUrl = getAppApiBaseUrl();
  if (!scope.accountId || !scope.deviceId) throw new Error('Event session is unavailable');
  const body = await encryptDeviceReport(batch, 'client/events/batch');
  // Encryption takes time, in which the user may switch account or environment. The scope is
  // compared by identity, so even a new object with equal ids refuses the batch. Passing `baseUrl`
  // on then pins the request to the address checked here.
  if (scope !== getWalletCoreSessionScope() || baseUrl !== getAppApiBaseUrl()) {
    throw new Error('Event session changed');
  }
  return authorizedRequest('/wallet-app/v1/client/events/batch', { method: 'POST', body, baseUrl });
}

export async function registerPushToken(
  token: string,
  clientContext: Report,
  provider?: string,
): Promise<unknown> {
  // Without a provider the spread adds nothing, so the field is absent rather than undefined.
  const report = { token, ...clientContext, ...(provider && { provider }) };
  const body = await encryptDeviceReport(report, 'push-token');
  return authorizedRequest('/wallet-app/v1/push-token', { method: 'PUT', body });
}

export function disablePushToken(): Promise<unknown> {
  return authorizedRequest('/wallet-app/v1/push-token', { method: 'DELETE' });
}
