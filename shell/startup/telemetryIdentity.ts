import { getWalletCoreSessionScope } from '@/api/wallet-core/sessionScope';
import { getAppApiBaseUrl } from '@/config/environment';

/** The user as the analytics service knows them; null until the server has an account for this device. */
export function getTelemetryIdentity(): string | null {
  const { accountId } = getWalletCoreSessionScope();
  if (!accountId) return null;
  const { origin } = new URL(getAppApiBaseUrl());
  return `wallet-app:${encodeURIComponent(origin)}:${accountId}`;
}
