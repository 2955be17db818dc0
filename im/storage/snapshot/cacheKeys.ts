/*
 * Derives the store keys of one account scope: the deployment switch picks the prefix of its main
 * key, and the index key and part prefix build on that.
 */
import { isProductionSelfHostedDeployment } from '@/config/deploymentSwitches';
import type { ImAccountScope } from './types';

export const SHARDED_KEYS = 'native-im-cache:v2:';
export const SINGLE_KEYS = 'native-im-cache:v1:';
export const INDEX_KEYS = 'native-im-cache:sharded-v1:';

export function nativeImCacheKey(scope: ImAccountScope): string {
  return scopeKey(isProductionSelfHostedDeployment() ? SHARDED_KEYS : SINGLE_KEYS, scope);
}

export function scopeKey(prefix: string, { accountId = '', address }: ImAccountScope): string {
  // Account 'a' at address 'b' gives 'a%3Ab' after the prefix; without an account it is '%3Ab'.
  return prefix + encodeURIComponent(`${accountId.trim()}:${address.trim()}`);
}

export function indexKey(cacheKey: string): string {
  return INDEX_KEYS + cacheKey;
}

/** All parts of a scope's rows begin with it. */
export function partPrefix(cacheKey: string): string {
  return `native-im-cache:conversation-v1:${encodeURIComponent(cacheKey)}:`;
}
