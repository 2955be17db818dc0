/*
 * Checks the service's answer about the invitation campaign and turns it into typed values that
 * the pages can read without further checks. parseSocialStatus reads the fields at the top and
 * hands each of the four frames to parseFrame. Fields that nothing can stand in for make the whole
 * parse throw; others fall back to a plain value.
 */
import { type ImRecord, isCount, isDateText, isFilledText, recordIn } from '@/im/requests/answers';
import { recordText } from '../../messaging-kit/recordText';

/** One for the user's avatar. */
export interface SocialFrame {
  /**
   * Compared with selectedAvatarFrame to find the worn frame, and sent to the service when the
   * user chooses it.
   */
  readonly key: string;
  readonly name: string;
  readonly unlocked: boolean;
  /** How many valid invitations earn it; 0 for a frame that is earned otherwise. */
  readonly requiredInviteCount: number;
  readonly expiresAt?: string;
}

/** How far the user has come in the invitation campaign. */
export interface ImSocialStatus {
  readonly phase: string;
  readonly validInviteCount: number;
  /** 0 for somebody who isn't ranked. */
  readonly leaderboardRank: number;
  readonly invitationCode: string;
  readonly selectedAvatarFrame: string;
  readonly newcomerFrame: SocialFrame;
  readonly avatarFrame5: SocialFrame;
  readonly avatarFrame50: SocialFrame;
  readonly legendaryFrame: SocialFrame;
}

/**
 * A bad invitation count or a single bad frame rejects the whole status, so callers must expect a
 * TypeError; SocialProgress turns it into a failure. A bad rank only becomes 0.
 */
export function parseSocialStatus(answer: ImRecord): ImSocialStatus {
  const { validInviteCount, leaderboardRank } = answer;
  if (!isCount(validInviteCount)) throw new TypeError('Invalid social status');
  return {
    phase: recordText(recordIn(answer, 'campaign'), 'phase'),
    validInviteCount,
    leaderboardRank: isCount(leaderboardRank) ? leaderboardRank : 0,
    invitationCode: recordText(answer, 'invitationCode'),
    selectedAvatarFrame: recordText(answer, 'selectedAvatarFrame'),
    newcomerFrame: parseFrame(answer, 'newcomerFrame'),
    avatarFrame5: parseFrame(answer, 'avatarFrame5'),
    avatarFrame50: parseFrame(answer, 'avatarFrame50'),
    legendaryFrame: parseFrame(answer, 'legendaryFrame'),
  };
}

/** The frames that invitations earn, the nearest one first. */
export function permanentInvitationFrames(status: ImSocialStatus): readonly SocialFrame[] {
  // The order matters: nextRewardLabel takes the first locked entry as the next reward.
  return [status.avatarFrame5, status.avatarFrame50];
}

/**
 * Only a literal true unlocks a frame, so a missing or odd value leaves it locked. An expiry that
 * isn't a date text is dropped.
 */
function parseFrame(answer: ImRecord, field: string): SocialFrame {
  // A missing record becomes an empty one and so fails the key check below with the same error as
  // a bad frame.
  const { key, name, unlocked, requiredInviteCount, expiresAt } = recordIn(answer, field) ?? {};
  if (!isFilledText(key) || !isFilledText(name)) throw new TypeError('Invalid avatar frame');
  return {
    key,
    name,
    unlocked: unlocked === true,
    requiredInviteCount: isCount(requiredInviteCount) ? requiredInviteCount : 0,
    expiresAt: isDateText(expiresAt) ? expiresAt : undefined,
  };
}
