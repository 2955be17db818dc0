/*
 * Puts the state of a member search into one line. A failure comes first and can be pressed to
 * retry; a finished search with members to show needs no line.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { useNativeImMentionSearch } from './useNativeImMentionSearch';

interface MentionStatusProps {
  search: ReturnType<typeof useNativeImMentionSearch>;
  isEmpty: boolean;
}

/** Why there are no members, or not all. */
export function MentionStatus({ search, isEmpty }: MentionStatusProps) {
  const { error, searchable, loading, retry } = search;
  const t = useT();
  if (error) {
    return (
      <Pressable
        className="min-h-[44px] justify-center px-[12px] py-[8px] active:opacity-70"
        onPress={retry}
      >
        <Text size="sm" className="text-brand-accent">
          {t('social.groupMentionSearchFailed')}
        </Text>
      </Pressable>
    );
  }
  if (searchable && !loading && !isEmpty) return null;
  // An unsearchable query asks for more letters even if some members are listed already. While
  // loading, neither reason is shown.
  const reason = searchable ? 'social.groupNoMatchingMembers' : 'social.groupMentionTypeMore';
  return (
    <Text size="sm" className="px-[12px] py-[10px] text-fg-muted">
      {t(loading ? 'social.groupMembersLoading' : reason)}
    </Text>
  );
}
