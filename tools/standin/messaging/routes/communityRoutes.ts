/*
 * Serves communities, their channels and people's subscriptions to them, and merges in the thread
 * and article routes so that one table covers it all. A channel rests on a topic, which holds its
 * terms, revision and subscriptions, so channel edits go through `topics.change`. `readTerms`
 * turns a request into partial terms for both creating and editing. What a person may see or
 * change in a channel is asked of `rightsIn`, and answers are shaped for the person asking.
 */
import {
  type Communities,
  refuseInCommunity,
  requireRevision,
  rightsIn,
} from '../communities/Communities';
import { CHANNEL_KINDS } from '../communities/community';
import { describeChannel, describeCommunity } from '../communities/describeCommunity';
import { choiceIn, type Fields, fieldsOf, flagIn, noteIn, textIn } from '../fields';
import type { Groups } from '../groups/Groups';
import type { RepeatedRequests } from '../RepeatedRequests';
import type { Topics } from '../topics/Topics';
import type { Audience, TopicTerms } from '../topics/topic';
import { createCommunityArticleRoutes } from './communityArticleRoutes';
import { createCommunityThreadRoutes } from './communityThreadRoutes';
import { pageNamed, pageOf } from './pageOf';
import type { Routes } from './route';

type CommunityParts = {
  groups: Groups;
  topics: Topics;
  communities: Communities;
  repeated: RepeatedRequests;
};

const AUDIENCES = ['members', 'moderators'] as const;
const NOTIFICATIONS = ['all', 'mentions', 'none'] as const;

/** Communities and their channels, with all that those hold. */
export function createCommunityRoutes(parts: CommunityParts): Routes {
  const { groups, topics, communities, repeated } = parts;
  return {
    ...createCommunityThreadRoutes(communities, repeated),
    ...createCommunityArticleRoutes(communities, repeated),
    'GET /communities/capabilities': () => ({ channelKinds: CHANNEL_KINDS, voiceEvents: true }),
    'GET /communities': (person, request) => {
      // Communities of groups the person is not in are left out without an error.
      const own = communities.list.filter(({ group }) => group.members.has(person.userId));
      return pageNamed('items', pageOf(own, request), (each) => describeCommunity(each, person));
    },
    'POST /communities': (person, request) => {
      const group = groups.get(textIn(fieldsOf(request), 'groupId'));
      group.requireManager(person.userId, 'channels');
      return describeCommunity(communities.found(group), person);
    },
    'GET /communities/*': (person, _request, id = '') =>
      describeCommunity(communities.communityFor(person, id), person),
    'GET /communities/*/channels': (person, request, id = '') => {
      const community = communities.communityFor(person, id);
      // Channels the person may not read are dropped before paging, so they leave no gaps in a
      // page.
      const shown = communities.channels.filter(
        (channel) => channel.community === community && rightsIn(channel, person).canRead,
      );
      return pageNamed('items', pageOf(shown, request), (each) => describeChannel(each, person));
    },
    'POST /communities/*/channels': (person, request, id = '') => {
      const community = communities.communityFor(person, id);
      community.group.requireManager(person.userId, 'channels');
      const fields = fieldsOf(request);
      const kind = choiceIn(fields, 'kind', CHANNEL_KINDS);
      // The result is not used: the call insists on a title, which `readTerms` treats as optional.
      // It stands before `once`, so a bad title is refused before anything is added.
      textIn(fields, 'title', 80);
      const channel = repeated.once(person, textIn(fields, 'requestId'), () =>
        communities.addChannel(community, person, kind, readTerms(fields)),
      );
      return describeChannel(channel, person);
    },
    'GET /community-channels/*': (person, _request, id = '') =>
      describeChannel(communities.channelFor(person, id), person),
    'PATCH /community-channels/*': (person, request, id = '') => {
      const channel = communities.channelFor(person, id);
      const { topic } = channel;
      const fields = fieldsOf(request);
      // Compared before the rights and the edit, so terms based on an older revision are not
      // written over newer ones.
      requireRevision(fields.revision, topic.revision);
      // Access is split off because it needs a different permission from the title and
      // description.
      const { access, ...profile } = readTerms(fields, topic);
      const { editAccess, editProfile } = rightsIn(channel, person).permissions;
      // The request passes or fails as a whole: someone who may edit just the profile can send a
      // title, but a title together with `posting` is refused and neither is stored.
      const isAllowed =
        (editAccess || !access) && (editProfile || Object.keys(profile).length === 0);
      if (!isAllowed) throw refuseInCommunity();
      // `access` is added only when the request touched it, so an undefined value cannot replace
      // what the topic holds.
      topics.change(topic, { ...profile, ...(access && { access }) });
      return describeChannel(channel, person);
    },
    'PUT /community-channels/*/subscription': (person, request, id = '') => {
      const { topic } = communities.channelFor(person, id);
      const fields = fieldsOf(request);
      const held = topic.subscriptions.get(person);
      // Starts from the held values or the defaults, then lays over them what was sent. A first
      // request with just `following: true` gives following with notifications for `all`.
      const subscription = {
        following: held?.following ?? false,
        notifications: held?.notifications ?? ('all' as const),
        ...(fields.following !== undefined && { following: flagIn(fields, 'following') }),
        ...(fields.notifications !== undefined && {
          notifications: choiceIn(fields, 'notifications', NOTIFICATIONS),
        }),
      };
      // `set` replaces the whole entry, so `pinned` has to be carried over here. It is not part of
      // the answer.
      topic.subscriptions.set(person, { pinned: held?.pinned ?? false, ...subscription });
      return subscription;
    },
  };
}

/** What a request says of a channel; `held` is how it was. */
function readTerms(fields: Fields, held?: TopicTerms): Partial<TopicTerms> {
  const { title, description, visibility, posting } = fields;
  // Builds a whole new audience from a mode, with no titles listed, so titles held before are not
  // carried along.
  const audience = (name: string): Audience => ({
    mode: choiceIn(fields, name, AUDIENCES),
    titleIds: [],
  });
  const everybody: Audience = { mode: 'members', titleIds: [] };
  // Access is stored as a pair, so the half a request leaves out must come from here. Changing
  // `visibility` alone keeps the held `post`; a new channel falls back to all members.
  const { read, post } = held?.access ?? { read: everybody, post: everybody };
  return {
    ...(title !== undefined && { title: textIn(fields, 'title', 80) }),
    ...(description !== undefined && { description: noteIn(fields, 'description') }),
    ...((visibility !== undefined || posting !== undefined) && {
      access: {
        read: visibility === undefined ? read : audience('visibility'),
        post: posting === undefined ? post : audience('posting'),
      },
    }),
  };
}
