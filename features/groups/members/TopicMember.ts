/*
 * Keeps one member's moderation record for a topic up to date and carries out mutes and kicks.
 * Opening it loads the record and subscribes to changes of topic access and group data, which load
 * it again. An update is first checked against the held record, then sent, and on success it
 * invalidates the topic access of the group. PageRequests decides whether an answer still counts,
 * and the busy flag keeps loads out while a change runs.
 */
import { captureError } from '@/api/log/captureError';
import { StateHolder } from '@/features/messaging-kit/StateHolder';
import {
  effectiveGroupMemberMute,
  type GroupMemberRecord,
} from '@/im/model/groups/memberPermissions';
import {
  type GroupTopicMemberModeration,
  type GroupTopicModerationAction,
  readGroupTopicMemberModeration,
  updateGroupTopicMemberModeration,
} from '@/im/requests/groups/topicModeration';
import { groupDataAffectsMemberProfile } from '@/im/session/groups/groupChanges';
import { subscribeAllGroupData } from '@/im/session/groups/groupRevisions';
import {
  captureGroupTopicAccess,
  invalidateGroupTopicAccess,
  subscribeGroupTopicAccess,
} from '@/im/session/topics/topicAccess';
import { clock } from '@/platform/clock/clock';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { isMuteDuration } from './changeGroupMember';
import type { GroupMemberActionRequest } from './groupMemberAction';
import { PageRequests } from './PageRequests';

interface TopicMemberState {
  /**
   * Missing during a load and after a failure. Without it update refuses, so nothing is changed on
   * the strength of an unknown state.
   */
  readonly record?: GroupTopicMemberModeration;
  readonly error?: MessageKey;
  readonly busy: boolean;
}

interface TopicMemberPorts {
  readonly groupId: string;
  readonly topicId: string;
  readonly userId: string;
  /** The user's own. */
  readonly viewerId: string;
  readonly isCurrent: () => boolean;
}

/** Somebody in one topic of a group, while their profile is in front. */
export class TopicMember extends StateHolder<TopicMemberState> {
  readonly #ports: TopicMemberPorts;
  readonly #requests: PageRequests;

  constructor(ports: TopicMemberPorts) {
    super({ busy: false });
    this.#ports = ports;
    this.#requests = new PageRequests(ports.isCurrent);
  }

  /** Follows the service until the page calls what this gives. */
  readonly open = (): (() => void) => {
    const { groupId, userId, viewerId } = this.#ports;
    // The load on the next line returns at once unless requests are open by then.
    this.#requests.open();
    void this.load();
    const stops = [
      subscribeGroupTopicAccess(groupId, () => void this.load()),
      subscribeAllGroupData((change) => {
        // Group data is reported for all groups, so changes that don't touch this profile are
        // filtered out before they cost a request.
        if (groupDataAffectsMemberProfile(change, viewerId, userId, groupId)) void this.load();
      }),
    ];
    return () => {
      // Aborts the running request, so an answer that comes after leaving can't reach the state.
      this.#requests.close();
      for (const stop of stops) stop();
    };
  };

  readonly load = async (): Promise<void> => {
    // A change ends with a load; another one would only cut off its answer.
    if (!this.#requests.isWanted || this.getState().busy) return;
    const { groupId, topicId, userId } = this.#ports;
    const signal = this.#requests.begin();
    // Taken before the request goes out. If the access has changed by the time the answer arrives,
    // the record may describe the old state and is dropped.
    const access = captureGroupTopicAccess(groupId);
    this.change({ record: undefined, error: undefined });
    try {
      const record = await readGroupTopicMemberModeration(groupId, topicId, userId, signal);
      if (this.#requests.counts(signal) && access.current()) this.change({ record });
    } catch (error) {
      // A load replaced by a newer one ends here quietly; its error must not cover the newer
      // result.
      if (!this.#requests.counts(signal)) return;
      captureError(error, { operation: 'native_im_channel_member_read' });
      this.change({ error: 'social.groupMemberStatusFailed' });
    }
  };

  /**
   * True means that the service took the change and the page still wants to know. False covers a
   * refusal, a failure and a page left meanwhile.
   */
  async update(request: GroupMemberActionRequest, minutes: number): Promise<boolean> {
    const { record, busy } = this.getState();
    // Checked against the present record, as the question may have been open for a while.
    const action = record && topicAction(record, request, minutes);
    if (!action || busy || !this.#requests.isWanted) return false;
    const { groupId, topicId, userId } = this.#ports;
    const signal = this.#requests.begin();
    this.change({ busy: true, error: undefined });
    try {
      await updateGroupTopicMemberModeration(groupId, topicId, userId, signal, action);
    } catch (error) {
      const counts = this.#requests.counts(signal);
      // Cleared even if the page was left, since a flag that stays set would block each later load
      // and update.
      this.change({ busy: false });
      if (!counts) return false;
      captureError(error, { operation: 'native_im_channel_member_action' });
      // After a failure it is unclear what holds now, so the record goes until a load brings a new
      // one.
      this.change({ record: undefined, error: 'social.groupMemberActionFailed' });
      return false;
    }
    // Must come before the invalidation: the load that follows it is turned away while busy is
    // set.
    this.change({ busy: false });
    if (!this.#requests.counts(signal)) return false;
    invalidateGroupTopicAccess(groupId);
    return true;
  }
}

/** The member as of now. */
export function topicMemberOf(record: GroupTopicMemberModeration): GroupMemberRecord {
  const { userId } = record;
  return effectiveGroupMemberMute({ ...record.member, userId, muted: record.muted }, clock.now());
}

/** Undefined for what may not, or need not, be done any more. */
function topicAction(
  record: GroupTopicMemberModeration,
  { action, member }: GroupMemberActionRequest,
  minutes: number,
): GroupTopicModerationAction | undefined {
  // Nothing can be done to somebody already removed, and a request about another member doesn't
  // apply here.
  if (member.userId !== record.userId || record.kicked) return undefined;
  // A kick ignores the minutes.
  if (action === 'kick') return record.canKick ? { action } : undefined;
  const isMuted = topicMemberOf(record).muted === true;
  // The state seen when asking must still hold. Asked to unmute a member whose mute has since
  // ended, true meets false and nothing is sent, rather than a new mute.
  const isAsked = action === 'mute' && isMuted === (member.muted === true);
  // The duration is checked just for a new mute, because lifting one needs none.
  if (!isAsked || !record.canMute || (!isMuted && !isMuteDuration(minutes))) return undefined;
  // The action flips the present state: an unmuted member with 480 gives muted true for 480
  // minutes, a muted one gives muted false and 0.
  return { action, muted: !isMuted, durationMinutes: isMuted ? 0 : minutes };
}
