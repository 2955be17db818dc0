/*
 * Turns the separate results of a search into one flat list in which title rows and result rows
 * alternate. Users are split by how the query matches them, then follow in fixed order: uid hits,
 * other users, groups, address hits, messages. `section` puts the title in front of each part and
 * drops parts without rows, so the list is empty when nothing was found.
 */
import type { MessageSearchGroup, MessageSearchUser } from '@/im/model/contacts/searchRecords';
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import type { MessageKey } from '@/ui/i18n/messageKeys';

export type SearchRow =
  | { readonly kind: 'section'; readonly key: string; readonly titleKey: MessageKey }
  | { readonly kind: UserRowKind; readonly key: string; readonly user: MessageSearchUser }
  | { readonly kind: 'group'; readonly key: string; readonly group: MessageSearchGroup }
  | { readonly kind: 'message'; readonly key: string; readonly message: NativeImMessage };

/** Whether somebody was found by their public uid, by their address or otherwise. */
export type UserRowKind = 'uid' | 'user' | 'address';

interface SearchResults {
  readonly query: string;
  readonly users: readonly MessageSearchUser[];
  readonly groups: readonly MessageSearchGroup[];
  readonly matches: readonly NativeImMessage[];
}

/** Only these are looked for as addresses; shorter digits may stand in any name. */
const ADDRESS_QUERY = /^(0x|[a-z0-9]{15})/;

/** All results in one list, each kind under its title. */
export function buildSearchRows(results: SearchResults): readonly SearchRow[] {
  const { query, users, groups, matches } = results;
  // Lower case on both sides makes uid and address matches blind to case; the address pattern also
  // relies on it, as it knows no capitals.
  const sought = query.toLowerCase();
  // The whole uid must match: "123" doesn't find "1234" here, and that user lands among the other
  // users.
  const isByUid = ({ publicUid }: MessageSearchUser) =>
    publicUid !== '' && publicUid.toLowerCase() === sought;
  // A query counts as an address if it starts with "0x" or with fifteen letters or digits. It may
  // then match anywhere in the address, not just at its start.
  const isByAddress = ({ address }: MessageSearchUser) =>
    address !== '' && ADDRESS_QUERY.test(sought) && address.toLowerCase().includes(sought);
  // The kind is part of the key because a user can match by uid and by address at once and then
  // appears in both sections; the bare id would give two rows the same key.
  const userRows = (kind: UserRowKind, titleKey: MessageKey, found: typeof users) =>
    section(
      `${kind}-section`,
      titleKey,
      found.map((user) => ({ kind, key: `${kind}-${user.userId}`, user })),
    );
  // The middle filter is the negation of both tests, so each user gets into at least one section.
  return [
    ...userRows('uid', 'social.messageUpgradeUidResults', users.filter(isByUid)),
    ...userRows(
      'user',
      'social.messageUpgradeContacts',
      users.filter((user) => !isByUid(user) && !isByAddress(user)),
    ),
    ...section(
      'groups-section',
      'social.messageUpgradeGroups',
      groups.map((group) => ({ kind: 'group', key: `group-${group.groupId}`, group })),
    ),
    ...userRows('address', 'social.messageUpgradeAddressResults', users.filter(isByAddress)),
    ...section(
      'messages-section',
      'social.messageUpgradeMessages',
      matches.map((message) => ({
        kind: 'message',
        key: ['message', message.conversationKind, message.targetId, message.id].join('-'),
        message,
      })),
    ),
  ];
}

function section(
  key: string,
  titleKey: MessageKey,
  rows: readonly SearchRow[],
): readonly SearchRow[] {
  // The key of the title must differ from all row keys, as both end up in the same list.
  return rows.length > 0 ? [{ kind: 'section', key, titleKey }, ...rows] : [];
}
