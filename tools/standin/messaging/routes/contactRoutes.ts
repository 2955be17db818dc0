/*
 * Lets people keep a remark and tags for others: the GET pages through the caller's own notes, and
 * the PUT lays what was sent over the note already held.
 */
import { fieldsOf, noteIn, textsIn } from '../fields';
import type { ContactNotes } from '../people/ContactNotes';
import type { People } from '../people/People';
import { pageOf } from './pageOf';
import type { Routes } from './route';

const MAX_TAGS = 10;

/** People's own names and tags for others. */
export function createContactRoutes(people: People, notes: ContactNotes): Routes {
  return {
    'GET /social/contacts/metadata': (person, request) => {
      const { items, next } = pageOf(notes.listOf(person), request);
      // A `next` of 0 means there is no further page, and becomes an empty cursor.
      return { contacts: items, hasMore: next > 0, nextCursor: next > 0 ? String(next) : '' };
    },
    'PUT /social/contacts/*/metadata': (person, request, userId) => {
      const other = people.get(userId);
      const known = notes.listOf(person).find((note) => note.userId === userId);
      const fields = fieldsOf(request);
      // Tests for the key and not its value, so an absent field keeps what was noted while one
      // sent empty is still read as the new value.
      const remark = 'remark' in fields ? noteIn(fields, 'remark') : known?.remark;
      const tags = 'tags' in fields ? textsIn(fields, 'tags', MAX_TAGS) : known?.tags;
      return { contact: notes.note(person, other, remark ?? '', tags) };
    },
  };
}
