/*
 * Ties the client runtime to React: it tracks screen views, runs the runtime for the selected
 * identity and hands notification handling to its own hook. The normalized address is the shared
 * value, used both to start the runtime and to match notifications with an account. While
 * disabled, no screen is tracked and the runtime is not started.
 */
import { useSegments } from 'expo-router';
import { useEffect } from 'react';
import { isRecord } from '@/api/isRecord';
import type { RecipientSelection } from './notifications/notificationNavigation';
import { useClientNotificationNavigation } from './notifications/useClientNotificationNavigation';
import { screenName } from './runtime/screenName';
import { startClientRuntime } from './runtime/startClientRuntime';
import { trackClientEvent } from './trackClientEvent';

export type { RecipientSelection };

/**
 * Keeps the server's record of this installation, its pushes and its telemetry up to date while the
 * app runs, and leads from notifications to their screens.
 */
export function useClientPlatformRuntime(
  enabled: boolean,
  selectedAddress: string | undefined,
  selectNotificationRecipient: (address: string) => RecipientSelection,
): void {
  // Trimmed and in lower case, so ' 0xAB ' and '0xab' are one identity and do not restart the
  // runtime. No address gives '', which the navigation hook gets as null.
  const identity = selectedAddress?.trim().toLowerCase() ?? '';
  const screen = screenName(useSegments());
  useEffect(() => {
    if (enabled) trackClientEvent('screen_viewed', { screen });
  }, [enabled, screen]);
  // What `startClientRuntime` returns is the effect's cleanup, so a change of identity ends the
  // old run before the new one starts.
  useEffect(() => (enabled ? startClientRuntime(identity) : undefined), [enabled, identity]);
  useClientNotificationNavigation({
    enabled,
    accountIdentity: identity || null,
    selectNotificationRecipient,
    trackNotification,
  });
}

function trackNotification(event: 'received' | 'opened', data: unknown): void {
  // Push data has no fixed shape: what is not a record counts as empty, and a code that is not a
  // string is sent as ''.
  const { messageCode, campaignNo } = isRecord(data) ? data : {};
  trackClientEvent(`notification_${event}`, {
    message_code: typeof messageCode === 'string' ? messageCode : '',
    campaign_no: typeof campaignNo === 'string' ? campaignNo : '',
  });
}
