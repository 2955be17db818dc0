/*
 * Suggests members for the mention being written, with a row for everybody where that is allowed.
 * The composer owns the query: the panel is there as long as the query is, and a choice or a
 * dismissal goes back through the composer's callbacks. Members come from a search in the group or
 * topic and are then matched once more here, with the help of the known profiles.
 */
import '@/ui/i18n/messages/messagingComposer';
import AtSign from 'lucide-react-native/icons/at-sign';
import { ScrollView, View } from 'react-native';
import { findGroupMembers } from '@/im/model/groups/groupMembers';
import { useNativeImFields } from '@/im/session/useNativeIm';
import { CloseIconButton } from '@/ui/buttons/CloseIconButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { MentionedMemberRow } from './composer/MentionedMemberRow';
import { MentionRow } from './composer/MentionRow';
import { MentionStatus } from './composer/MentionStatus';
import { useNativeImMentionSearch } from './composer/useNativeImMentionSearch';
import type { NativeImTextComposer } from './useNativeImTextComposer';

interface NativeImMentionSuggestionsProps {
  composer: Pick<NativeImTextComposer, 'mentionQuery' | 'dismissMentions' | 'mentionUser'>;
  groupId: string;
  canMentionAll: boolean;
  /** For a topic, whose members are others. */
  topicId?: string;
}

/**
 * Counts the row for everybody too.
 */
const MOST_ROWS = 5;
const MAX_HEIGHT = 230;

/** Whom the "@" that is being written may mean. */
export function NativeImMentionSuggestions(props: NativeImMentionSuggestionsProps) {
  const { composer, groupId, canMentionAll, topicId } = props;
  const { mentionQuery, dismissMentions, mentionUser } = composer;
  const t = useT();
  const { actionSurface, primaryBorder } = useBrandTokens();
  const { payload, profiles } = useNativeImFields('payload', 'profiles');
  // Stands before the early return because hooks must run in the same order on each render; with
  // no mention being written, the search gets undefined.
  const search = useNativeImMentionSearch(groupId, mentionQuery?.query, topicId);
  // Asks for the query object and not its text, so the panel also shows right after the "@", with
  // nothing typed yet.
  if (!mentionQuery) return null;

  const everyone = t('social.groupMentionAll');
  // An empty text is part of any other, so a bare "@" offers everybody. After that the label has
  // to contain what was typed: if it read 'Everyone', ' EV' would become 'ev' and match, while
  // 'bo' would not.
  const sought = mentionQuery.query.trim().toLocaleLowerCase();
  const offersAll = canMentionAll && everyone.toLocaleLowerCase().includes(sought);
  // The user is taken out before the cut; afterwards they would cost somebody else a row. With
  // everybody offered 4 members follow, otherwise up to 5, so there are never more than 5 rows.
  const members = findGroupMembers(search.members, sought, profiles)
    .filter(({ userId }) => userId !== payload?.userId)
    .slice(0, offersAll ? MOST_ROWS - 1 : MOST_ROWS);
  // Taps are let through with the keyboard up, or the first one on a row would just close it.
  // `isEmpty` looks at members alone, so it is true even when the row for everybody is there.
  return (
    <View className="overflow-hidden rounded-[14px]" style={{ backgroundColor: actionSurface }}>
      <View className="min-h-[40px] justify-center px-[12px]">
        <Text size="sm" className="pr-[36px] text-fg-secondary">
          {t('social.groupMentionSelect')}
        </Text>
        <CloseIconButton className="right-[8px] top-[6px]" onPress={dismissMentions} />
      </View>
      <ScrollView style={{ maxHeight: MAX_HEIGHT }} keyboardShouldPersistTaps="always">
        {offersAll ? (
          <MentionRow
            icon={<Icon as={AtSign} size={20} color={primaryBorder} />}
            title={everyone}
            detail={t('social.groupMentionAllHint')}
            onPress={() => mentionUser({ name: everyone, all: true })}
          />
        ) : null}
        {members.map((member) => (
          <MentionedMemberRow
            key={member.userId}
            member={member}
            profile={profiles.get(member.userId)}
            onPress={mentionUser}
          />
        ))}
        <MentionStatus search={search} isEmpty={members.length === 0} />
      </ScrollView>
    </View>
  );
}
