import { useSyncExternalStore } from 'react';
import { getImCapabilitiesSnapshot, watchImCapabilities } from '@/im/requests/capabilities';
import { CLOSED_IM_CAPABILITIES, type ImCapabilities } from '@/im/requests/capabilityRecord';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';

let loaded: { uid?: string | null; capabilities: ImCapabilities } = {
  capabilities: CLOSED_IM_CAPABILITIES,
};

/**
 * What was last known to be open to the user. Each return to the app asks anew, and a failure then, or a
 * session that is being renewed, must not close what somebody is paying in.
 */
export function getLoadedImCapabilities(): ImCapabilities {
  const { uid } = getImRequestIdentitySnapshot();
  const capabilities = getImCapabilitiesSnapshot();
  const isSomebodyElse = Boolean(uid) && uid !== loaded.uid;
  if (capabilities.governanceVersion !== null || isSomebodyElse) loaded = { uid, capabilities };
  return loaded.capabilities;
}

export function useLoadedImCapabilities(): ImCapabilities {
  return useSyncExternalStore(watchImCapabilities, getLoadedImCapabilities);
}
