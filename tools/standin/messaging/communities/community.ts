/*
 * Describes what a community holds: channels that wrap topics of its group, and in them threads
 * and articles. Fields that are not readonly are those that may change after creation.
 */
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import type { Talk } from '../topics/Talk';
import type { Topic } from '../topics/topic';

/**
 * The constant tuple also gives Channel its kind type, so a word added here is allowed there too.
 */
export const CHANNEL_KINDS = [
  'text',
  'announcement',
  'forum',
  'articles',
  'media',
  'voice',
] as const;

export type Community = { readonly id: string; readonly group: Group };

/** A topic of the community's group that holds more than messages. */
export type Channel = {
  readonly community: Community;
  readonly topic: Topic;
  readonly kind: (typeof CHANNEL_KINDS)[number];
};

export type Thread = {
  readonly id: string;
  readonly channel: Channel;
  readonly author: Person;
  readonly talk: Talk;
  title: string;
  tags: string[];
  resolved: boolean;
  locked: boolean;
  archived: boolean;
  revision: number;
};

export type ArticleText = {
  title: string;
  body: string;
  status: 'draft' | 'published' | 'withdrawn';
};

/**
 * Has no status of its own: the newest revision's status counts for the whole article.
 */
export type Article = {
  readonly id: string;
  readonly channel: Channel;
  readonly author: Person;
  /** The newest one last; its number is its place. */
  readonly revisions: ArticleText[];
};
