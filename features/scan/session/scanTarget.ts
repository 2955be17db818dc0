import type { Href } from 'expo-router';
import { parseImQrCode } from '@/im/model/imQrCode';

const RECIPIENT_ROUTE = '/token/send-input-address';

/** Where a scanned text leads; null for one that means nothing here. */
export function resolveScanTarget(text: string, redirect: string): Href | null {
  // The send flow checks the address itself, for its own network.
  if (redirect === RECIPIENT_ROUTE) {
    return { pathname: RECIPIENT_ROUTE, params: { scannedAddress: text } };
  }
  const target = parseImQrCode(text);
  if (!target) return null;
  return target.kind === 'user'
    ? { pathname: '/im/social/qr-user', params: { uid: target.uid } }
    : { pathname: '/im/groups/join', params: { groupId: target.groupId } };
}
