import { isRealtimeLabAuth } from '@/api/wallet-core/realtimeAuth';

const PROFILE_EDITOR = /^\/config\/profile\/?$/;
const MESSAGING = /^\/im(\/|$)/;
const OWN_PROFILE = /^\/im\/profile\/?$/;

/** Whether a route belongs to messaging: only there is the user asked to activate it. */
export function isNativeImAccessRoute(path: string): boolean {
  return PROFILE_EDITOR.test(path) || (MESSAGING.test(path) && !OWN_PROFILE.test(path));
}

interface ShownProfile {
  readonly walletIdentityStatus: string;
  readonly payload: { readonly userId?: string; readonly socialUid?: string } | null | undefined;
  readonly socialIdentityUid: string | null | undefined;
  readonly profileAddress: string | null | undefined;
  readonly selectedAddress: string | null | undefined;
}

/** Whether the profile on the screen is that of the user who is signed in to messaging. */
export function isCurrentNativeImProfile(shown: ShownProfile): boolean {
  const { walletIdentityStatus, payload, socialIdentityUid } = shown;
  if (walletIdentityStatus !== 'ready' || !payload?.userId) return false;
  if (socialIdentityUid && payload.socialUid) return socialIdentityUid === payload.socialUid;
  const profileAddress = shown.profileAddress?.trim().toLowerCase();
  return Boolean(profileAddress) && profileAddress === shown.selectedAddress?.trim().toLowerCase();
}

export function isSelfHostedLabAuth(): boolean {
  return isRealtimeLabAuth();
}

/** Users sign in with their wallet; the lab's own login is retired. */
export function isSelfHostedLoginRequired(): boolean {
  return isRealtimeLabAuth();
}

export async function loginSelfHostedSession(): Promise<never> {
  throw new Error('REALTIME_LAB_AUTH_RETIRED');
}
