/*
 * Gathers the functions through which the security controller reaches the rest of the app:
 * surroundings, capabilities, signing, stored intents and the API. The caller supplies the signing
 * port, and the social wallet is built on that same object, so the two can't end up with different
 * ones.
 */
import { reverifyWalletCoreSessionWithDevice } from '@/api/wallet-core/sessionRecovery';
import { refreshImCapabilities } from '@/im/requests/capabilities';
import { accountSecurityApi } from '../records/accountSecurityApi';
import * as intents from '../records/securityActionIntents';
import { signSecurityAction, signSecurityRecoveryReview } from '../signing/signSecurityRequest';
import { createSocialWallet } from '../signing/socialWallet';
import type { SecurityPorts } from './securityCore';
import { readSecuritySurroundings } from './securitySurroundings';

export function createSecurityPorts(signing: SecurityPorts['signing']): SecurityPorts {
  return {
    surroundings: readSecuritySurroundings,
    refreshCapabilities: refreshImCapabilities,
    signing,
    signAction: signSecurityAction,
    signReview: signSecurityRecoveryReview,
    socialWallet: createSocialWallet(signing),
    api: accountSecurityApi,
    intents,
    reverify: reverifyWalletCoreSessionWithDevice,
  };
}
