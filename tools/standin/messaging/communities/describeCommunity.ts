/*
 * Turns communities, channels, threads and articles into the plain objects that the app reads,
 * with flags for what the given person may do. Apart from the community itself, each description
 * asks for the person's rights in the channel, which throws for somebody outside the group.
 */
import type { Person } from '../people/People';
import { rightsIn } from './Communities';
import type { Article, Channel, Community, Thread } from './community';

export function describeCommunity({ id, group }: Community, { userId }: Person) {
  return {
    communityId: id,
    groupId: group.id,
    title: group.terms.name,
    description: group.announcement,
    canManage: group.isManager(userId, 'channels'),
  };
}

export function describeChannel(channel: Channel, person: Person) {
  const { community, kind, topic } = channel;
  const { canOperate, canPost, permissions } = rightsIn(channel, person);
  // Readers and writers are told apart in two words only: any mode other than members is shown as
  // moderators.
  const audienceOf = (mode: string) => (mode === 'members' ? mode : 'moderators');
  // A person without a subscription is shown as not following, with notifications set to all.
  const { following = false, notifications = 'all' } = topic.subscriptions.get(person) ?? {};
  return {
    channelId: topic.id,
    communityId: community.id,
    title: topic.title,
    description: topic.description,
    kind,
    status: topic.status,
    visibility: audienceOf(topic.access.read.mode),
    posting: audienceOf(topic.access.post.mode),
    revision: String(topic.revision),
    canManage: canOperate,
    canPost,
    permissions,
    legacyDefault: false,
    subscription: { following, notifications },
  };
}

export function describeThread(thread: Thread, person: Person) {
  const { id, channel, author, title, tags, resolved, locked, archived, revision } = thread;
  // Posting rights alone do not allow a reply: a locked or archived thread takes none, even from
  // its author. The thread's talk applies the same rule.
  const { canPost, permissions } = rightsIn(channel, person);
  return {
    threadId: id,
    channelId: channel.topic.id,
    communityId: channel.community.id,
    title,
    tags,
    resolved,
    locked,
    archived,
    revision,
    canEdit: author === person || permissions.manageContent,
    canReply: canPost && !locked && !archived,
  };
}

export function describeArticle({ id, channel, author, revisions }: Article, person: Person) {
  const { permissions } = rightsIn(channel, person);
  // The newest revision gives title, body and status. With three revisions the third one's text
  // goes out, and revision is 3. Whether the person may see a draft is not asked here, so callers
  // check that first.
  return {
    ...revisions.at(-1),
    revision: revisions.length,
    articleId: id,
    channelId: channel.topic.id,
    canEdit: author === person || permissions.manageContent,
  };
}
