/*
 * Ties a SocialProgress to the component: it is made for an operation scope, loads through the
 * focus effect and is read as an external store.
 */
import { useSyncExternalStore } from 'react';
import { useNativeImSelector } from '@/im/session/useNativeIm';
import { useNativeImOperationScope } from '@/im/session/useNativeImOperationScope';
import { useScopedObject } from '@/im/session/useScopedObject';
import { useFocusedEffect } from '@/ui/navigation/useFocusedEffect';
import { SocialProgress } from './SocialProgress';

export function useSocialProgress(framesOnly: boolean) {
  const isCurrent = useNativeImOperationScope(
    `social-progress:${framesOnly ? 'frames' : 'status'}`,
  );
  // The object gets the same isCurrent that scopes it, so its late answers are dropped once that
  // scope has passed.
  const progress = useScopedObject(isCurrent, () => new SocialProgress(isCurrent));
  // What kept messaging from working may have kept this from loading.
  const sessionError = useNativeImSelector(({ error }) => error);
  // The session error is part of the effect's key, so a change of it can start the load again;
  // enter gives back the cleanup that drops a running one.
  useFocusedEffect(progress.enter, sessionError ?? '');
  const { load, chooseFrame } = progress;
  return { ...useSyncExternalStore(progress.subscribe, progress.getState), load, chooseFrame };
}
