/** What a scanned code of this app stands for. */
export type ImQrTarget = { kind: 'user'; uid: string } | { kind: 'group'; groupId: string };

const MAX_LENGTH = 512;
/**
 * Takes two or three slashes after the scheme. A fragment or a missing query makes the match fail.
 */
const APP_LINK = /^zant-wallet(?:-preview|-dev)?:\/\/\/?(im\/[^?#]+)\?([^#]+)$/;
const PUBLIC_UID = /^P[0-9]{8}$/;
const GROUP_ID = /^[\w-]{1,128}$/;

export function parseImQrCode(text: string): ImQrTarget | null {
  // Measured before trimming, so surrounding spaces count towards the 512.
  if (text.length > MAX_LENGTH) return null;
  const [, path, query] = APP_LINK.exec(text.trim()) ?? [];
  const parameters = new URLSearchParams(query);
  // Repeated names count separately, so uid given twice is refused. Without a match the query is
  // undefined, which leaves no parameters and ends here too.
  if ([...parameters].length !== 1) return null;
  if (path === 'im/social/qr-user') {
    const uid = parameters.get('uid') ?? '';
    return PUBLIC_UID.test(uid) ? { kind: 'user', uid } : null;
  }
  if (path === 'im/groups/join') {
    const groupId = parameters.get('groupId') ?? '';
    return GROUP_ID.test(groupId) ? { kind: 'group', groupId } : null;
  }
  return null;
}
