/*
 * Tells who the active moderators are and whether the person in a draft can be appointed with the
 * chosen rights. Only active ones count, so a former moderator is treated like somebody new.
 */
import {
  CHANNEL_MODERATOR_LIMIT,
  isChannelDelegateCapabilities,
} from '@/im/model/groups/channelPermissions';
import type {
  ChannelGovernanceState,
  ChannelModerator,
} from '@/im/requests/groups/channelGovernance';
import type { ChannelGovernanceDraft } from './channelIntent';

export function activeModerators({
  moderators,
}: Pick<ChannelGovernanceState, 'moderators'>): readonly ChannelModerator[] {
  return moderators.filter(({ active }) => active);
}

/** A full topic takes nobody new, but those who are in can get other rights. */
export function canAppoint(
  state: Pick<ChannelGovernanceState, 'moderators' | 'moderatorCapacity'>,
  { userId, capabilities }: Pick<ChannelGovernanceDraft, 'userId' | 'capabilities'>,
): boolean {
  const moderators = activeModerators(state);
  // Either sign is enough. Without moderatorCapacity the first comparison is undefined === 0, thus
  // false, and the number of active moderators decides.
  const isFull =
    state.moderatorCapacity?.remaining === 0 || moderators.length >= CHANNEL_MODERATOR_LIMIT;
  return (
    userId !== '' &&
    isChannelDelegateCapabilities(capabilities) &&
    (!isFull || moderators.some((moderator) => moderator.userId === userId))
  );
}
