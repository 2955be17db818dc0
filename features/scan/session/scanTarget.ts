import { parseImQrCode } from '@/im/model/imQrCode';

export const RECIPIENT_ROUTE = '/token/send-input-address';

/** Where a scanned text leads; null for one that means nothing here. */
export function resolveScanTarget(text: string, redirect: string) {
  // The send flow checks the address itself, for its own network.
  if (redirect === RECIPIENT_ROUTE) {
    return { pathname: RECIPIENT_ROUTE, params: { scannedAddress: text } } as const;
  }
  const target = parseImQrCode(text);
  if (!target) return null;
  return target.kind === 'user'
    ? ({ pathname: '/im/social/qr-user', params: { uid: target.uid } } as const)
    : ({ pathname: '/im/groups/join', params: { groupId: target.groupId } } as const);
}
