/*
 * Serves the threads of a community channel: listing, opening, reading and editing them. New
 * threads go through `posterIn` and `repeated.once`, while an edit changes the stored thread in
 * place and raises its `revision`, which the next edit must name.
 */
import {
  type Communities,
  refuseInCommunity,
  requireRevision,
  rightsIn,
} from '../communities/Communities';
import { describeThread } from '../communities/describeCommunity';
import { fieldsOf, flagIn, textIn, textsIn } from '../fields';
import type { RepeatedRequests } from '../RepeatedRequests';
import { pageNamed, pageOf } from './pageOf';
import type { Routes } from './route';

/** What people talk about in a forum. */
export function createCommunityThreadRoutes(
  communities: Communities,
  repeated: RepeatedRequests,
): Routes {
  return {
    'GET /community-channels/*/threads': (person, request, id = '') => {
      const channel = communities.channelFor(person, id);
      const filter = request.query.get('filter');
      const shown = communities.threads.filter((thread) => {
        // Archived threads appear under `archived` alone, resolved or not. `resolved` gives the
        // resolved ones still in use, and a missing or unknown filter gives the open ones.
        if (thread.channel !== channel) return false;
        if (filter === 'archived') return thread.archived;
        return !thread.archived && thread.resolved === (filter === 'resolved');
      });
      return pageNamed('threads', pageOf(shown, request), (each) => describeThread(each, person));
    },
    'POST /community-channels/*/threads': (person, request, id = '') => {
      const channel = communities.posterIn(person, id);
      const fields = fieldsOf(request);
      // Read before `once`, so a draft that fails its checks never reaches it.
      const draft = {
        title: textIn(fields, 'title', 120),
        body: textIn(fields, 'body', 4000),
        tags: textsIn(fields, 'tags', 5),
      };
      const thread = repeated.once(person, textIn(fields, 'requestId'), () =>
        communities.addThread(channel, person, draft),
      );
      return describeThread(thread, person);
    },
    'GET /community-threads/*': (person, _request, id = '') =>
      describeThread(communities.threadFor(person, id), person),
    'PATCH /community-threads/*': (person, request, id = '') => {
      const thread = communities.threadFor(person, id);
      const fields = fieldsOf(request);
      const isManager = rightsIn(thread.channel, person).permissions.manageContent;
      // Counts the presence of the field and not its value, so `locked: false` is moderation too.
      const isModeration = fields.locked !== undefined || fields.archived !== undefined;
      // Managers may change everything here. Authors may change the title, tags and `resolved` of
      // their own threads, but a request that also names `locked` or `archived` is refused whole.
      if (!isManager && (isModeration || thread.author !== person)) throw refuseInCommunity();
      requireRevision(fields.expectedRevision, thread.revision);
      for (const name of ['resolved', 'locked', 'archived'] as const) {
        if (fields[name] !== undefined) thread[name] = flagIn(fields, name);
      }
      if (fields.title !== undefined) thread.title = textIn(fields, 'title', 120);
      if (fields.tags !== undefined) thread.tags = textsIn(fields, 'tags', 5);
      // Goes up by one per request, however many fields it changed.
      thread.revision += 1;
      return describeThread(thread, person);
    },
  };
}
