/*
 * Describes a topic and what belongs to it. TopicTerms is the part that a request can set, and
 * Topic adds identity, state and the people in it. People are kept as Person objects in sets and
 * maps, which compare by identity, so a lookup needs the same object and not an equal copy.
 */
import type { Group } from '../groups/Group';
import type { Person } from '../people/People';
import type { Talk } from './Talk';

/**
 * titleIds matter only in the mode 'titles', where one of them is enough.
 */
export type Audience = { mode: 'members' | 'moderators' | 'titles'; titleIds: string[] };

export type Region = {
  countryCode: string;
  subdivisionCode: string;
  subdivisionName: string;
  cityCode: string;
  cityName: string;
};

export type TopicTerms = {
  title: string;
  description: string;
  categoryName: string;
  template: 'discussion' | 'announcement' | 'staff' | 'identity';
  access: { read: Audience; post: Audience };
  profile: { portraitUri: string; region: Region };
  moderatorLimit: number;
  membersCanViewProfiles: boolean;
};

export type Moderator = {
  readonly person: Person;
  /**
   * topicRights looks for 'content', 'profile' and 'access' here.
   */
  capabilities: string[];
  /**
   * While false, the entry stays in the list but gives no rights.
   */
  active: boolean;
  readonly appointedBy: Person;
  readonly appointedAt: number;
};

/** How somebody follows a topic. */
export type Subscription = {
  following: boolean;
  pinned: boolean;
  notifications: 'all' | 'mentions' | 'none';
};

export type PresenceReport = {
  readonly person: Person;
  readonly topicId: string;
  readonly state: 'foreground' | 'background';
  readonly observedAt: number;
};

export type Topic = TopicTerms & {
  readonly id: string;
  readonly talk: Talk;
  readonly group: Group;
  /**
   * Only 'active' allows posting and joining; reading ends with 'closed'.
   */
  status: 'active' | 'archived' | 'deleting' | 'closed';
  /** Of what is told of it, and of its life. */
  revision: number;
  /**
   * Starts at 1 like revision, but Topics.change doesn't raise it by itself.
   */
  version: number;
  /** When it is deleted, if it is to be. */
  deletedAt?: number;
  readonly members: Set<Person>;
  /**
   * Their number is shown as onlineCount, to those who have joined.
   */
  readonly watchers: Set<Person>;
  readonly muted: Set<Person>;
  readonly kicked: Set<Person>;
  readonly moderators: Moderator[];
  readonly subscriptions: Map<Person, Subscription>;
};
