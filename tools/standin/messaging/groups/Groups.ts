/*
 * Holds the groups by id and is where they are made, found and dropped. A group made by create
 * gets a random id and its owner as first member, while found takes a given id and leaves the
 * group without members. Lookups go through the same map, so a dismissed group is gone from all of
 * them at once.
 */
import { randomBytes } from 'node:crypto';
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';
import { Group, type GroupTerms } from './Group';

const USUAL_TERMS: GroupTerms = {
  name: 'Group',
  official: false,
  readOnly: false,
  visibility: 'public',
  joinPolicy: 'open',
};

/** All groups and who is in them; what people hear of it is told by `GroupDesk`. */
export class Groups {
  private readonly groups = new Map<string, Group>();

  constructor(private readonly conditions: Conditions) {}

  create(owner: Person, terms: Partial<GroupTerms> = {}): Group {
    const group = this.found(`g${randomBytes(16).toString('hex')}`, terms);
    group.add(owner, 'owner', this.conditions.now());
    return group;
  }

  /** A group that nobody owns, as the service's own are. */
  found(id: string, terms: Partial<GroupTerms>): Group {
    const number = String(100_000 + this.groups.size);
    // Given terms win over the usual ones, and the spread makes a new object, so changing one
    // group's terms doesn't alter the defaults.
    const group = new Group(id, number, { ...USUAL_TERMS, ...terms }, this.conditions.now());
    this.groups.set(id, group);
    return group;
  }

  find(id: string): Group | undefined {
    return this.groups.get(id);
  }

  get(id: string): Group {
    // For callers that need the group to exist; find gives undefined instead.
    const group = this.find(id);
    if (!group) throw new ApiRefusal(404, ApiCode.missing, 'Group not found');
    return group;
  }

  dismiss(group: Group): void {
    this.groups.delete(group.id);
  }

  list(): Group[] {
    return [...this.groups.values()];
  }

  listOf({ userId }: Person): Group[] {
    return this.list().filter(({ members }) => members.has(userId));
  }

  /** Public ones only. */
  search(text: string): Group[] {
    // Names match in part and in any case, but a number must match whole: "1000" doesn't find
    // 100000.
    const sought = text.toLowerCase();
    return this.list().filter(
      ({ number, terms }) =>
        terms.visibility === 'public' &&
        (number === text || terms.name.toLowerCase().includes(sought)),
    );
  }
}
