/*
 * Holds posts with their comments, likes and favourites in memory and sends a notice to those who
 * are mentioned. Lookups by id end in a 404 refusal when nothing matches, so the other methods can
 * use the result without checking it. Removal first finds the item and then compares its author
 * with the caller, by object identity. What a reader gets is built separately by the describing
 * functions, which replace Person objects with public fields.
 */
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Notices } from '../people/Notices';
import type { People, Person } from '../people/People';

type PostTerms = { content: string; mediaUrls?: readonly string[]; mentionSocialUids?: string[] };
export type SocialComment = { id: number; author: Person; content: string };
export type SocialPost = {
  id: number;
  author: Person;
  content: string;
  mediaUrls: readonly string[];
  /** The public ids of those who are mentioned. */
  mentions: readonly string[];
  createdAt: number;
  likes: Set<Person>;
  favorites: Set<Person>;
  /** The latest first. */
  comments: SocialComment[];
};

/** What people share with everybody. */
export class SocialFeed {
  /** The latest first. */
  posts: SocialPost[] = [];
  /** "post" or "comment" and its id, once for each report. */
  readonly reports: string[] = [];
  /**
   * Posts and comments draw from this one counter, so a post and a comment never share an id.
   */
  private lastId = 0;

  constructor(
    private readonly conditions: Conditions,
    private readonly people: People,
    private readonly notices: Notices,
  ) {}

  /** Whoever is mentioned hears of it. */
  publish(author: Person, terms: PostTerms): SocialPost {
    const { content, mediaUrls = [], mentionSocialUids = [] } = terms;
    const post: SocialPost = {
      id: this.nextId(),
      author,
      content,
      mediaUrls,
      mentions: mentionSocialUids,
      createdAt: this.conditions.now(),
      likes: new Set(),
      favorites: new Set(),
      comments: [],
    };
    // Adding at the front is what keeps the list latest first; nothing sorts it later. The post is
    // in the feed before the notices that name it go out.
    this.posts.unshift(post);
    this.mention(author, post, content, mentionSocialUids);
    return post;
  }

  /** For whoever tries the app by hand. */
  fill(count: number): void {
    const authors = this.people.list();
    for (let number = 1; number <= count; number += 1) {
      // Authors take turns, starting from the second: with three people, note 1 goes to index 1
      // and note 3 to index 0. With nobody in the list the index is NaN, the author is undefined
      // and nothing is published.
      const author = authors[number % authors.length];
      if (author) this.publish(author, { content: `Note ${number} from the hills` });
    }
  }

  comment(
    author: Person,
    postId: string | number,
    content: string,
    mentionSocialUids: readonly string[] = [],
  ): SocialComment {
    // Looked up first, so that an unknown post is refused before an id is used up or a notice
    // sent.
    const post = this.get(postId);
    const comment = { id: this.nextId(), author, content };
    post.comments.unshift(comment);
    this.mention(author, post, content, mentionSocialUids);
    return comment;
  }

  get(postId: string | number): SocialPost {
    // Ids are numbers here but text when they come from a path, so both sides are compared as
    // text. "7" finds post 7, while "07" does not.
    return this.posts.find(({ id }) => String(id) === String(postId)) ?? refuseMissing();
  }

  savedBy(person: Person): SocialPost[] {
    return this.posts.filter(({ favorites }) => favorites.has(person));
  }

  remove(person: Person, postId: string | number): void {
    const post = this.get(postId);
    requireAuthor(person, post.author);
    // A new array replaces the old one, so whoever kept the earlier list still sees the post; read
    // the field anew each time.
    this.posts = this.posts.filter((other) => other !== post);
  }

  removeComment(person: Person, commentId: string): void {
    const { post, comment } = this.findComment(commentId);
    requireAuthor(person, comment.author);
    post.comments = post.comments.filter((other) => other !== comment);
  }

  /**
   * A comment id does not tell its post, so the posts are searched in turn. The post is returned
   * as well because removal has to change its list.
   */
  findComment(commentId: string) {
    for (const post of this.posts) {
      const comment = post.comments.find(({ id }) => String(id) === commentId);
      if (comment) return { post, comment };
    }
    return refuseMissing();
  }

  /**
   * The counts are the same for whoever reads; only liked and favorited depend on the reader.
   */
  describe(post: SocialPost, reader: Person) {
    const { id, author, content, mediaUrls, createdAt, likes, favorites, comments } = post;
    return {
      id,
      ...describeAuthor(author),
      createdAt: new Date(createdAt).toISOString(),
      content,
      mediaUrls,
      likeCount: likes.size,
      commentCount: comments.length,
      favoriteCount: favorites.size,
      liked: likes.has(reader),
      favorited: favorites.has(reader),
    };
  }

  private mention(
    author: Person,
    post: SocialPost,
    body: string,
    socialUids: readonly string[],
  ): void {
    // For a comment, the body is the comment's text while postId still names the post it belongs
    // to. A uid listed twice gets two notices.
    for (const socialUid of socialUids) {
      const type = 'im.social.mention';
      const notice = { type, title: author.nickname, body, postId: String(post.id) };
      this.notices.send(this.people.getByPublicId(socialUid), notice);
    }
  }

  private nextId(): number {
    this.lastId += 1;
    return this.lastId;
  }
}

export function describeComment({ id, author, content }: SocialComment) {
  return { id, ...describeAuthor(author), content };
}

function describeAuthor({ socialUid, nickname, portraitUri }: Person) {
  return { authorSocialUid: socialUid, authorName: nickname, authorPortraitUri: portraitUri };
}

function requireAuthor(person: Person, author: Person): void {
  if (person !== author) throw new ApiRefusal(403, ApiCode.permission, 'Not yours');
}

/**
 * The return type never lets this stand after ?? without widening the type of the lookup.
 */
function refuseMissing(): never {
  throw new ApiRefusal(404, ApiCode.missing, 'It has been deleted');
}
