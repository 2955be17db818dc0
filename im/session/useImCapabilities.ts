import { useSyncExternalStore } from 'react';
import { getImCapabilitiesSnapshot, watchImCapabilities } from '../requests/capabilities';
import type { ImCapabilities } from '../requests/capabilityRecord';

/** What of messaging is open to the user, as it changes. */
export function useImCapabilities(): ImCapabilities {
  return useSyncExternalStore(watchImCapabilities, getImCapabilitiesSnapshot);
}
