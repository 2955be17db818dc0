/*
 * Builds the entries for a list of topics, as one person sees them: describeTopic for a real
 * topic, describeGeneral for the conversation of the group itself. What differs between persons
 * comes from topicRights in the first and from the group in the second. Both give revision as a
 * string and name the transport under which messages travel, CHANNEL or GROUP.
 */
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import { describeUnread } from './describeTalk';
import type { Topic } from './topic';
import { topicRights } from './topicRights';

const EVERYBODY = { mode: 'members', titleIds: [] };

export function describeTopic(topic: Topic, person: Person, sortOrder: number) {
  const { canOperate, canRead, canPost, joined, canJoin, permissions } = topicRights(topic, person);
  const { group, access, status, members, watchers } = topic;
  // Parts spread on a condition are missing altogether when it fails, such as an empty
  // categoryName. Order matters for hasUnread: false stands first, and describeUnread replaces it
  // for those who can read. Somebody muted in an active topic gets the reason 'policy'; once the
  // topic is archived, the same reader gets 'archived'.
  return {
    groupId: group.id,
    topicId: topic.id,
    status,
    revision: String(topic.revision),
    sortOrder,
    title: topic.title,
    description: topic.description,
    ...(topic.categoryName && { categoryName: topic.categoryName }),
    legacyDefault: false,
    canManage: canOperate,
    canOperate,
    canEditAccess: permissions.editAccess,
    canRead,
    canPost,
    membersCanViewProfiles: topic.membersCanViewProfiles,
    profile: topic.profile,
    permissions,
    governance: { moderatorLimit: topic.moderatorLimit },
    memberCount: members.size,
    ...(joined && { onlineCount: watchers.size }),
    visibility: access.read.mode === 'members' ? 'public' : 'private',
    template: topic.template,
    access,
    joined,
    canJoin,
    ...(canRead && !canPost && { postDeniedReason: status === 'active' ? 'policy' : 'archived' }),
    hasUnread: false,
    ...(canRead && describeUnread(topic.talk, person)),
    unreadUnknown: false,
    transportType: 'CHANNEL',
    transportTargetId: topic.id,
  };
}

/** The group's own conversation. */
export function describeGeneral(group: Group, { userId }: Person, now: number) {
  // Decides both canManage and canOperate. Access stays closed to editing even for managers, since
  // this conversation has no Topic whose access could change.
  const canOperate = group.isManager(userId, 'channels');
  return {
    groupId: group.id,
    topicId: 'general',
    status: 'active',
    revision: '1',
    sortOrder: 0,
    title: group.terms.name,
    description: '',
    legacyDefault: true,
    canManage: canOperate,
    canOperate,
    canEditAccess: false,
    canRead: true,
    canPost: group.canWrite(userId, now),
    memberCount: group.members.size,
    template: 'discussion',
    access: { read: EVERYBODY, post: EVERYBODY },
    hasUnread: false,
    unreadUnknown: false,
    transportType: 'GROUP',
    transportTargetId: group.id,
  };
}
