/*
 * Works out what one person may do in a topic, from the group, the topic's terms and its sets of
 * people. Nothing is stored, so an answer holds only for the moment. The conditions build on each
 * other: whoever is admitted can join, whoever has joined can read, and posting asks for more
 * still.
 */
import type { Person } from '../people/People';
import type { Audience, Topic } from './topic';

/** What a person may do in a topic. Those who run the group's topics may do everything, its moderators a part. */
export function topicRights(topic: Topic, person: Person) {
  const { group, status, access, members, muted, kicked } = topic;
  const isManager = group.isManager(person.userId, 'channels');
  const delegate = topic.moderators.find((each) => each.person === person && each.active);
  const canOperate = isManager || delegate !== undefined;
  const isAllowed = (capability: string) =>
    isManager || delegate?.capabilities.includes(capability) === true;
  // Managers and active moderators fit every audience. The mode 'moderators' matches neither later
  // condition, so it admits nobody else.
  const fits = ({ mode, titleIds }: Audience) =>
    canOperate ||
    mode === 'members' ||
    (mode === 'titles' &&
      group.requireMember(person.userId).titles.some(({ titleId }) => titleIds.includes(titleId)));
  // Being kicked is tested outside fits, so it shuts out operators too.
  const isAdmitted = fits(access.read) && !kicked.has(person);
  // Someone who loses the needed title stays in members but no longer counts as joined; with the
  // title back, they have joined again without asking.
  const joined = members.has(person) && isAdmitted;
  const isPoster = joined && fits(access.post) && !muted.has(person) && !group.isClosed;
  // An archived topic can still be read by those who joined, but takes no posts and no new
  // members.
  return {
    canOperate,
    canRead: joined && status !== 'closed',
    canPost: isPoster && status === 'active',
    joined,
    canJoin: !joined && isAdmitted && status === 'active',
    permissions: {
      manageContent: isAllowed('content'),
      editProfile: isAllowed('profile'),
      editAccess: isAllowed('access'),
      manageModerators: isManager,
      manageLifecycle: isManager,
    },
    source: sourceOf(topic, person, delegate !== undefined),
  };
}

function sourceOf({ group }: Topic, { userId }: Person, isDelegate: boolean) {
  // The role in the group comes first: an admin who also moderates this topic is a 'group_admin'.
  const { role } = group.requireMember(userId);
  if (role === 'owner') return 'owner';
  if (role === 'admin') return 'group_admin';
  return isDelegate ? 'channel_delegate' : 'member';
}
