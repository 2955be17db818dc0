/*
 * Draws one member of a topic as a list row with avatar, name, id and tags for the user's own
 * entry and for a role. Text fields are read from the member record by name through one helper,
 * and empty ones fall back to the next best. Whether the row can be pressed depends on the member,
 * not on the parent.
 */
import '@/ui/i18n/messages/groupSettings';
import '@/ui/i18n/messages/messageCards';
import { groupMemberRoleKey } from '@/im/model/groups/groupMembers';
import type { ImGroupMember } from '@/im/requests/groups/memberRecords';
import { useT } from '@/ui/i18n/t';
import { ListItem } from '@/ui/rows/ListItem';
import { Text } from '@/ui/text/Text';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { ImAvatarView } from '../../messaging-kit/ImAvatar';
import { recordText } from '../../messaging-kit/recordText';

interface TopicMemberRowProps {
  member: ImGroupMember;
  isOwn: boolean;
  /**
   * Called only if the member's canViewProfile is exactly true; a missing value leaves the row
   * without a press action.
   */
  onPress: (member: ImGroupMember) => void;
}

/**
 * The order is the order of preference, so moving an entry changes which name is shown.
 */
const NAME_FIELDS = ['groupNickname', 'displayName', 'nickname', 'publicUid'];

export function TopicMemberRow({ member, isOwn, onPress }: TopicMemberRowProps) {
  const t = useT();
  const { accentHighlight, safetyCardBorder } = useBrandTokens();
  const { secondary } = useTextTokens();
  const { userId } = member;
  const read = (field: string) => recordText(member, field);
  // Takes the first field that is not empty: with no groupNickname but a displayName, the
  // displayName is shown. The userId comes last, so the row does not go without a name.
  const name = NAME_FIELDS.map(read).find(Boolean) ?? userId;
  // Only the owner's key is shown as it is; any other role key gets the admin badge, and without a
  // key there is no tag.
  const roleKey = groupMemberRoleKey(member, false);
  // The accent colour at a tenth of its strength, so that the tag's text in the full accent stands
  // out from it.
  const ownColor = rgbaFromHex(accentHighlight, 0.1);
  return (
    <ListItem
      separator
      accessibilityLabel={name}
      style={{ minHeight: MIN_TOUCH_TARGET_SIZE, paddingVertical: 8 }}
      leading={
        <ImAvatarView
          kind="user"
          uri={read('portraitUri')}
          name={name}
          size={32}
          frameKey={read('selectedAvatarFrame') || undefined}
        />
      }
      title={
        <Text numberOfLines={1} style={{ fontSize: 14, lineHeight: 20, fontWeight: '600' }}>
          {name}
        </Text>
      }
      subtitle={
        <Text numberOfLines={1} size="xs" className="text-fg-muted">
          {read('publicUid') || userId}
        </Text>
      }
      trailing={
        <Box className="flex-row gap-[4px]">
          {isOwn ? (
            <Tag text={t('social.groupMe')} color={accentHighlight} background={ownColor} />
          ) : null}
          {roleKey ? (
            <Tag
              text={t(roleKey === 'social.groupOwner' ? roleKey : 'social.groupAdminBadge')}
              color={secondary}
              background={safetyCardBorder}
            />
          ) : null}
        </Box>
      }
      onPress={member.canViewProfile === true ? () => onPress(member) : undefined}
    />
  );
}

/**
 * Leaves both colours to the caller, so the own tag and the role tag differ in colour but keep one
 * shape.
 */
function Tag({ text, color, background }: { text: string; color: string; background: string }) {
  return (
    <Text
      className="rounded-[6px] px-[6px] py-[1px]"
      style={{ fontSize: 11, lineHeight: 16, color, backgroundColor: background }}
    >
      {text}
    </Text>
  );
}
