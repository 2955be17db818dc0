/*
 * Keeps recommended groups in a cache of at most 32 entries that count as fresh for one minute,
 * with a look at what is held, a load and a way to invalidate it.
 */
import {
  type ImCommunityRecommendation,
  listImCommunityRecommendations,
} from '@/im/requests/directory';
import { NativeImResourceCache } from '../caches/resourceCache';

const FRESH_MS = 60_000;
const CAPACITY = 32;

interface CommunityRecommendations {
  readonly groups: readonly ImCommunityRecommendation[];
}

const cache = new NativeImResourceCache<CommunityRecommendations>(FRESH_MS, CAPACITY);

export function peekCommunityRecommendations(key: string): CommunityRecommendations | undefined {
  return cache.peek(key);
}

export function loadCommunityRecommendations(
  key: string,
): Promise<CommunityRecommendations | undefined> {
  // The key just picks the entry; the request takes nothing from it.
  return cache.load(key, () => listImCommunityRecommendations());
}

export function invalidateCommunityRecommendations(key: string): void {
  cache.invalidate(key);
}
