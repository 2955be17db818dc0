import { getImPublicUid } from '@/im/model/imQrCode';
import { type ImRecord, isCount, recordsIn } from '@/im/requests/answers';
import { recordText } from '../../../messaging-kit/recordText';

export interface SocialLeader {
  readonly rank: number;
  /** Empty for somebody who has none. */
  readonly publicUid: string;
  readonly maskedAddress: string;
  readonly validInviteCount: number;
}

/** A row that lacks what is shown of it is left out. */
export function parseLeaderboard(answer: ImRecord): readonly SocialLeader[] {
  return recordsIn(answer, 'items').flatMap((item) => {
    const { rank, validInviteCount } = item;
    if (!isCount(rank) || rank === 0 || !isCount(validInviteCount)) return [];
    const publicUid = getImPublicUid(item);
    return [
      { rank, publicUid, maskedAddress: recordText(item, 'maskedAddress'), validInviteCount },
    ];
  });
}
