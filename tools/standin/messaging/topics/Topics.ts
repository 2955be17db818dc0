import { randomUUID } from 'node:crypto';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Group } from '../groups/Group';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Person } from '../people/People';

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
  capabilities: string[];
  active: boolean;
  readonly appointedBy: Person;
  readonly appointedAt: number;
};

export type Topic = TopicTerms & {
  readonly id: string;
  readonly group: Group;
  status: 'active' | 'archived' | 'deleting' | 'closed';
  /** Of what is told of it, and of its life. */
  revision: number;
  version: number;
  /** When it is deleted, if it is to be. */
  deletedAt?: number;
  readonly members: Set<Person>;
  readonly watchers: Set<Person>;
  readonly muted: Set<Person>;
  readonly kicked: Set<Person>;
  readonly moderators: Moderator[];
};

const EVERYBODY: Audience = { mode: 'members', titleIds: [] };
const NOWHERE: Region = {
  countryCode: '',
  subdivisionCode: '',
  subdivisionName: '',
  cityCode: '',
  cityName: '',
};
const USUAL_TERMS: TopicTerms = {
  title: 'Topic',
  description: '',
  categoryName: '',
  template: 'discussion',
  access: { read: EVERYBODY, post: EVERYBODY },
  profile: { portraitUri: '', region: NOWHERE },
  moderatorLimit: 5,
  membersCanViewProfiles: true,
};

/** The topics of all groups beside their own conversation, in the order that their managers gave them. */
export class Topics {
  private readonly lists = new Map<Group, Topic[]>();
  private readonly orders = new Map<Group, number>();

  constructor(private readonly desk: GroupDesk) {}

  listOf(group: Group): Topic[] {
    return this.lists.get(group) ?? [];
  }

  get(group: Group, topicId: string): Topic {
    const topic = this.listOf(group).find(({ id }) => id === topicId);
    if (!topic) throw new ApiRefusal(404, ApiCode.missing, 'No such topic');
    return topic;
  }

  create(group: Group, creator: Person, terms: Partial<TopicTerms> = {}): Topic {
    const topic: Topic = {
      ...USUAL_TERMS,
      ...terms,
      id: `t${randomUUID().replaceAll('-', '')}`,
      group,
      status: 'active',
      revision: 1,
      version: 1,
      members: new Set([creator]),
      watchers: new Set(),
      muted: new Set(),
      kicked: new Set(),
      moderators: [],
    };
    this.lists.set(group, [...this.listOf(group), topic]);
    this.tell(topic);
    return topic;
  }

  change(topic: Topic, changes: Partial<Topic>): void {
    Object.assign(topic, changes, { revision: topic.revision + 1 });
    this.tell(topic);
  }

  orderRevision(group: Group): string {
    return String(this.orders.get(group) ?? 0);
  }

  /** Those that are named change places among themselves. */
  reorder(group: Group, topicIds: string[]): void {
    const named = topicIds.map((id) => this.get(group, id));
    const places = named.values();
    const next = this.listOf(group).map((topic) =>
      topicIds.includes(topic.id) ? (places.next().value ?? topic) : topic,
    );
    this.lists.set(group, next);
    this.orders.set(group, (this.orders.get(group) ?? 0) + 1);
    this.desk.announce(group, ['channels']);
  }

  private tell({ group, id, revision }: Topic): void {
    this.desk.announceTopic(group, id, String(revision));
  }
}
