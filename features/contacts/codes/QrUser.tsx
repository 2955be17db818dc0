/*
 * Runs the lookup of a code's owner while its screen is in focus and shows either loading or the
 * failure with a retry. `QrUserLookup` holds the state and `useSyncExternalStore` mirrors it here.
 * A success leaves no state to draw, since the lookup calls `openProfile` itself.
 */
import '@/ui/i18n/messages/messagingEntry';
import { router } from 'expo-router';
import { useEffect, useEffectEvent, useState, useSyncExternalStore } from 'react';
import { useNativeImSceneFocus } from '@/im/session/sceneFocus';
import { useNativeImStateReader } from '@/im/session/useNativeIm';
import { useNativeImFocusedOperationScope } from '@/im/session/useNativeImOperationScope';
import { useT } from '@/ui/i18n/t';
import { ImScreenState } from '../../messaging-kit/ImScreenState';
import { QrUserLookup } from './QrUserLookup';

/** Waits while the code's owner is looked up, and makes way for their profile. In `MessagingGate`. */
export function QrUser({ uid }: { uid: string }) {
  const t = useT();
  const readState = useNativeImStateReader();
  // The initialiser keeps one lookup for the life of the mount, so a changed `uid` prop needs a
  // new key from the parent.
  const [lookup] = useState(() => new QrUserLookup(uid, readState, openProfile));
  const { loading, message } = useSyncExternalStore(lookup.subscribe, lookup.getState);
  const { isActive } = useNativeImFocusedOperationScope(`qr-user:${uid}`);
  const isFocused = useNativeImSceneFocus();
  // Reads the newest `isActive` without making it a dependency; the effect thus starts a run when
  // focus comes, not when the scope changes.
  const run = useEffectEvent(() => void lookup.run(isActive));
  useEffect(() => {
    if (isFocused) run();
  }, [isFocused]);
  return (
    <ImScreenState
      loading={loading}
      message={message || t('social.searchLoading')}
      onRetry={message ? () => void lookup.run(isActive) : undefined}
    />
  );
}

function openProfile(userId: string): void {
  // Replaces this waiting page, so going back from the profile doesn't land here and start the
  // lookup again.
  router.replace({ pathname: '/im/social/user/[userId]', params: { userId } });
}
