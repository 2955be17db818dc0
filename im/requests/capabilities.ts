import { captureError } from '@/api/log/captureError';
import { isServiceRefusal } from '@/api/wallet-core/errors';
import { getAppApiBaseUrl } from '@/config/environment';
import { appState } from '@/platform/app-state/appState';
import { lookAgain } from '@/platform/app-state/lookAgain';
import { hasNativeRtc } from '@/platform/rtc/nativeRtc';
import { createImCapabilitiesAuthority } from './capabilitiesAuthority';
import type { ImCapabilities } from './capabilityRecord';
import { isDefiniteRefusal } from './groups/isDefiniteRefusal';
import { imRequest } from './imRequest';
import { getImRequestIdentitySnapshot, subscribeImRequestIdentity } from './requestIdentity';
import { IM_ROOT } from './requestPath';
import { imRequestRetryAfter } from './requestRecovery';

/** Whether the last request has failed, but may succeed by itself, as without a connection. */
let isAnswerDue = false;

const authority = createImCapabilitiesAuthority({
  isRtcAvailable: hasNativeRtc,
  scope: () => ({ identity: getImRequestIdentitySnapshot(), baseUrl: getAppApiBaseUrl() }),
  load: async () => {
    const answer = await imRequest(`${IM_ROOT}/capabilities`);
    isAnswerDue = false;
    return answer;
  },
  onError: (error) => {
    const wasAnswerDue = isAnswerDue;
    isAnswerDue = !isRefused(error);
    // One report for each outage, however long it lasts.
    if (isAnswerDue && wasAnswerDue) return;
    captureError(error, { module: 'messages', action: 'capabilities' });
  },
});

function isRefused(error: unknown): boolean {
  return isServiceRefusal(error) || (isDefiniteRefusal(error) && imRequestRetryAfter(error) === 0);
}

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

/**
 * Loads anew for each user, whenever the app comes to the front, and until an answer comes; gives a
 * function that ends it.
 */
export function startImCapabilities(): () => void {
  let endLooking: (() => void) | undefined;
  const followAnswers = () => {
    if (isAnswerDue) endLooking ??= lookAgain(look);
    else {
      endLooking?.();
      endLooking = undefined;
    }
  };
  const unsubscribes = [
    authority.subscribe(followAnswers),
    subscribeImRequestIdentity(() => {
      isAnswerDue = false;
      authority.invalidate();
      authority.ensureCurrent();
    }),
    appState.subscribe((state) => {
      if (state === 'active') authority.refresh();
    }),
  ];
  return () => {
    for (const unsubscribe of unsubscribes) unsubscribe();
    endLooking?.();
  };
}

async function look(): Promise<void> {
  await authority.refresh();
  if (isAnswerDue) throw new Error('IM_CAPABILITIES_UNAVAILABLE');
}
