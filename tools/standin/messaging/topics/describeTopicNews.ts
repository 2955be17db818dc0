/*
 * Sums up a group's topics for one person: how many are readable, their unread messages together,
 * and the newest message among them. Topics that the person can't read are dropped first, so they
 * add to neither count.
 */
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import { describeTalkMessage } from './describeTalk';
import type { Topics } from './Topics';
import { topicRights } from './topicRights';

/** What the list of conversations tells a member of the group's topics. */
export function describeTopicNews(topics: Topics, group: Group, person: Person) {
  const readable = topics.listOf(group).filter((topic) => topicRights(topic, person).canRead);
  const news = readable.flatMap(({ id, title, talk }) => {
    const { latest } = talk.sideOf(person);
    // The empty array drops topics without a latest message, so the sort has a sentAt on both
    // sides.
    return latest ? [{ id, title, talk, latest }] : [];
  });
  // When there is no news, newest is undefined and latestTopic is left out.
  const [newest] = news.sort((one, other) => other.latest.sentAt - one.latest.sentAt);
  return {
    topicsCount: readable.length,
    topicsUnreadCount: readable.reduce((sum, { talk }) => sum + talk.sideOf(person).unread, 0),
    ...(newest && {
      latestTopic: {
        id: newest.id,
        title: newest.title,
        latest: describeTalkMessage(newest.talk, newest.latest, person, 'CHANNEL'),
      },
    }),
  };
}
