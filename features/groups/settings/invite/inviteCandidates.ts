/*
 * Narrows the loaded candidates to those who match the search text, leaving out blocked people and
 * keeping the order.
 */
import { getImPublicUid } from '@/im/model/imQrCode';
import { personName } from '@/im/model/personName';
import { recordText } from '../../../messaging-kit/recordText';
import type { GroupInviteCandidate } from './GroupInvite';

/** Only those who are loaded are searched. */
export function findInviteCandidates(
  candidates: readonly GroupInviteCandidate[],
  query: string,
): readonly GroupInviteCandidate[] {
  // A query of nothing but spaces becomes empty, and as each text includes the empty string,
  // everybody who isn't blocked is then found.
  const sought = query.trim().toLocaleLowerCase();
  return candidates.filter(({ user }) => {
    if (user.blocked === true) return false;
    // Joined into one text, so a query may match part of the name, the public UID or the handle.
    const texts = [personName(user), getImPublicUid(user), recordText(user, 'socialHandle')];
    return texts.join(' ').toLocaleLowerCase().includes(sought);
  });
}
