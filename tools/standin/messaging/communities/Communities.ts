/*
 * Holds the communities and their channels, threads and articles in memory, and hands them out
 * only after checking the person who asks, except for the plain lists and the talk lookup. A
 * channel is a topic of the community's group, so rights come from group membership and then from
 * the topic. Threads and articles are reached through the check of their channel. What is unknown
 * is answered with 404, and what is not allowed in a channel with 403.
 */
import { randomUUID } from 'node:crypto';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import { Talk } from '../topics/Talk';
import type { Topics } from '../topics/Topics';
import type { TopicTerms } from '../topics/topic';
import { topicRights } from '../topics/topicRights';
import type { Article, ArticleText, Channel, Community, Thread } from './community';

/** Groups that became communities, with all that their channels hold. */
export class Communities {
  readonly list: Community[] = [];
  readonly channels: Channel[] = [];
  /** The newest first, as are the articles. */
  readonly threads: Thread[] = [];
  readonly articles: Article[] = [];

  constructor(private readonly topics: Topics) {}

  /** A group that is one already stays as it is. */
  found(group: Group): Community {
    const held = this.list.find((community) => community.group === group);
    if (held) return held;
    const community = { id: newId('c'), group };
    this.list.push(community);
    return community;
  }

  addChannel(
    community: Community,
    creator: Person,
    kind: Channel['kind'],
    terms: Partial<TopicTerms> = {},
  ): Channel {
    const topic = this.topics.create(community.group, creator, terms);
    // Those in the group now join at once; whoever comes into the group later is added by rightsIn
    // on first use.
    for (const { person } of community.group.members.values()) topic.members.add(person);
    const channel = { community, kind, topic };
    this.channels.push(channel);
    return channel;
  }

  /** Begins with what its author has to say. */
  addThread(
    channel: Channel,
    author: Person,
    { title, body, tags = [] }: { title: string; body: string; tags?: string[] },
  ): Thread {
    const id = newId('h');
    // Rights are worked out whenever the talk calls this, so a later lock or archiving takes
    // effect without touching the talk. Managing content stays possible in a closed thread.
    const talk = new Talk(id, (person) => {
      const { canRead, canPost, permissions } = rightsIn(channel, person);
      const isOpen = !thread.locked && !thread.archived;
      return { canRead, canPost: canPost && isOpen, manageContent: permissions.manageContent };
    });
    const state = { resolved: false, locked: false, archived: false, revision: 1 };
    // The function given to the talk reads this constant, so it must not run before this line;
    // that is why the opening words are written only afterwards.
    const thread: Thread = { id, channel, author, talk, title, tags, ...state };
    // Written before the thread is listed, so if writing fails, no thread without its opening
    // words remains.
    talk.write(author, body);
    this.threads.unshift(thread);
    return thread;
  }

  addArticle(channel: Channel, author: Person, text: ArticleText): Article {
    // The first text is revision 1, since an article's revision number is the length of this list.
    const article = { id: newId('a'), channel, author, revisions: [text] };
    this.articles.unshift(article);
    return article;
  }

  communityFor({ userId }: Person, id: string): Community {
    const community = requireFound(this.list.find((each) => each.id === id));
    community.group.requireMember(userId);
    return community;
  }

  channelFor(person: Person, id: string): Channel {
    const channel = requireFound(this.channels.find(({ topic }) => topic.id === id));
    if (!rightsIn(channel, person).canRead) throw refuseInCommunity();
    return channel;
  }

  /** For whoever wants to add something to it. */
  posterIn(person: Person, id: string): Channel {
    const channel = this.channelFor(person, id);
    if (!rightsIn(channel, person).canPost) throw refuseInCommunity();
    return channel;
  }

  threadFor(person: Person, id: string): Thread {
    const thread = requireFound(this.threads.find((each) => each.id === id));
    // Called for its check alone: it throws if the person may not read the thread's channel.
    this.channelFor(person, thread.channel.topic.id);
    return thread;
  }

  articleFor(person: Person, id: string): Article {
    const article = requireFound(this.articles.find((each) => each.id === id));
    this.channelFor(person, article.channel.topic.id);
    // A hidden draft is answered as if it did not exist, so the answer does not reveal it to a
    // reader of the channel.
    return requireFound(this.isShown(article, person) ? article : undefined);
  }

  /** Drafts are only for those who write them or look after the channel. */
  isShown({ author, channel, revisions }: Article, person: Person): boolean {
    // Only the newest revision decides. An article with a published revision followed by a draft
    // is hidden from ordinary readers until a published one follows.
    const isOut = revisions.at(-1)?.status === 'published';
    return isOut || author === person || rightsIn(channel, person).permissions.manageContent;
  }

  /**
   * Checks no rights itself; the talk carries its own function for them.
   */
  findTalk(id: string): Talk | undefined {
    return this.threads.find((thread) => thread.id === id)?.talk;
  }
}

/** Whoever is in the group is in its community's channels. */
export function rightsIn({ topic }: Channel, person: Person) {
  // Must come first: it throws for people outside the group, who would otherwise be added to the
  // topic on the next line. Asking for rights therefore also changes the topic's members.
  topic.group.requireMember(person.userId);
  topic.members.add(person);
  return topicRights(topic, person);
}

/**
 * Returns the refusal and does not throw it, so callers write throw themselves.
 */
export function refuseInCommunity(): ApiRefusal {
  return new ApiRefusal(403, ApiCode.permission, 'Not allowed in this community');
}

/** A change names the version that it is based on. */
export function requireRevision(named: unknown, current: number): void {
  // Compared as text, so '3' from a request matches the number 3, while a request that names no
  // version is refused.
  if (String(named) === String(current)) return;
  throw new ApiRefusal(409, ApiCode.refused, 'Somebody else has changed it');
}

function requireFound<T>(found: T | undefined): T {
  if (found) return found;
  throw new ApiRefusal(404, ApiCode.missing, 'There is no such thing in any community');
}

function newId(letter: string): string {
  return letter + randomUUID().replaceAll('-', '');
}
