import { captureError } from '@/api/log/captureError';
import { getAppApiBaseUrl } from '@/config/environment';
import { appState } from '@/platform/app-state/appState';
import { hasNativeRtc } from '@/platform/rtc/nativeRtc';
import { createImCapabilitiesAuthority } from './capabilitiesAuthority';
import type { ImCapabilities } from './capabilityRecord';
import { imRequest } from './imRequest';
import { getImRequestIdentitySnapshot, subscribeImRequestIdentity } from './requestIdentity';
import { IM_ROOT } from './requestPath';

const authority = createImCapabilitiesAuthority({
  isRtcAvailable: hasNativeRtc,
  scope: () => ({ identity: getImRequestIdentitySnapshot(), baseUrl: getAppApiBaseUrl() }),
  load: () => imRequest(`${IM_ROOT}/capabilities`),
  onError: (error) => captureError(error, { module: 'messages', action: 'capabilities' }),
});

export function getImCapabilitiesSnapshot(): ImCapabilities {
  return authority.getSnapshot();
}

/** Whether the service knows who may do what in private chats and groups. */
export function isGovernanceOffered(): boolean {
  return getImCapabilitiesSnapshot().governanceVersion === 1;
}

export function refreshImCapabilities(): Promise<void> {
  return authority.refresh();
}

/** Whoever watches wants to know: a first watcher starts the loading. */
export function watchImCapabilities(listener: () => void): () => void {
  const unsubscribe = authority.subscribe(listener);
  authority.ensureCurrent();
  return unsubscribe;
}

/** Loads anew for each user, and whenever the app comes to the front; gives a function that ends it. */
export function startImCapabilities(): () => void {
  const unsubscribes = [
    subscribeImRequestIdentity(() => {
      authority.invalidate();
      authority.ensureCurrent();
    }),
    appState.subscribe((state) => {
      if (state === 'active') authority.refresh();
    }),
  ];
  return () => {
    for (const unsubscribe of unsubscribes) unsubscribe();
  };
}
