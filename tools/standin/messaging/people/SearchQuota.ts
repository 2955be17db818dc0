import { refusal } from '../../wallet-core/envelope';
import type { Person } from './People';

/** How many more times people may search the directory, each for themselves. */
export class SearchQuota {
  limit = 100;
  private readonly spent = new Map<Person, number>();

  spend(person: Person): void {
    if (this.remaining(person) === 0) throw refusal('You have searched too often today');
    this.spent.set(person, (this.spent.get(person) ?? 0) + 1);
  }

  remaining(person: Person): number {
    return Math.max(0, this.limit - (this.spent.get(person) ?? 0));
  }
}
