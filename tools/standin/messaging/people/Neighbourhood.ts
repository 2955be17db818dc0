import type { LiveRooms } from '../live/LiveRooms';
import type { FriendApplications } from './FriendApplications';
import type { Notices } from './Notices';
import type { People, Person } from './People';
import type { Relationships } from './Relationships';

const NAMES = [
  ['Ana Costa', 'ana'],
  ['Ben Okafor', 'ben'],
  ['Chiara Russo', 'chiara'],
  ['Dara Lim', 'dara'],
  ['Elif Demir', 'elif'],
  ['Farid Haddad', 'farid'],
  ['Grace Kim', 'grace'],
  ['Hugo Martin', 'hugo'],
  ['陈小雨', 'xiaoyu'],
  ['林志明', 'zhiming'],
  ['Nguyễn Lan', 'lan'],
  ['สมชาย', 'somchai'],
] as const;

/** People to find for whoever tries the app by hand: some are friends, some follow, some would like to. */
export class Neighbourhood {
  private neighbours: readonly Person[] = [];
  private readonly met = new Set<Person>();

  constructor(
    private readonly people: People,
    private readonly relationships: Relationships,
    private readonly applications: FriendApplications,
    private readonly notices: Notices,
    private readonly live: LiveRooms,
  ) {}

  moveIn(roomCount: number): void {
    this.neighbours = NAMES.map(([nickname, handle]) =>
      Object.assign(this.people.add(nickname), { handle }),
    );
    for (let count = 0; count < roomCount; count += 1) this.openRoom(count);
  }

  /** Follows, and tells so. */
  follow(person: Person, other: Person): void {
    this.relationships.follow(person, other);
    this.notices.send(other, {
      type: 'im.follow',
      title: person.nickname,
      body: 'Follows you',
      userId: person.userId,
    });
  }

  meet(person: Person): void {
    if (this.met.has(person)) return;
    this.met.add(person);
    const [ana, ben, chiara, dara, elif, farid, grace] = this.neighbours;
    for (const friend of [ana, ben]) if (friend) this.relationships.befriend(friend, person);
    for (const follower of [chiara, dara])
      if (follower) this.relationships.follow(follower, person);
    if (elif) this.relationships.follow(person, elif);
    if (ana) this.live.start(ana, 'Good evening!');
    if (farid) this.applications.apply(farid, person, 'We met at the fair');
    if (grace) this.applications.apply(grace, person, '');
  }

  /** Every other one goes on air. */
  private openRoom(count: number): void {
    const host = this.neighbours[count % this.neighbours.length];
    const category = this.live.categories?.[count % 3];
    if (!host) return;
    const name = `${category?.nameEn ?? 'Anything'} with ${host.nickname}`;
    const room = this.live.create(host, { name, categoryId: category?.id });
    room.audience = { active: count * 3 + 2, viewers: count * 3 + 1 };
    if (count % 2 === 0) this.live.goOnAir(room);
  }
}
