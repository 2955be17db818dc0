/*
 * Ties the collecting of answers to a component's life: it runs while calls are enabled and a user
 * is known.
 */
import { useEffect, useEffectEvent } from 'react';
import type { NativeImSessionRefs } from '@/im/session/sessionCapture';
import { type IncomingCallActionHandler, IncomingCallActions } from './IncomingCallActions';

interface IncomingCallActionOptions {
  readonly userId: string | undefined;
  readonly enabled: boolean;
  readonly refs: NativeImSessionRefs;
  readonly onAction: IncomingCallActionHandler;
}

/** Hands over what the user answers on the system's screen for incoming calls. */
export function useNativeImIncomingCallActions({
  userId,
  enabled,
  refs,
  onAction,
}: IncomingCallActionOptions): void {
  // Lets the running collector call the newest `onAction` without being restarted.
  const handle = useEffectEvent(onAction);

  // A change of user, switch or `refs` ends the old collector before a new one starts, so `refs`
  // should keep its identity between renders.
  useEffect(() => {
    if (!enabled || !userId) return;
    const actions = new IncomingCallActions(userId, refs, handle);
    return () => actions.end();
  }, [enabled, userId, refs]);
}
