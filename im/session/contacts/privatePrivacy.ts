import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import { isGovernanceOffered } from '@/im/requests/capabilities';
import {
  getImPrivatePrivacy,
  type ImPrivatePrivacyChange,
  privateGovernanceRequestId,
  setImPrivatePrivacy,
} from '@/im/requests/privateGovernance';
import type { ImPrivatePrivacy } from '@/im/requests/privateGovernanceRecords';
import { invalidateNativeImPrivateAccess } from '../caches/privateCaches';

export type PrivatePrivacyKey = Exclude<keyof ImPrivatePrivacy, 'version'>;

interface PrivatePrivacyState {
  /** Null while nothing is known. */
  readonly value: ImPrivatePrivacy | null;
  /** A change is being sent. */
  readonly busy: boolean;
  readonly error:
    | 'social.privateGovernanceLoadFailed'
    | 'social.privateGovernanceUpdateFailed'
    | null;
}

export type PrivatePrivacyHolder = ReturnType<typeof createPrivatePrivacy>;

/** What others may see of the user in private chats. `isCurrent` tells whether anybody still looks. */
export function createPrivatePrivacy(isCurrent: () => boolean) {
  const store = createStore<PrivatePrivacyState>(() => ({ value: null, busy: false, error: null }));
  /** Raised by each load and change: what was being read before comes too late. */
  let loads = 0;
  /** It failed: the same change on the same version goes out under the same id. */
  let pending: ImPrivatePrivacyChange | undefined;

  const show = (changes: Partial<PrivatePrivacyState>) => {
    if (isCurrent()) store.setState(changes);
  };

  async function load(): Promise<void> {
    if (!isGovernanceOffered()) return show({ error: null });
    if (!isCurrent()) return;
    loads += 1;
    const own = loads;
    const showLatest = (changes: Partial<PrivatePrivacyState>) => {
      if (own === loads) show(changes);
    };
    try {
      showLatest({ value: await getImPrivatePrivacy(), error: null });
    } catch (error) {
      captureError(error, { operation: 'native_im_private_privacy_load' });
      showLatest({ error: 'social.privateGovernanceLoadFailed' });
    }
  }

  async function update(key: PrivatePrivacyKey, enabled: boolean): Promise<void> {
    const { value, busy } = store.getState();
    if (!isGovernanceOffered() || !isCurrent() || !value || busy) return;
    const { version, ...switches } = value;
    const isRepeated = pending?.expectedVersion === version && pending[key] === enabled;
    const change =
      pending && isRepeated
        ? pending
        : {
            ...switches,
            [key]: enabled,
            requestId: privateGovernanceRequestId(),
            expectedVersion: version,
          };
    pending = change;
    loads += 1;
    invalidateNativeImPrivateAccess();
    show({ busy: true, error: null });
    try {
      const saved = await setImPrivatePrivacy(change);
      pending = undefined;
      loads += 1;
      invalidateNativeImPrivateAccess();
      show({ value: saved });
    } catch (error) {
      captureError(error, { operation: 'native_im_private_privacy_update' });
      await load();
      // The answer may be all that was lost.
      const isDone = store.getState().value?.[key] === enabled;
      show({ error: isDone ? null : 'social.privateGovernanceUpdateFailed' });
    } finally {
      show({ busy: false });
    }
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    load,
    update,
    /** Each visit begins anew. */
    enter: (): Promise<void> => {
      pending = undefined;
      return load();
    },
  };
}
