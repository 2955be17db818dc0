/** What a scanned code of this app stands for. */
export type ImQrTarget = { kind: 'user'; uid: string } | { kind: 'group'; groupId: string };

/** A person as the service or a session tells of them. */
type Person =
  | Readonly<Record<string, unknown>>
  | { readonly publicUid?: unknown; readonly invitationCode?: unknown };

const MAX_LENGTH = 512;
const DEFAULT_SCHEME = 'zant-wallet';
const SCHEMES: readonly unknown[] = [DEFAULT_SCHEME, 'zant-wallet-preview', 'zant-wallet-dev'];
const APP_LINK = /^zant-wallet(?:-preview|-dev)?:\/\/\/?(im\/[^?#]+)\?([^#]+)$/;
const PUBLIC_UID = /^P[0-9]{8}$/;
const GROUP_ID = /^[\w-]{1,128}$/;

export function isImPublicQrUid(text: string): boolean {
  return PUBLIC_UID.test(text);
}

/** The first public id of several records of one person; a `publicUid` goes before any invitation code. */
export function getImPublicUid(...profiles: readonly (Person | null | undefined)[]): string {
  const ids = [
    ...profiles.map((profile) => profile?.publicUid),
    ...profiles.map((profile) => profile?.invitationCode),
  ];
  return ids.map((id) => (typeof id === 'string' ? id.trim() : '')).find(isImPublicQrUid) ?? '';
}

/** `scheme` is the running build's. */
export function createImQrCode(target: ImQrTarget, scheme?: string): string {
  const start = `${SCHEMES.includes(scheme) ? scheme : DEFAULT_SCHEME}://im`;
  if (target.kind === 'user') {
    if (!isImPublicQrUid(target.uid)) throw new Error('Invalid QR identity');
    return `${start}/social/qr-user?uid=${target.uid}`;
  }
  if (!GROUP_ID.test(target.groupId)) throw new Error('Invalid QR group');
  return `${start}/groups/join?groupId=${target.groupId}`;
}

export function parseImQrCode(text: string): ImQrTarget | null {
  if (text.length > MAX_LENGTH) return null;
  const [, path, query] = APP_LINK.exec(text.trim()) ?? [];
  const parameters = new URLSearchParams(query);
  if ([...parameters].length !== 1) return null;
  if (path === 'im/social/qr-user') {
    const uid = parameters.get('uid') ?? '';
    return isImPublicQrUid(uid) ? { kind: 'user', uid } : null;
  }
  if (path === 'im/groups/join') {
    const groupId = parameters.get('groupId') ?? '';
    return GROUP_ID.test(groupId) ? { kind: 'group', groupId } : null;
  }
  return null;
}
