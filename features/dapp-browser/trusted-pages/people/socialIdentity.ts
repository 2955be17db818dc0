/*
 * Answers a page's question about the user's messaging identity, and activates that identity on
 * request. Reading pins the user first, then asks for the identity and the activation status, and
 * gives a uid only when both agree that the user is active. Activating runs the given function and
 * then confirms its uid with the bootstrap.
 */
import { getImBootstrap } from '@/im/requests/bootstrap';
import { createImIdentityScope, getImIdentity } from '@/im/requests/identity';
import { IM_ROOT } from '@/im/requests/requestPath';
import { getImSocialActivationStatus } from '@/im/requests/socialStatus';
import { createBridgeError } from '../../scripts/bridgeError';
import { captureMessagingUser } from './captureMessagingUser';

type DappSocialIdentity =
  { readonly activated: false } | { readonly activated: true; readonly socialUid: string };

/** The service has named its users in both ways. */
const SOCIAL_UID = /^Z[PT]\d{8}$/;
const NOBODY: DappSocialIdentity = { activated: false };

/** Who the selected wallet is in the app's messaging, for a page that the app trusts. */
export async function getDappSocialIdentity(): Promise<DappSocialIdentity> {
  const user = await captureMessagingUser(`${IM_ROOT}/social/activation`);
  if (!user) return NOBODY;
  const identity = await getImIdentity(user);
  if (!identity) throw new Error('NATIVE_IM_IDENTITY_UNAVAILABLE');
  if (!identity.connected || identity.recoveryAllowed) return NOBODY;

  const { activated, evaluationState } = (await getImSocialActivationStatus(user)) ?? {};
  // An empty answer ends here too. `activated: false` counts as a no only if the status could be
  // evaluated; with 'unavailable' it is an error.
  if (typeof activated !== 'boolean' || (!activated && evaluationState === 'unavailable')) {
    throw new Error('NATIVE_IM_ACTIVATION_STATUS_UNAVAILABLE');
  }
  if (!activated) return NOBODY;
  if (!SOCIAL_UID.test(identity.socialUid)) throw new Error('NATIVE_IM_IDENTITY_INVALID_RESPONSE');
  return { activated, socialUid: identity.socialUid };
}

/** `ensureSocialIdentity` is messaging's own, which may ask the user for a proof. */
export async function activateDappSocialIdentity(
  ensureSocialIdentity: () => Promise<string>,
): Promise<{ readonly socialUid: string }> {
  const scope = await createImIdentityScope();
  // Only a cancellation becomes a bridge error, with code 4001; other errors go on unchanged.
  const socialUid = await ensureSocialIdentity().catch((error: unknown) => {
    const isCancelled = error instanceof Error && error.message === 'NATIVE_IM_AUTH_CANCELLED';
    throw isCancelled ? createBridgeError(error.message, 4001) : error;
  });
  const bootstrap = await getImBootstrap(scope);
  // A well-formed uid isn't enough: it must also be the one that the bootstrap reports for this
  // user.
  if (!SOCIAL_UID.test(socialUid) || bootstrap.socialUid !== socialUid) {
    throw new Error('NATIVE_IM_IDENTITY_RESULT_MISMATCH');
  }
  return { socialUid };
}
