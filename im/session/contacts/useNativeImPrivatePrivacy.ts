import '@/ui/i18n/messages/chatErrors';
import '@/ui/i18n/messages/privateRequests';
import { useEffect, useSyncExternalStore } from 'react';
import type { ImPrivatePrivacy } from '@/im/requests/privateGovernanceRecords';
import { t } from '@/ui/i18n/t';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useImCapabilities } from '../useImCapabilities';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import { createPrivatePrivacy, type PrivatePrivacyHolder } from './privatePrivacy';

export interface NativeImPrivatePrivacy {
  /** The service offers all this. */
  readonly supported: boolean;
  /** Null while nothing is known. */
  readonly value: ImPrivatePrivacy | null;
  /** A change is being sent. */
  readonly busy: boolean;
  /** For the user; empty for none. */
  readonly error: string;
  readonly reload: PrivatePrivacyHolder['load'];
  readonly update: PrivatePrivacyHolder['update'];
}

/** The user's own switches for private chats, read anew each time the calling screen comes to the front. */
export function useNativeImPrivatePrivacy(): NativeImPrivatePrivacy {
  const supported = useImCapabilities().governanceVersion === 1;
  const isCurrent = useNativeImOperationScope('private-privacy');
  const holder = useScopedObject(isCurrent, () => createPrivatePrivacy(isCurrent));
  const { value, busy, error } = useSyncExternalStore(holder.subscribe, holder.getState);

  const isFocused = useNativeImSceneFocus();
  useEffect(() => {
    if (isFocused && supported) void holder.enter();
  }, [holder, isFocused, supported]);

  return {
    supported,
    value: supported ? value : null,
    busy,
    error: error ? t(error) : '',
    reload: holder.load,
    update: holder.update,
  };
}
