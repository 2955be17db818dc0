import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/relationships';
import { useEffect, useSyncExternalStore } from 'react';
import { t } from '@/ui/i18n/t';
import { nativeImResourceScope } from '../caches/resourceCache';
import { useNativeImSceneFocus } from '../sceneFocus';
import { useNativeImSelector } from '../useNativeIm';
import { useNativeImOperationScope } from '../useNativeImOperationScope';
import { useScopedObject } from '../useScopedObject';
import {
  createPrivateSettings,
  type PrivateSettings,
  type PrivateSettingsState,
} from './privateSettings';

export interface NativeImPrivateSettings
  extends Omit<PrivateSettingsState, 'error'>,
    Pick<PrivateSettings, 'toggleFollow' | 'setBlocked'> {
  /** For the user; empty for none. */
  readonly error: string;
  /** Asks the service, unless told that fresh records will do. */
  readonly reload: PrivateSettings['load'];
  /** Whether work that began with this still counts. */
  readonly isCurrent: () => boolean;
}

/** Who somebody is and how the user stands to them, as the settings of their chat show and change it. */
export function useNativeImPrivateSettings(userId: string): NativeImPrivateSettings {
  const isCurrent = useNativeImOperationScope(`private-settings:${userId}`);
  const scope = useNativeImSelector(({ session, payload }) =>
    nativeImResourceScope(session.generationRef.current, payload?.userId ?? ''),
  );
  const settings = useScopedObject(isCurrent, () =>
    createPrivateSettings(scope, userId, isCurrent),
  );
  const { error, ...state } = useSyncExternalStore(settings.subscribe, settings.getState);

  const isFocused = useNativeImSceneFocus();
  useEffect(() => (isFocused ? settings.watch() : undefined), [settings, isFocused]);

  return {
    ...state,
    error: error ? t(error) : '',
    reload: settings.load,
    toggleFollow: settings.toggleFollow,
    setBlocked: settings.setBlocked,
    isCurrent,
  };
}
