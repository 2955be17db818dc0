/*
 * Reads and changes one person's subscription to a topic, kept in the topic's own map by person.
 * Both routes pass topicFor, which lets only members of the group through.
 */
import { choiceIn, fieldsOf, flagIn } from '../fields';
import type { Groups } from '../groups/Groups';
import type { Person } from '../people/People';
import type { Topics } from '../topics/Topics';
import type { Subscription } from '../topics/topic';
import type { Routes } from './route';

/**
 * Given out while a person has stored nothing, and shared by all of them, so it must not be
 * altered in place; the PUT route copies it.
 */
const USUAL: Subscription = { following: false, pinned: false, notifications: 'all' };
const NOTIFICATIONS = ['all', 'mentions', 'none'] as const;

/** How people follow topics. */
export function createTopicSubscriptionRoutes(groups: Groups, topics: Topics): Routes {
  const topicFor = (person: Person, groupId: string, topicId: string) => {
    const topic = topics.get(groups.get(groupId), topicId);
    topic.group.requireMember(person.userId);
    return topic;
  };

  return {
    'GET /groups/*/topics/*/subscription': (person, _request, groupId = '', topicId = '') =>
      topicFor(person, groupId, topicId).subscriptions.get(person) ?? USUAL,
    'PUT /groups/*/topics/*/subscription': (person, request, groupId = '', topicId = '') => {
      const { subscriptions } = topicFor(person, groupId, topicId);
      const fields = fieldsOf(request);
      const has = (name: string) => fields[name] !== undefined;
      // Later spreads win: the usual values or the stored ones come first, then the fields sent.
      // Sending only pinned: false changes that one and keeps the rest.
      const subscription: Subscription = {
        ...(subscriptions.get(person) ?? USUAL),
        ...(has('following') && { following: flagIn(fields, 'following') }),
        ...(has('pinned') && { pinned: flagIn(fields, 'pinned') }),
        ...(has('notifications') && {
          notifications: choiceIn(fields, 'notifications', NOTIFICATIONS),
        }),
      };
      subscriptions.set(person, subscription);
      return subscription;
    },
  };
}
