/*
 * Reads one page of a list, whichever it is: `key` names the property that holds the items and
 * `parseItem` checks them.
 */
import { type SecurityField, securityList, securityObject, securityText } from './securityFields';

const MAX_ITEMS = 100;

/** What an open list has loaded so far. */
export interface SecurityListPage<Item> {
  items: readonly Item[];
  /** "" after the last page. */
  nextCursor: string;
}

export type SecurityListKey = 'devices' | 'sessions' | 'history' | 'events' | 'reviews';

export function parseSecurityPage<Item>(
  value: unknown,
  key: SecurityListKey,
  parseItem: SecurityField<Item>,
): SecurityListPage<Item> {
  // More than 100 items, or one that is refused, throws away the page as a whole.
  const record = securityObject(value);
  return {
    items: securityList(MAX_ITEMS, parseItem)(record[key]),
    nextCursor: securityText(1024)(record.nextCursor),
  };
}
