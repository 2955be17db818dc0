/*
 * Connects HTTP requests to the feed: each handler reads and bounds its input, calls the feed, and
 * describes the result for the person asking. Handlers do not check for missing items themselves,
 * since the feed's lookups throw the refusal. Likes and favourites share one handler factory, and
 * both kinds of report share one function.
 */
import { countIn, fieldsOf, noteIn, queryOf, textIn, textsIn } from '../fields';
import { pageNamed, pageOf } from '../routes/pageOf';
import type { Route, Routes } from '../routes/route';
import { describeComment, type SocialFeed, type SocialPost } from './SocialFeed';

const MAX_TEXT = 2000;
const MAX_FILES = 9;
const MAX_MENTIONS = 50;

/** Posts and what people do with them; their files go up by the route of favourites. */
export function createFeedRoutes(feed: SocialFeed): Routes {
  // Builds a route from a change to a post. The post is described after the change, so the answer
  // already has the new count. As likes and favourites are sets, repeating a request leaves the
  // count as it was.
  const changeRoute =
    (change: (post: SocialPost, person: Parameters<Route>[0]) => void): Route =>
    (person, _request, postId = '') => {
      const post = feed.get(postId);
      change(post, person);
      return feed.describe(post, person);
    };
  // Callers look the item up while they build the text, so a report on an unknown id is refused
  // before anything is noted. Repeated reports are each kept, as "post 12" or "comment 13".
  const report = (what: string) => {
    feed.reports.push(what);
    return {};
  };
  return {
    'GET /social/posts': (person, request) =>
      pageNamed('posts', pageOf(feed.posts, request), (post) => feed.describe(post, person)),
    'POST /social/posts': (person, request) => {
      const fields = fieldsOf(request);
      const mediaUrls = textsIn(fields, 'mediaUrls', MAX_FILES);
      // Only the reader of the text differs: a post with at least one file has it read by noteIn,
      // a post without files by textIn.
      const content = mediaUrls.length > 0 ? noteIn : textIn;
      const post = feed.publish(person, {
        content: content(fields, 'content', MAX_TEXT),
        mediaUrls,
        mentionSocialUids: textsIn(fields, 'mentionSocialUids', MAX_MENTIONS),
      });
      return feed.describe(post, person);
    },
    'GET /social/posts/*': (person, _request, id = '') => feed.describe(feed.get(id), person),
    'DELETE /social/posts/*': (person, _request, id = '') => {
      feed.remove(person, id);
      return {};
    },
    'POST /social/posts/*/like': changeRoute(({ likes }, person) => likes.add(person)),
    'DELETE /social/posts/*/like': changeRoute(({ likes }, person) => likes.delete(person)),
    'POST /social/posts/*/favorite': changeRoute(({ favorites }, person) => favorites.add(person)),
    'DELETE /social/posts/*/favorite': changeRoute(({ favorites }, person) =>
      favorites.delete(person),
    ),
    'POST /social/posts/*/report': (_person, _request, id = '') =>
      report(`post ${feed.get(id).id}`),
    'GET /social/posts/*/comments': (_person, request, id = '') => {
      const query = queryOf(request);
      // Offset 40 with limit 20 gives slice(40, 60). An offset beyond the end gives an empty list,
      // not a refusal.
      const offset = countIn(query, 'offset', 0, Number.MAX_SAFE_INTEGER);
      const end = offset + countIn(query, 'limit', 20, 100);
      return { comments: feed.get(id).comments.slice(offset, end).map(describeComment) };
    },
    'POST /social/posts/*/comments': (person, request, id = '') => {
      const fields = fieldsOf(request);
      // The fields are all read before the feed is called, so input that makes a reader throw
      // leaves no comment behind.
      const mentioned = textsIn(fields, 'mentionSocialUids', MAX_MENTIONS);
      return describeComment(feed.comment(person, id, textIn(fields, 'content'), mentioned));
    },
    'DELETE /social/comments/*': (person, _request, id = '') => {
      feed.removeComment(person, id);
      return {};
    },
    'POST /social/comments/*/report': (_person, _request, id = '') =>
      report(`comment ${feed.findComment(id).comment.id}`),
  };
}
