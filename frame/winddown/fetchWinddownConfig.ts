/*
 * Fetches and parses the winddown configuration and notes when it was requested and received; a
 * failure reaches the caller.
 */
import { walletCoreRequest } from '@/api/wallet-core/request';
import { clock } from '@/platform/clock/clock';
import { parseWinddownConfig, type WinddownConfig } from './winddownConfig';

export interface WinddownAnswer {
  config: WinddownConfig;
  /** Both on the monotonic clock. */
  requestedAt: number;
  receivedAt: number;
}

export async function fetchWinddownConfig(baseUrl: string): Promise<WinddownAnswer> {
  // Taken before the wait, so a request older than the app's return can be told apart.
  const requestedAt = clock.monotonicNow();
  const config = parseWinddownConfig(await walletCoreRequest('/winddown/config', { baseUrl }));
  return { config, requestedAt, receivedAt: clock.monotonicNow() };
}
