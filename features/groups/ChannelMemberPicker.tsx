/*
 * Searches the members of a group page by page and reports the chosen one to the parent. Typing
 * only edits the query; pressing the search button turns it into a search, and that search drives
 * the loading. The parent holds the selection, while query, search and search count live here.
 * Editing the text or searching again takes back an earlier choice, so nobody stays selected who
 * isn't in the current results.
 */
import '@/ui/i18n/messages/channelGovernance';
import '@/ui/i18n/messages/groupSettings';
import { useState } from 'react';
import { isValidGroupMemberSearchQuery } from '@/im/model/groups/groupMembers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { type ImGroupMemberPage, listImGroupMemberPage } from '@/im/requests/groups/members';
import { useCommunityResource } from '@/im/session/topics/useCommunityResource';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Box } from '@/ui/toolkit/Box';
import { CommunityError } from './CommunityError';
import { CommunityField } from './CommunityField';
import { channelMemberLabel } from './topics/channelMemberLabel';
import { PersonChoice } from './topics/PersonChoice';

interface ChannelMemberPickerProps {
  groupId: string;
  /** Tells pickers of one group apart. */
  scope: string;
  disabled: boolean;
  /** Leaves out those who run the group. */
  membersOnly?: boolean;
  /**
   * Compared with userId to mark the chosen person; an empty string marks nobody.
   */
  selectedId: string;
  /** Null when somebody begins to search anew. */
  onSelect: (member: ImGroupMember | null) => void;
}

interface Search {
  readonly query: string;
  readonly page: number;
  /** The same search again loads again. */
  readonly serial: number;
}

const MAX_QUERY = 64;
const PAGE_SIZE = 30;
/**
 * The last page that can be reached: the next button disappears there even if the server has more.
 * At 30 a page that is 30,000 members.
 */
const MAX_PAGE = 1000;

/** Finds somebody in a group. */
export function ChannelMemberPicker(props: ChannelMemberPickerProps) {
  const { groupId, scope, disabled, membersOnly = false, selectedId, onSelect } = props;
  const t = useT();
  const [query, setQuery] = useState('');
  const [search, setSearch] = useState<Search | null>(null);
  // Counts on even while search is null, so a serial isn't used twice after the text was edited.
  const [searches, setSearches] = useState(0);
  const isValid = isValidGroupMemberSearchQuery(query);
  // Page and serial are 0 before a search. Real searches start at 1 for both, so their keys never
  // equal the idle one.
  const { page = 0, serial = 0 } = search ?? {};
  // The query isn't part of the key; the serial stands for it, as each press of search gets a new
  // one. Page 3 of the second search ends in ":2:3". Without a search the loader returns null and
  // makes no request.
  const resource = useCommunityResource<ImGroupMemberPage | null>(
    ['channel-member-picker', groupId, scope, serial, page].join(':'),
    async (signal) =>
      search && listImGroupMemberPage(groupId, search.page, PAGE_SIZE, search.query, signal),
    !disabled,
  );
  const { busy, error } = resource;
  // Results are hidden while loading or after an error, so nobody can be picked from a page that
  // no longer fits the search.
  const shown = busy || error ? null : resource.value;
  // The role filter runs after a page has arrived, so with membersOnly a page can show fewer than
  // 30 people, or none, and still have a next one.
  const members = shown?.members.filter(({ role }) => !membersOnly || role === 'member') ?? [];
  const rests = disabled || busy;

  // Keeps query and serial and changes the page alone, so the selection stays when the user turns
  // pages.
  const turnTo = (next: number) => search && setSearch({ ...search, page: next });
  const find = () => {
    onSelect(null);
    setSearches(searches + 1);
    // The same searches + 1 is used in both places because the state still has its old value in
    // this render. With searches at 1, " ann " becomes query "ann", page 1, serial 2.
    setSearch({ query: query.trim(), page: 1, serial: searches + 1 });
  };
  return (
    <Box className="gap-[8px]">
      <CommunityField
        label={t('imChannelGovernance.delegateUser')}
        value={query}
        maxLength={MAX_QUERY}
        editable={!disabled}
        onChangeText={(text) => {
          // Any edit drops the search as well as the selection, so old results don't stand under a
          // new text.
          setQuery(text);
          setSearch(null);
          onSelect(null);
        }}
      />
      <AppButton
        variant="outline"
        text={t('imChannelGovernance.searchMembers')}
        disabled={rests || !isValid}
        onPress={find}
      />
      {isValid ? (
        <CommunityError error={error} retry={disabled ? undefined : resource.refresh} />
      ) : (
        <CommunityError error="social.groupSearchLength" />
      )}
      {members.map((member) => (
        <PersonChoice
          key={member.userId}
          label={channelMemberLabel(member)}
          chosen={member.userId === selectedId}
          onPress={() => onSelect(member)}
        />
      ))}
      {page > 1 ? (
        <AppButton
          variant="outline"
          text={t('groupTopicMembers.previous')}
          disabled={rests}
          onPress={() => turnTo(page - 1)}
        />
      ) : null}
      {shown?.hasMore && page < MAX_PAGE ? (
        <AppButton
          variant="outline"
          text={t('groupTopicMembers.next')}
          onPress={() => turnTo(page + 1)}
        />
      ) : null}
    </Box>
  );
}
