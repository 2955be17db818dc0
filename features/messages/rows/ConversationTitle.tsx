/*
 * Puts a conversation's name in front of at most one icon for its kind, and a pin where it is
 * pinned. The community mark is tested first, so a group that is a community shows the check and
 * not the group icon. A private conversation that isn't one has no icon for its kind. The parts
 * come in a fragment, so the parent has to lay them out in a row.
 */
import BadgeCheck from 'lucide-react-native/icons/badge-check';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import Pin from 'lucide-react-native/icons/pin';
import Users from 'lucide-react-native/icons/users';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { imInboxRowStyles } from '../../messaging-kit/imInboxRowStyles';

interface ConversationTitleProps {
  name: string;
  kind: 'private' | 'group' | 'official';
  /** One of the app's own communities. */
  isCommunity: boolean;
  isPinned: boolean;
  /**
   * Affects the weight of the name only: 600 when unread, 500 otherwise.
   */
  isUnread: boolean;
}

/** A conversation's name, and what kind it is. */
export function ConversationTitle(props: ConversationTitleProps) {
  const { name, kind, isCommunity, isPinned, isUnread } = props;
  const { safetyAccent, accentHighlight } = useBrandTokens();
  const { secondary, muted } = useTextTokens();
  return (
    <>
      <Text
        numberOfLines={1}
        style={[imInboxRowStyles.title, { fontWeight: isUnread ? '600' : '500' }]}
      >
        {name}
      </Text>
      {isCommunity ? (
        <Icon as={CircleCheck} size={15} strokeWidth={2.4} color={safetyAccent} />
      ) : kind === 'group' ? (
        <Icon as={Users} size={14} color={secondary} />
      ) : kind === 'official' ? (
        <Icon as={BadgeCheck} size={14} color={accentHighlight} />
      ) : null}
      {isPinned ? <Icon as={Pin} size={12} color={muted} /> : null}
    </>
  );
}
