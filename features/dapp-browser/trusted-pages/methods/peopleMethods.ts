import { createBridgeError } from '../../scripts/bridgeError';
import type { TrustedPageMethods } from '../trustedPageMethod';

/** Until the app has messaging, nobody has an identity there, and no live room is on air. */
export const peopleMethods: TrustedPageMethods = {
  getSocialIdentity: { run: () => ({ activated: false }) },
  activateSocialIdentity: {
    run: () => {
      throw new Error('NATIVE_IM_IDENTITY_UNAVAILABLE');
    },
  },
  getMarudoProfileAvatar: { capability: 'profile', run: () => ({ available: false }) },
  openLiveRoom: {
    capability: 'mining',
    run: () => {
      throw createBridgeError('直播间已结束或暂不可用', 4104);
    },
  },
};
