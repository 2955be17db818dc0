/*
 * Holds the topics of each group in memory and tells the desk whenever one is made or altered, or
 * their order changes. create ties a topic to its Talk, and change alters that same object in
 * place, so whoever holds a topic sees its new state. The lists are different: create and reorder
 * put a new array in the map, and an array taken from listOf earlier stays as it was.
 */
import { randomUUID } from 'node:crypto';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Group } from '../groups/Group';
import type { GroupDesk } from '../groups/GroupDesk';
import type { Person } from '../people/People';
import { Talk } from './Talk';
import type { Audience, PresenceReport, Region, Topic, TopicTerms } from './topic';
import { topicRights } from './topicRights';

const EVERYBODY: Audience = { mode: 'members', titleIds: [] };
const NOWHERE: Region = {
  countryCode: '',
  subdivisionCode: '',
  subdivisionName: '',
  cityCode: '',
  cityName: '',
};
/**
 * create copies this only one level deep, so topics made without their own access or profile share
 * these very objects. Replace such a part as a whole; altering it in place would alter it for the
 * others too.
 */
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
  /** What phones said about who looks at which topic, the oldest first. */
  readonly presence: PresenceReport[] = [];
  private readonly lists = new Map<Group, Topic[]>();
  /**
   * How often each group was reordered. A group without an entry counts as 0.
   */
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

  /** In whatever group it is. */
  find(topicId: string): Topic | undefined {
    return [...this.lists.values()].flat().find(({ id }) => id === topicId);
  }

  create(group: Group, creator: Person, terms: Partial<TopicTerms> = {}): Topic {
    // A UUID without its four hyphens has 32 characters, so an id has 33 with the leading t.
    const id = `t${randomUUID().replaceAll('-', '')}`;
    const topic: Topic = {
      ...USUAL_TERMS,
      ...terms,
      id,
      talk: new Talk(id, (person) => {
        // Reads topic only when called, which must not happen before the constant is assigned, so
        // Talk's constructor may not ask for rights. As change works on the same object, later
        // answers follow its new status and access.
        const { canRead, canPost, permissions } = topicRights(topic, person);
        return { canRead, canPost, manageContent: permissions.manageContent };
      }),
      group,
      status: 'active',
      revision: 1,
      version: 1,
      members: new Set([creator]),
      watchers: new Set(),
      muted: new Set(),
      kicked: new Set(),
      moderators: [],
      subscriptions: new Map(),
    };
    this.lists.set(group, [...this.listOf(group), topic]);
    this.tell(topic);
    return topic;
  }

  change(topic: Topic, changes: Partial<Topic>): void {
    // The new revision comes last and wins over one within changes. It is worked out before
    // anything is assigned: a topic at 1 goes to 2.
    Object.assign(topic, changes, { revision: topic.revision + 1 });
    this.tell(topic);
  }

  orderRevision(group: Group): string {
    return String(this.orders.get(group) ?? 0);
  }

  /** Those that are named change places among themselves. */
  reorder(group: Group, topicIds: string[]): void {
    // Looks up every id first, so an unknown one throws before the order is touched.
    const named = topicIds.map((id) => this.get(group, id));
    const places = named.values();
    // Walks the old list and hands the named topics, in their new order, to the places they held
    // together. With A, B, C, D and the ids of D and B, the second place gets D and the fourth
    // gets B: A, D, C, B.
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
