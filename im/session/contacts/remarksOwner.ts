import { keyValue } from '@/platform/key-value/keyValue';

/** The user id by the social uid, which is known earlier at each start: names must not change after it. */
const known = new Map<string, string>();

export function rememberRemarksOwner(socialUid: string, userId: string): void {
  if (recallRemarksOwner(socialUid) === userId) return;
  known.set(socialUid, userId);
  keyValue.set(storageKey(socialUid), userId);
}

/** Empty for somebody who hasn't messaged on this phone yet. */
export function recallRemarksOwner(socialUid: string): string {
  const held = known.get(socialUid) ?? keyValue.get(storageKey(socialUid)) ?? '';
  known.set(socialUid, held);
  return held;
}

function storageKey(socialUid: string): string {
  return `zant.im.contact-remarks.owner:${encodeURIComponent(socialUid)}`;
}
