/*
 * Finds the addresses of a chat media file and keeps them in one cache shared by all users of the
 * hook. The cache key joins service address, session generation, user, file and message, so what
 * was found for one account is not shown under another. An enabled view asks by itself after a
 * short delay, while resolve asks on demand; both go through the same cache, whose changes redraw
 * the view. Results that arrive after the view's scope has moved on are dropped.
 */
import { useEffect, useEffectEvent, useSyncExternalStore } from 'react';
import { captureError } from '@/api/log/captureError';
import { getAppApiBaseUrl } from '@/config/environment';
import {
  getImRequestIdentitySnapshot,
  subscribeImRequestIdentity,
} from '@/im/requests/requestIdentity';
import { NativeImResourceCache } from '@/im/session/caches/resourceCache';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedState } from '@/im/session/useScopedState';
import { type ChatMedia, getChatMediaVariants } from '@/im/transport/media/chatMedia';

interface ChatMediaAddresses {
  /** As last told: its addresses may have lapsed. */
  readonly media: ChatMedia | undefined;
  readonly error: boolean;
  /** Addresses that open the file now; `force` asks for them anew. */
  readonly resolve: (force?: boolean) => Promise<ChatMedia | undefined>;
}

const FRESH_MS = 60_000;
const MAX_FILES = 100;
/** Who scrolls past a picture faster than this asks nothing of the service. */
const PASSING_MS = 100;

const cache = new NativeImResourceCache<ChatMedia>(FRESH_MS, MAX_FILES);

/** Where a file of the media service lies. It is asked at once if `enabled`, else when `resolve` is called. */
export function useChatMediaVariants(
  file: string | undefined,
  messageUId: string | undefined,
  enabled = true,
): ChatMediaAddresses {
  const userId = useNativeImSelector((state) => state.payload?.userId);
  const socialUid = useNativeImSelector((state) => state.payload?.socialUid ?? userId);
  const generation = useNativeImSelector((state) => state.session.generationRef.current);
  const { uid } = useSyncExternalStore(subscribeImRequestIdentity, getImRequestIdentitySnapshot);
  const baseUrl = getAppApiBaseUrl();
  // The requests must already run under the same identity as the chat session. While the two
  // differ, as during a change of account, the key stays empty, so nothing is read from the cache
  // or asked.
  const isKnown = Boolean(file && userId) && uid === socialUid;
  const key = isKnown
    ? JSON.stringify([baseUrl, generation, userId, file, messageUId ?? null])
    : '';
  const isCurrent = useNativeImOperationScope(`media-variants:${key}`);
  const media = useSyncExternalStore(cache.subscribe, () => (key ? cache.peek(key) : undefined));
  const [error, setError] = useScopedState(isCurrent, false);

  const resolve = async (force = false): Promise<ChatMedia | undefined> => {
    if (!file || !key || !isCurrent()) return undefined;
    const load = async () => {
      const answer = await getChatMediaVariants(file, messageUId);
      // The service address may change while the answer is under way. Throwing keeps an answer
      // from the former service from being returned under this key.
      if (getAppApiBaseUrl() !== baseUrl) throw new Error('NATIVE_IM_IDENTITY_STALE');
      return answer.media;
    };
    try {
      const found = await cache.load(key, load, force);
      if (!isCurrent()) return undefined;
      if (found) setError(false);
      return found;
    } catch (failure) {
      if (!isCurrent()) return undefined;
      captureError(failure, { operation: 'native_im_media_variants' });
      setError(true);
      return undefined;
    }
  };

  // An effect event calls the newest resolve without being a dependency, so a redraw within the
  // delay does not restart the timer.
  const ask = useEffectEvent(() => void resolve());
  useEffect(() => {
    if (!enabled || !key || !isCurrent()) return;
    const timer = setTimeout(ask, PASSING_MS);
    return () => clearTimeout(timer);
  }, [enabled, key, isCurrent]);
  return { media, error, resolve };
}
