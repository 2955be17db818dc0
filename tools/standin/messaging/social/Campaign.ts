/*
 * Keeps two maps by person, the number of invitations and the chosen frame key, and works out
 * ranks, frames and the leaderboard from them at each read. Nothing derived is stored, so a new
 * count shows in whatever is described next. People are map keys and are compared by identity, so
 * callers must pass the same Person object each time.
 */
import type { Conditions } from '../../conditions';
import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Person } from '../people/People';

const DAY = 24 * 60 * 60_000;
const NEWCOMER_DAYS = 10;
const LEGENDARY_RANKS = 3;

/** Who has invited how many people, and which avatar frames that earns. */
export class Campaign {
  /** "upcoming", "active" or "ended"; the service may add others. */
  phase = 'active';
  private readonly invites = new Map<Person, number>();
  private readonly worn = new Map<Person, string>();

  constructor(private readonly conditions: Conditions) {}

  /** Says how many valid invitations somebody has. */
  credit(person: Person, count: number): void {
    // Replaces the earlier count: 3 and then 2 leaves 2, not 5.
    this.invites.set(person, count);
  }

  wear(person: Person, frameKey: string): void {
    // An unknown key finds no frame and is refused like a locked one. The lock is checked only at
    // this moment, so a frame once chosen stays chosen if the rank falls later.
    const frame = Object.values(this.framesOf(person)).find(({ key }) => key === frameKey);
    if (!frame?.unlocked) throw new ApiRefusal(403, ApiCode.permission, 'This frame is locked');
    this.worn.set(person, frameKey);
  }

  /** "" for somebody without a frame. */
  wornBy(person: Person): string {
    return this.worn.get(person) ?? '';
  }

  describe(person: Person) {
    return {
      campaign: { phase: this.phase },
      validInviteCount: this.countOf(person),
      leaderboardRank: this.rankOf(person),
      invitationCode: person.publicUid,
      selectedAvatarFrame: this.wornBy(person),
      ...this.framesOf(person),
    };
  }

  describeLeaderboard() {
    return this.ranked().map((person, index) => ({
      rank: index + 1,
      publicUid: person.publicUid,
      maskedAddress: `${person.address.slice(0, 6)}…${person.address.slice(-4)}`,
      validInviteCount: this.countOf(person),
    }));
  }

  private framesOf(person: Person) {
    const rank = this.rankOf(person);
    // The bound is inclusive: permanent(5) is unlocked at 5 invitations and locked at 4.
    const permanent = (requiredInviteCount: number) => ({
      key: `invite-${requiredInviteCount}`,
      name: `Host of ${requiredInviteCount}`,
      requiredInviteCount,
      unlocked: this.countOf(person) >= requiredInviteCount,
    });
    // Rank 0 means no invitations, so the legendary frame needs the lower bound too; "at most 3"
    // alone would unlock it for everybody unranked.
    return {
      newcomerFrame: {
        key: 'newcomer-10d',
        name: 'Newcomer',
        unlocked: true,
        expiresAt: new Date(this.conditions.now() + NEWCOMER_DAYS * DAY).toISOString(),
      },
      avatarFrame5: permanent(5),
      avatarFrame50: permanent(50),
      legendaryFrame: {
        key: 'legendary-top3',
        name: 'Legend',
        unlocked: rank > 0 && rank <= LEGENDARY_RANKS,
      },
    };
  }

  private countOf(person: Person): number {
    return this.invites.get(person) ?? 0;
  }

  /** 0 for somebody without invitations. */
  private rankOf(person: Person): number {
    // indexOf gives -1 for a person who is not ranked, which the addition turns into 0.
    return this.ranked().indexOf(person) + 1;
  }

  private ranked(): Person[] {
    const people = [...this.invites.keys()].filter((person) => this.countOf(person) > 0);
    // The filter has made a new array, so sorting in place is harmless. The sort is stable: equal
    // counts keep the order of first credit and still get different ranks, so 7, 4 and 4 rank 1, 2
    // and 3.
    return people.sort((one, other) => this.countOf(other) - this.countOf(one));
  }
}
