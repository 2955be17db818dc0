import type { ImRecord } from '@/im/requests/answers';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import type { SocialUsersMode } from './SocialUsers';

export type FollowTone = 'warning' | 'safe' | 'plain' | 'accent';

interface FollowControl {
  readonly labelKey: MessageKey;
  readonly tone: FollowTone;
  /** Otherwise it only says how things are. */
  readonly isButton: boolean;
}

/** How the user stands to a person, and what a press changes; nothing for those followed one-sidedly. */
export function followControlOf(
  { blocked, friend, following, follower }: ImRecord,
  mode: SocialUsersMode,
): FollowControl | null {
  if (blocked === true) {
    return { labelKey: 'social.blockedLabel', tone: 'warning', isButton: false };
  }
  if (mode === 'following' && following === true && friend !== true) return null;
  if (friend === true) return button('social.mutualFollowing', 'safe');
  if (following === true) return button('social.alreadyFollowing', 'plain');
  return button(follower === true ? 'social.followBack' : 'social.followAction', 'accent');
}

function button(labelKey: MessageKey, tone: FollowTone): FollowControl {
  return { labelKey, tone, isButton: true };
}
