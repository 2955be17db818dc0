/*
 * Tells pages about the user's messaging identity and avatar, and opens live rooms for them. The
 * avatar and the room list take time to load, so the scope is checked after the wait and before
 * the result is used.
 */
import { router } from 'expo-router';
import { parseUrl } from '@/config/parseUrl';
import { openMessaging } from '@/frame/openMessaging';
import { listImLiveRooms } from '@/im/requests/liveRooms';
import { createBridgeError } from '../../scripts/bridgeError';
import { requireSameWallet } from '../pageScope';
import { getMarudoProfileAvatar } from '../people/getMarudoProfileAvatar';
import { activateDappSocialIdentity, getDappSocialIdentity } from '../people/socialIdentity';
import type { PageCall, TrustedPageMethods } from '../trustedPageMethod';

/** What pages may know of the user in messaging, and where they lead there. */
export const peopleMethods: TrustedPageMethods = {
  getSocialIdentity: { run: getDappSocialIdentity },
  activateSocialIdentity: {
    run: ({ ensureSocialIdentity }) => {
      if (!ensureSocialIdentity) throw new Error('NATIVE_IM_IDENTITY_UNAVAILABLE');
      return activateDappSocialIdentity(ensureSocialIdentity);
    },
  },
  getMarudoProfileAvatar: { capability: 'profile', run: readAvatar },
  openLiveRoom: { capability: 'mining', run: openLiveRoom },
};

async function readAvatar({ scope, getScope }: PageCall) {
  const avatar = await getMarudoProfileAvatar();
  // Stricter than the check for live rooms: any replaced scope makes the avatar stale, not just
  // another wallet.
  if (getScope() !== scope) throw new Error('NATIVE_IM_IDENTITY_STALE');
  return avatar;
}

async function openLiveRoom(call: PageCall) {
  const { roomId } = call.params;
  const rooms = await listImLiveRooms();
  requireSameWallet(call);
  // Looked up in a list fetched for this call, so a room that has stopped broadcasting isn't
  // opened.
  const room = rooms.find(({ id, broadcastStatus }) => id === roomId && broadcastStatus === 'live');
  if (typeof roomId !== 'string' || !room) {
    throw createBridgeError('直播间已结束或暂不可用', 4104);
  }
  // A page with livePost=r1 that asks for r1 goes back instead of stacking the room a second time;
  // asking for r2, or having no history, opens the room anew.
  const cameFromRoom = parseUrl(call.scope.url)?.searchParams.get('livePost') === roomId;
  if (cameFromRoom && router.canGoBack()) router.back();
  else openMessaging({ pathname: '/im/live/[roomId]', params: { roomId } });
  return { opened: true };
}
