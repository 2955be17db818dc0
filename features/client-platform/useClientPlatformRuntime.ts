import { useSegments } from 'expo-router';
import { useEffect } from 'react';
import { screenName } from './runtime/screenName';
import { startClientRuntime } from './runtime/startClientRuntime';
import { trackClientEvent } from './trackClientEvent';

/** "pending" holds the notification back until the wallets are loaded. */
export type RecipientSelection = 'selected' | 'missing' | 'pending';

/**
 * Keeps the server's record of this installation, its pushes and its telemetry up to date while the
 * app runs. Notification routing does not run yet.
 */
export function useClientPlatformRuntime(
  enabled: boolean,
  selectedAddress: string | undefined,
  _selectRecipient: (address: string) => RecipientSelection,
): void {
  const identity = selectedAddress?.trim().toLowerCase() ?? '';
  const screen = screenName(useSegments());
  useEffect(() => {
    if (enabled) trackClientEvent('screen_viewed', { screen });
  }, [enabled, screen]);
  useEffect(() => (enabled ? startClientRuntime(identity) : undefined), [enabled, identity]);
}
