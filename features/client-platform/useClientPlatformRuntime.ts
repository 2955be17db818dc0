type RecipientSelection = 'selected' | 'missing' | 'pending';

/** Telemetry, pushes and notification routing do not run yet. */
export function useClientPlatformRuntime(
  _enabled: boolean,
  _selectedAddress: string | undefined,
  _selectRecipient: (address: string) => RecipientSelection,
): void {}
