/*
 * Reads and changes how one member is moderated in one topic. Both exported functions go through
 * the same call, where the presence of an action makes the difference between reading and
 * changing. Either way the answer is the full state, accepted when its flags are booleans and its
 * ids are the ones asked about.
 */
import { isRecord } from '@/api/isRecord';
import { GENERAL_TOPIC } from '../../model/groups/groupTopics';
import { isFlag } from '../../model/recordShape';
import type { ImRecord } from '../answers';
import { imRequest } from '../imRequest';
import { groupPath } from './groupPath';

/** What may be done about a member of one topic, and what has been. */
export interface GroupTopicMemberModeration {
  readonly groupId: string;
  readonly topicId: string;
  readonly userId: string;
  readonly member: ImRecord & { readonly userId: string };
  readonly canMute: boolean;
  readonly canKick: boolean;
  readonly canMention: boolean;
  readonly muted: boolean;
  readonly kicked: boolean;
}

export type GroupTopicModerationAction =
  | { readonly action: 'kick' }
  | {
      readonly action: 'mute';
      readonly muted: boolean;
      /** 0 to let the member write again. */
      readonly durationMinutes: number;
    };

/**
 * The fields that must be booleans in an answer. A flag added to the interface has to be added
 * here, too, or it goes unchecked.
 */
const FLAGS = ['canMute', 'canKick', 'canMention', 'muted', 'kicked'] as const;

export function readGroupTopicMemberModeration(
  groupId: string,
  topicId: string,
  userId: string,
  signal: AbortSignal,
): Promise<GroupTopicMemberModeration> {
  return call(groupId, topicId, userId, signal);
}

export function updateGroupTopicMemberModeration(
  groupId: string,
  topicId: string,
  userId: string,
  signal: AbortSignal,
  action: GroupTopicModerationAction,
): Promise<GroupTopicMemberModeration> {
  return call(groupId, topicId, userId, signal, action);
}

async function call(
  groupId: string,
  topicId: string,
  userId: string,
  signal: AbortSignal,
  action?: GroupTopicModerationAction,
): Promise<GroupTopicMemberModeration> {
  // The general topic is refused along with empty ids, before a request is made.
  if (!groupId || !topicId || !userId || topicId === GENERAL_TOPIC) {
    throw new Error('Missing channel moderation identity');
  }
  const path = groupPath(groupId, 'topics', topicId, 'members', userId, 'moderation');
  // Spreading undefined adds nothing, so a read goes out without a method or a body of its own.
  const answer = await imRequest(path, {
    signal,
    ...(action && { method: 'POST', json: action }),
  });
  // isModeration does not look at the types of the three ids; being equal to the asked strings
  // settles them.
  const isAsked =
    isModeration(answer) &&
    answer.groupId === groupId &&
    answer.topicId === topicId &&
    answer.userId === userId;
  if (!isAsked) throw new Error('Invalid channel moderation response');
  return answer;
}

function isModeration(value: unknown): value is GroupTopicMemberModeration {
  if (!isRecord(value) || !isRecord(value.member)) return false;
  // The nested member must be the same user that the answer is about.
  return value.member.userId === value.userId && FLAGS.every((name) => isFlag(value[name]));
}
