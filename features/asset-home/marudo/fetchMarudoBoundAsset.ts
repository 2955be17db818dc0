/*
 * Reads the bound asset of one Pi address from the wallet API. A scope records the environment,
 * base URL, address and sign-in that a request is made for; it yields the cache key and later
 * shows whether the answer still applies. The caller must pass the same token from which the scope
 * was made.
 */
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { walletCoreRequest } from '@/api/wallet-core/request';
import { getAppApiBaseUrl, getEffectiveApiEnv } from '@/config/environment';
import {
  MarudoAssetScopeChanged,
  type MarudoBoundAsset,
  parseMarudoBoundAsset,
} from './boundAsset';

/** What one request belongs to. The sign-in itself never becomes part of a cache key. */
export interface MarudoAssetScope {
  environment: string;
  apiBaseUrl: string;
  piAddress: string;
  /**
   * The SHA-256 of the token as 64 hex digits, or empty without a token. Another sign-in thus gets
   * another cache entry.
   */
  sessionFingerprint: string;
}

export function marudoSessionFingerprint(token: string): string {
  return token && bytesToHex(sha256(utf8ToBytes(token)));
}

export function createMarudoAssetScope(piAddress: string, token: string): MarudoAssetScope {
  return {
    environment: getEffectiveApiEnv(),
    apiBaseUrl: getAppApiBaseUrl(),
    piAddress,
    sessionFingerprint: marudoSessionFingerprint(token),
  };
}

/**
 * Holds every field of the scope, so answers for two accounts or environments can't share an
 * entry.
 */
export function marudoAssetQueryKey(scope: MarudoAssetScope) {
  const { environment, apiBaseUrl, piAddress, sessionFingerprint } = scope;
  return [
    'asset-home',
    'marudo-recipient',
    environment,
    apiBaseUrl,
    piAddress,
    sessionFingerprint,
  ] as const;
}

interface MarudoAssetRequest {
  token: string;
  scope: MarudoAssetScope;
  signal: AbortSignal;
}

export async function fetchMarudoBoundAsset(
  request: MarudoAssetRequest,
): Promise<MarudoBoundAsset> {
  const { token, scope, signal } = request;
  // Runs before the request, so that nothing is sent for an outdated scope, and again after it,
  // because the base URL may have changed or the query been aborted during the wait.
  const requireCurrent = () => {
    const isCurrent = !signal.aborted && getAppApiBaseUrl() === scope.apiBaseUrl;
    if (!token || !isCurrent) throw new MarudoAssetScopeChanged();
  };
  requireCurrent();
  const data = await walletCoreRequest('/marudo/v1/token-balance', {
    baseUrl: scope.apiBaseUrl,
    accessToken: token,
  });
  requireCurrent();
  return parseMarudoBoundAsset(data, scope.piAddress);
}
