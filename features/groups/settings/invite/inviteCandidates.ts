import { getImPublicUid } from '@/im/model/imQrCode';
import { recordText } from '../../../messaging-kit/recordText';
import type { FollowedUser, GroupInviteCandidate } from './GroupInvite';

export function followedName(user: FollowedUser): string {
  return recordText(user, 'nickname') || recordText(user, 'name');
}

/** Only those who are loaded are searched. */
export function findInviteCandidates(
  candidates: readonly GroupInviteCandidate[],
  query: string,
): readonly GroupInviteCandidate[] {
  const sought = query.trim().toLocaleLowerCase();
  return candidates.filter(({ user }) => {
    if (user.blocked === true) return false;
    const texts = [followedName(user), getImPublicUid(user), recordText(user, 'socialHandle')];
    return texts.join(' ').toLocaleLowerCase().includes(sought);
  });
}
