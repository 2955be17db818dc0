/*
 * Bundles the two launch calls so that callers can be handed another implementation.
 */
import { preparePelvastraLaunchWallet, requestPelvastraLaunch } from '../launch/launchApi';

export const LAUNCH_SERVICE = {
  prepareWallet: preparePelvastraLaunchWallet,
  requestLaunch: requestPelvastraLaunch,
};

export type LaunchService = typeof LAUNCH_SERVICE;
