import { useSegments } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import {
  openPendingNotification,
  type RecipientSelection,
  startNotificationNavigation,
} from './notificationNavigation';
import { openNotificationRoute } from './openNotificationRoute';

interface ClientNotificationNavigation {
  enabled: boolean;
  /** The selected account's address in lower case. */
  accountIdentity: string | null;
  /** Changes when the selection or the wallets do: a notification may have waited for that. */
  selectNotificationRecipient: (address: string) => RecipientSelection;
  trackNotification: (event: 'received' | 'opened', data: unknown) => void;
}

/** Leads from a tapped notification, also the one that started the app, to its screen. */
export function useClientNotificationNavigation(input: ClientNotificationNavigation): void {
  const { enabled, accountIdentity, selectNotificationRecipient, trackNotification } = input;
  const segments: readonly string[] = useSegments();
  const selectRecipient = useEffectEvent(selectNotificationRecipient);
  const onEvent = useEffectEvent(trackNotification);
  const openRoute = useEffectEvent((route: string) => openNotificationRoute(route, segments));
  useEffect(() => {
    if (!enabled) return;
    return startNotificationNavigation({
      accountIdentity,
      selectRecipient: (address) => selectRecipient(address),
      onEvent: (event, data) => onEvent(event, data),
      openRoute: (route) => openRoute(route),
    });
  }, [enabled, accountIdentity]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the change itself is what counts
  useEffect(openPendingNotification, [selectNotificationRecipient]);
}
