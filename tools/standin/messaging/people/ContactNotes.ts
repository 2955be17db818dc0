import { invalidRequest } from '../../wallet-core/envelope';
import type { Person } from './People';

export type ContactNote = {
  readonly userId: string;
  readonly remark: string;
  readonly tags: readonly string[];
  readonly updatedAt: string;
};

const MAX_REMARK = 50;
const MAX_TAG = 20;

/** What people call others, and how they tag them: each for themselves. */
export class ContactNotes {
  private readonly notes = new Map<Person, Map<string, ContactNote>>();

  listOf(person: Person): ContactNote[] {
    return [...(this.notes.get(person)?.values() ?? [])];
  }

  note(person: Person, { userId }: Person, remark: string, tags: readonly string[] = []) {
    if (remark.length > MAX_REMARK || tags.some((tag) => tag.length > MAX_TAG)) {
      throw invalidRequest('The note is too long');
    }
    const notes = this.notes.get(person) ?? new Map<string, ContactNote>();
    const note = { userId, remark, tags, updatedAt: new Date().toISOString() };
    this.notes.set(person, notes.set(userId, note));
    return note;
  }
}
