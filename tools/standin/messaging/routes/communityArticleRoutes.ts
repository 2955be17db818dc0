/*
 * Serves the articles of a community channel, from draft to published or withdrawn, along with
 * their history. An article's text lives in its `revisions`: creating one supplies the first text,
 * and an edit appends another instead of overwriting. The last entry is therefore the current text
 * and status, and the length of the list serves as the revision number.
 */
import {
  type Communities,
  refuseInCommunity,
  requireRevision,
  rightsIn,
} from '../communities/Communities';
import { describeArticle } from '../communities/describeCommunity';
import { choiceIn, type Fields, fieldsOf, noteIn, textIn } from '../fields';
import type { RepeatedRequests } from '../RepeatedRequests';
import { pageNamed, pageOf } from './pageOf';
import type { Routes } from './route';

const MAX_BODY = 32_768;

/** What people write for a channel, with all its earlier versions. */
export function createCommunityArticleRoutes(
  communities: Communities,
  repeated: RepeatedRequests,
): Routes {
  return {
    'GET /community-channels/*/articles': (person, request, id = '') => {
      const channel = communities.channelFor(person, id);
      const scope = request.query.get('scope');
      const shown = communities.articles.filter((article) => {
        // Tested before the scope, so even `all` lists just what this person may see.
        if (article.channel !== channel || !communities.isShown(article, person)) return false;
        if (scope === 'mine') return article.author === person;
        // Without a scope the newest revision decides: an article published and later withdrawn
        // drops out, though an older revision still says published.
        return scope === 'all' || article.revisions.at(-1)?.status === 'published';
      });
      return pageNamed('articles', pageOf(shown, request), (each) => describeArticle(each, person));
    },
    'POST /community-channels/*/articles': (person, request, id = '') => {
      const channel = communities.posterIn(person, id);
      const fields = fieldsOf(request);
      const text = { ...readText(fields), status: 'draft' as const };
      const article = repeated.once(person, textIn(fields, 'requestId'), () =>
        communities.addArticle(channel, person, text),
      );
      return describeArticle(article, person);
    },
    'GET /community-articles/*': (person, _request, id = '') =>
      describeArticle(communities.articleFor(person, id), person),
    'PATCH /community-articles/*': (person, request, id = '') => {
      const article = communities.articleFor(person, id);
      const { author, channel, revisions } = article;
      if (author !== person && !rightsIn(channel, person).permissions.manageContent)
        throw refuseInCommunity();
      const fields = fieldsOf(request);
      // With three revisions the caller must send 3, and the push below makes it 4.
      requireRevision(fields.expectedRevision, revisions.length);
      // An edit that names no status keeps the last one, so a draft stays a draft. A request can
      // choose just the two listed, so none leads back to draft.
      const status =
        fields.status === undefined
          ? (revisions.at(-1)?.status ?? 'draft')
          : choiceIn(fields, 'status', ['published', 'withdrawn']);
      revisions.push({ ...readText(fields), status });
      return describeArticle(article, person);
    },
    'GET /community-articles/*/revisions': (person, request, id = '') => {
      const { revisions } = communities.articleFor(person, id);
      // Numbered before reversing, so three revisions come out as 3, 2, 1. `map` makes a new
      // array, which keeps `reverse` away from the stored order.
      const history = revisions.map((text, index) => ({ ...text, revision: index + 1 })).reverse();
      return pageNamed('revisions', pageOf(history, request), (each) => each);
    },
  };
}

function readText(fields: Fields) {
  return { title: noteIn(fields, 'title', 120), body: noteIn(fields, 'body', MAX_BODY) };
}
