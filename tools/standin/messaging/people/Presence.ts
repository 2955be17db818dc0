import type { Conditions } from '../../conditions';
import type { Person } from './People';

export type Report = { isInFront: boolean; observedAt: number; heardAt: number };

/** Nobody counts as online who hasn't said so lately. */
const LASTS = 90_000;

export class Presence {
  private readonly reports = new Map<Person, Report>();

  constructor(private readonly conditions: Conditions) {}

  /** Reports may overtake each other: the one observed last counts. */
  report(person: Person, isInFront: boolean, observedAt: number): void {
    if (observedAt <= (this.reports.get(person)?.observedAt ?? 0)) return;
    this.reports.set(person, { isInFront, observedAt, heardAt: this.conditions.now() });
  }

  /** What a person's phone said last. */
  latestOf(person: Person): Report | undefined {
    return this.reports.get(person);
  }

  isOnline(person: Person): boolean {
    const report = this.latestOf(person);
    return report?.isInFront === true && this.conditions.now() - report.heardAt < LASTS;
  }
}
