/*
 * Reads and changes the governance of one topic in a group, and lets an answer through only after
 * checking it. Reading and changing both end in `call`, which builds the path, sends the request
 * and tests the answer twice: first its shape against the tables of field checks, then whether it
 * is about the group and topic asked for. A change answers with the whole new state, so the caller
 * needs no second read. Whatever fails a check becomes one error, GOV_INVALID_RESPONSE, and no
 * part of the answer is handed on.
 */
import { isRecord } from '@/api/isRecord';
import { isOneOf } from '../../model/fieldChecks';
import {
  type ChannelDelegateCapability,
  isChannelDelegateCapabilities,
} from '../../model/groups/channelPermissions';
import type { ImGovernanceMutationInput } from '../../model/groups/governanceRecords';
import {
  hasShape,
  isBetween,
  isFlag,
  isListOf,
  isOptional,
  isText,
  type RecordShape,
} from '../../model/recordShape';
import { type ImRecord, isDateText, isFilledText } from '../answers';
import { type ImRequestOptions, imRequest } from '../imRequest';
import { groupPath } from './groupPath';

/** How many moderators a topic may have. */
export interface ChannelModeratorCapacity {
  readonly count: number;
  readonly max: number;
  readonly remaining: number;
}

/** Also one of earlier days. Who appointed them, and when, is unchecked. */
export interface ChannelModerator extends ImRecord {
  readonly channelId: string;
  readonly accountId: number;
  readonly userId: string;
  readonly active: boolean;
  /** Only "content" where left out. */
  readonly capabilities?: readonly ChannelDelegateCapability[];
}

interface ChannelGovernanceFields {
  readonly groupId: string;
  readonly channelId: string;
  readonly lifecycle: 'active' | 'archived' | 'deleting' | 'closed' | 'purged';
  readonly version: number;
  readonly serverNow: string;
  readonly title: string;
  /**
   * May be left out, but if present its three numbers must agree with each other.
   */
  readonly moderatorCapacity?: ChannelModeratorCapacity;
  readonly moderators: readonly ChannelModerator[];
  /** Why something can't be done now: codes that begin with "GOV_". */
  readonly restrictionReasons: readonly string[];
  /** The whole group is closed. */
  readonly inheritedClosure: boolean;
  readonly parentLifecycle: string;
  readonly canArchive: boolean;
  readonly canReopen: boolean;
  readonly canDelete: boolean;
  readonly canCancel: boolean;
  readonly canRestore: boolean;
  readonly canDelegate: boolean;
  /** What has begun; its `status` and `effectiveAt` are unchecked. */
  readonly operation?: ImRecord;
}

/** Where a topic stands in its life, and who moderates it. Whatever isn't named here is unchecked. */
export type ChannelGovernanceState = ImRecord & ChannelGovernanceFields;

export type ChannelGovernanceAction =
  'archive' | 'reopen' | 'delete' | 'cancel' | 'restore' | 'moderator_grant' | 'moderator_revoke';

/** Texts are empty where there is nothing to say; `confirmation` is the topic's title, as the user typed it. */
export interface ChannelGovernanceRequest
  extends Required<Omit<ImGovernanceMutationInput, 'proof'>> {
  readonly proof?: ImGovernanceMutationInput['proof'];
  /** Of a new moderator. */
  readonly capabilities?: readonly ChannelDelegateCapability[];
}

/**
 * Has to hold the same words as the `lifecycle` union above: a word missing here makes every
 * answer that carries it fail as a whole.
 */
const LIFECYCLES = ['active', 'archived', 'deleting', 'closed', 'purged'] as const;
const MAX_MODERATORS = 30;

/**
 * Checks each number by itself; how they relate is tested in `isCapacity`. A `max` of 0 or of 31
 * is refused.
 */
const CAPACITY: RecordShape<ChannelModeratorCapacity> = {
  count: isBetween(0),
  max: isBetween(1, MAX_MODERATORS),
  remaining: isBetween(0),
};

