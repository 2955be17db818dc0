/*
 * Loads the live room categories through the shared polling hook, with no interval of its own, and
 * keeps them in state keyed by the account. A load checks both the poll's validity and the
 * operation scope, and a failure is kept as a flag and passed on to the poller.
 */
import { type ImLiveMetadataConfig, NO_LIVE_CATEGORIES } from '@/im/model/live/liveCategories';
import { getImLiveMetadataConfig } from '@/im/requests/live/categories';
import { useNativeImSelector } from '../useNativeIm';
import { useNativeImAccountKey } from '../useNativeImAccountKey';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useNativeLivePolling } from '../useNativeLivePolling';
import { useScopedState } from '../useScopedState';

interface LoadedMetadata extends ImLiveMetadataConfig {
  /**
   * True only after a successful load, which tells an empty list of categories from one not yet
   * read.
   */
  readonly loaded: boolean;
  /** The last load failed. */
  readonly error: boolean;
}

export interface NativeImLiveMetadata extends LoadedMetadata {
  readonly refresh: () => Promise<void>;
}

const NOTHING: LoadedMetadata = { ...NO_LIVE_CATEGORIES, loaded: false, error: false };

/** The categories of live rooms, read anew whenever the calling screen comes to the front. */
export function useNativeImLiveMetadata(): NativeImLiveMetadata {
  const owner = useNativeImAccountKey();
  // Reduced to a boolean, so other changes of the payload don't alter the selected value.
  const isUser = useNativeImSelector(({ payload }) => Boolean(payload?.userId));
  const isCurrent = useNativeImOperationScope('live-metadata');
  const [metadata, setMetadata] = useScopedState(owner, NOTHING);
  const refresh = useNativeLivePolling({
    roomId: 'live-metadata',
    scopeKey: owner,
    enabled: isUser,
    intervalMs: null,
    operation: 'native_im_live_metadata',
    load: async (isValid) => {
      const isWanted = () => isValid() && isCurrent();
      // Handed to the request, which can stop by this error once the account or the screen's scope
      // has changed.
      const requireCurrent = () => {
        if (!isWanted()) throw new Error('Live metadata scope changed');
      };
      try {
        const config = await getImLiveMetadataConfig({ requireCurrent });
        setMetadata({ ...config, loaded: true, error: false });
      } catch (error) {
        // Categories from an earlier load are dropped as well, and `loaded` goes back to false. A
        // stale load leaves the state alone.
        if (isWanted()) setMetadata({ ...NOTHING, error: true });
        // The poller learns of failures only by a throw.
        throw error;
      }
    },
  });
  return { ...metadata, refresh };
}
