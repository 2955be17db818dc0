/*
 * Ties a SocialHub to the social home's operation scope, loads it on mount and again when the hub
 * or the language changes, and gives its state together with load.
 */
import { useEffect, useSyncExternalStore } from 'react';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useLanguage } from '@/ui/i18n/t';
import { SocialHub } from './SocialHub';

export function useSocialHub() {
  const isCurrent = useNativeImOperationScope('social-home');
  const hub = useScopedObject(isCurrent, () => new SocialHub(isCurrent));
  const language = useLanguage();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the service names the frames in the app's language
  useEffect(() => void hub.load(), [hub, language]);
  // The state is spread into a new object on each render, so depend on its fields rather than on
  // the whole result.
  return { ...useSyncExternalStore(hub.subscribe, hub.getState), load: hub.load };
}