/**
 * The picked names are the moderator fields that get checked; others pass through untested.
 */
const MODERATOR: RecordShape<
  Pick<ChannelModerator, 'channelId' | 'accountId' | 'userId' | 'active' | 'capabilities'>
> = {
  channelId: isText,
  accountId: isBetween(1),
  userId: isFilledText,
  active: isFlag,
  capabilities: isOptional(isChannelDelegateCapabilities),
};

/**
 * One failing field, even in a single moderator or restriction reason, rejects the entire state.
 */
const STATE: RecordShape<ChannelGovernanceFields> = {
  groupId: isText,
  channelId: isText,
  lifecycle: (lifecycle) => isOneOf(lifecycle, LIFECYCLES),
  version: isBetween(1),
  serverNow: isDateText,
  title: isText,
  moderatorCapacity: isOptional(isCapacity),
  moderators: isListOf((moderator) => hasShape(moderator, MODERATOR)),
  restrictionReasons: isListOf((reason) => isText(reason) && reason.startsWith('GOV_')),
  inheritedClosure: isFlag,
  parentLifecycle: isText,
  canArchive: isFlag,
  canReopen: isFlag,
  canDelete: isFlag,
  canCancel: isFlag,
  canRestore: isFlag,
  canDelegate: isFlag,
  operation: isOptional(isRecord),
};

export function getChannelGovernance(
  groupId: string,
  channelId: string,
  signal: AbortSignal,
): Promise<ChannelGovernanceState> {
  // With no action the path ends at "governance", which is the address for reading.
  return call(groupId, channelId, [], { signal });
}

export async function mutateChannelGovernance(
  groupId: string,
  channelId: string,
  action: ChannelGovernanceAction,
  request: ChannelGovernanceRequest,
  signal: AbortSignal,
): Promise<ChannelGovernanceState> {
  const { capabilities } = request;
  // Capabilities may be left out of any action, but when given they must be valid and belong to a
  // grant. An "archive" with capabilities, for instance, is refused before anything is sent.
  const isAllowed =
    capabilities === undefined ||
    (action === 'moderator_grant' && isChannelDelegateCapabilities(capabilities));
  if (!isAllowed) throw new Error('GOV_INVALID_REQUEST');
  // The action is named by the last segment of the path, and the request goes out whole as the
  // body.
  return call(groupId, channelId, [action], { method: 'POST', json: request, signal });
}

async function call(
  groupId: string,
  channelId: string,
  action: readonly string[],
  options: ImRequestOptions,
): Promise<ChannelGovernanceState> {
  const path = groupPath(groupId, 'topics', channelId, 'governance', ...action);
  const state = await imRequest(path, options);
  // The order matters: the last check reads fields and loops over the moderators, which it can do
  // only once the shape is known to be right.
  if (!isRecord(state) || !hasShape(state, STATE) || !isOfChannel(state, groupId, channelId)) {
    throw new Error('GOV_INVALID_RESPONSE');
  }
  return state;
}

/**
 * An answer can be well formed and still be about another topic, so every id in it is compared
 * with those asked for: the state's own, each moderator's and the operation's.
 */
function isOfChannel(
  { operation, moderators, ...state }: ChannelGovernanceFields,
  groupId: string,
  channelId: string,
): boolean {
  // No operation is fine. One that is present must name a channel, this topic and this group,
  // fields that the shape check leaves open.
  const isOfOperation =
    operation === undefined ||
    (operation.objectType === 'channel' &&
      operation.objectId === channelId &&
      operation.groupId === groupId);
  return (
    state.groupId === groupId &&
    state.channelId === channelId &&
    moderators.every((moderator) => moderator.channelId === channelId) &&
    isOfOperation
  );
}

/**
 * The remaining places must follow from the other two and never fall below zero. With a `max` of
 * 30, a `count` of 12 needs 18, and a `count` of 32 needs 0, not -2.
 */
function isCapacity(value: unknown): boolean {
  return hasShape(value, CAPACITY) && value.remaining === Math.max(0, value.max - value.count);
}
