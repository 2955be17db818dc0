import type { AppStatus } from '@/platform/app-state/types';

export interface RunningPage {
  launchPending: boolean;
  /** It shares its storage and has not yet told that it is signed in. */
  unconfirmedSharedSession: boolean;
  /** In production, inside the app. */
  productionEmbedded: boolean;
  /** Its view outlives a look at another app. */
  retainedProfile: boolean;
}

export function shouldPausePelvastraOnAppState(status: AppStatus, page: RunningPage): boolean {
  if (status === 'active') return false;
  if (page.launchPending) return true;
  const cannotStay =
    page.unconfirmedSharedSession || (page.productionEmbedded && !page.retainedProfile);
  return status === 'background' && cannotStay;
}
