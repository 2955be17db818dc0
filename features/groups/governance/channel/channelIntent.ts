/*
 * Describes a change as it is kept, and the draft that it is made from. channelIntent builds the
 * one from the other, and isChannelIntent decides whether an unknown payload can be used as such a
 * change again. The version is part of the intent, so sending it again repeats the expectedVersion
 * it was made with.
 */
import { isOneOf } from '@/im/model/fieldChecks';
import {
  type ChannelDelegateCapability,
  isChannelDelegateCapabilities,
} from '@/im/model/groups/channelPermissions';
import { hasShape, isBetween, isOptional, isText, type RecordShape } from '@/im/model/recordShape';
import type {
  ChannelGovernanceAction,
  ChannelGovernanceRequest,
} from '@/im/requests/groups/channelGovernance';

/** One change of a topic's life or of its moderators, as it is kept until its outcome is sure. */
export interface ChannelGovernanceIntent
  extends Pick<
    ChannelGovernanceRequest,
    'expectedVersion' | 'reason' | 'confirmation' | 'targetUserId' | 'capabilities'
  > {
  readonly action: ChannelGovernanceAction;
}

/** What the user has filled in. */
export interface ChannelGovernanceDraft {
  readonly reason: string;
  readonly confirmation: string;
  /** Empty for nobody. */
  readonly userId: string;
  readonly capabilities: readonly ChannelDelegateCapability[];
}

/**
 * isChannelIntent turns down an action that isn't listed here, so a new one has to be added or its
 * kept intents can't be taken up again.
 */
const ACTIONS = [
  'archive',
  'reopen',
  'delete',
  'cancel',
  'restore',
  'moderator_grant',
  'moderator_revoke',
] as const;

/**
 * Only capabilities may be absent, because channelIntent writes them for moderator_grant alone.
 */
const INTENT: RecordShape<ChannelGovernanceIntent> = {
  action: (action) => isOneOf(action, ACTIONS),
  expectedVersion: isBetween(1),
  reason: isText,
  confirmation: isText,
  targetUserId: isText,
  capabilities: isOptional(isChannelDelegateCapabilities),
};

export function isChannelIntent(payload: unknown): payload is ChannelGovernanceIntent {
  return hasShape(payload, INTENT);
}

export function channelIntent(
  action: ChannelGovernanceAction,
  expectedVersion: number,
  { reason, confirmation, userId, capabilities }: ChannelGovernanceDraft,
): ChannelGovernanceIntent {
  // Reason and user are trimmed, but the confirmation goes as typed, just as ChannelActions
  // compares it with the title. For other actions than moderator_grant, spreading false adds no
  // key, so capabilities is absent rather than undefined.
  return {
    action,
    expectedVersion,
    reason: reason.trim(),
    confirmation,
    targetUserId: userId.trim(),
    ...(action === 'moderator_grant' && { capabilities }),
  };
}
