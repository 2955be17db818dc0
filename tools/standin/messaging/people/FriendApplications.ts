import { ApiCode, ApiRefusal } from '../../wallet-core/envelope';
import type { Notices } from './Notices';
import type { Person } from './People';
import type { Relationships } from './Relationships';

type Application = {
  readonly from: Person;
  readonly to: Person;
  readonly reasons: { reason: string }[];
  status: 'pending' | 'accepted' | 'refused';
};

/** Who wants to be whose friend. */
export class FriendApplications {
  private readonly applications: Application[] = [];

  constructor(
    private readonly relationships: Relationships,
    private readonly notices: Notices,
  ) {}

  apply(from: Person, to: Person, reason: string): void {
    if (this.relationships.blocks(to, from) || this.relationships.blocks(from, to)) {
      throw new ApiRefusal(403, ApiCode.permission, 'This person takes no applications from you');
    }
    const waiting = this.find(from, to);
    if (waiting) waiting.reasons.push({ reason });
    else this.applications.push({ from, to, reasons: [{ reason }], status: 'pending' });
    this.notices.send(to, {
      type: 'im.friend',
      title: from.nickname,
      body: reason || 'Wants to be your friend',
    });
  }

  decide(person: Person, from: Person, isAccepted: boolean): void {
    const application = this.find(from, person);
    if (!application) throw new ApiRefusal(404, ApiCode.missing, 'No such application');
    application.status = isAccepted ? 'accepted' : 'refused';
    if (isAccepted) this.relationships.befriend(person, from);
  }

  waitingFor(person: Person): number {
    return this.applications.filter(({ to, status }) => to === person && status === 'pending')
      .length;
  }

  listOf(person: Person) {
    return this.applications
      .filter(({ from, to }) => from === person || to === person)
      .map(({ from, to, reasons, status }) => ({
        otherUserId: from === person ? to.userId : from.userId,
        direction: from === person ? 'sent' : 'received',
        status,
        reasons,
      }));
  }

  private find(from: Person, to: Person): Application | undefined {
    return this.applications.find(
      (item) => item.from === from && item.to === to && item.status === 'pending',
    );
  }
}
