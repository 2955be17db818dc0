/*
 * Picks the component for a row of the search results by its kind: a section title, a message, a
 * group, or a person for the rest. It binds the shared actions to the row's own data, so the
 * components below get plain callbacks. On the way it adds what the row lacks, such as live
 * status, relations and the state of a running action.
 */
import '@/ui/i18n/messages/messageSearch';
import { useNativeImContactName } from '@/im/session/contacts/useNativeImContactRemarks';
import type { NativeImSearchRelations } from '@/im/session/contacts/useNativeImSearchRelations';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { isOnAir, type NativeImLiveStatus } from '../../chat-kit/useNativeImLiveStatus';
import { GroupResult } from './GroupResult';
import { MessageResult } from './MessageResult';
import type { SearchRow } from './searchRows';
import { UserResult } from './UserResult';
import type { useSearchActions } from './useSearchActions';

/**
 * Row defaults to the whole union; Person narrows it to the rows that have a user.
 */
interface NativeImSearchResultRowProps<Row extends SearchRow = SearchRow> {
  row: Row;
  query: string;
  live: NativeImLiveStatus;
  relations: NativeImSearchRelations;
  actions: ReturnType<typeof useSearchActions>;
}

export function NativeImSearchResultRow(props: NativeImSearchResultRowProps) {
  const { row, query, live, actions } = props;
  const t = useT();
  switch (row.kind) {
    case 'section':
      return (
        <Text bold accessibilityRole="header" className="pt-[16px] text-fg-secondary" style={TITLE}>
          {t(row.titleKey)}
        </Text>
      );
    case 'message':
      return (
        <MessageResult
          message={row.message}
          query={query}
          onOpen={() => actions.openMessage(row.message)}
        />
      );
    case 'group': {
      const { groupId, joinStatus } = row.group;
      // A status held in actions beats the one found by the search: 'pending' there shows as
      // pending whatever the result says. openGroup gets the merged group too, so the action
      // starts from the status that the row displays.
      const group = { ...row.group, joinStatus: actions.statuses.get(groupId) ?? joinStatus };
      return (
        <GroupResult
          group={group}
          query={query}
          live={live.rooms.some((room) => isOnAir(room) && room.sourceGroupId === groupId)}
          busy={actions.busyKey !== null}
          joining={actions.busyKey === groupId}
          onOpen={() => actions.openGroup(group)}
        />
      );
    }
    // row is passed again after the spread because the switch has narrowed the variable but not
    // props.row. A new kind without a user would fail to compile here.
    default:
      return <Person {...props} row={row} />;
  }
}

type PersonRow = Extract<SearchRow, { user: unknown }>;

/**
 * Needs to be a component of its own, since it calls a hook and a hook may not stand behind a case
 * of the switch.
 */
function Person(props: NativeImSearchResultRowProps<PersonRow>) {
  const { row, query, live, relations, actions } = props;
  // Two ids are at work: live status is looked up by userId, relations and their failures by
  // socialUid.
  const { user } = row;
  // An empty address gives way to publicUid.
  const name = useNativeImContactName({ ...user }, user.address || user.publicUid);
  return (
    <UserResult
      kind={row.kind}
      user={user}
      query={query}
      name={name}
      live={live.users.has(user.userId)}
      relationship={relations.relations.get(user.socialUid)}
      hasFailed={relations.failed.has(user.socialUid)}
      busy={actions.busyKey !== null}
      onOpen={() => actions.openUser(user)}
      onFollow={() => actions.follow(user, name)}
      onChat={() => actions.openChat(user)}
      onCopy={actions.copy}
    />
  );
}

const TITLE = { fontSize: 12, lineHeight: 18 };
