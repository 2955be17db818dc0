/*
 * Draws a group found by a search, with its details on the left and an action button on the right.
 * The button's label and tone follow from joinStatus through actionOf, unless a join is under way.
 * Row and button both call onOpen, so the parent decides what a press leads to, whatever the label
 * says.
 */
import '@/ui/i18n/messages/messageSearch';
import { View } from 'react-native';
import type { MessageSearchGroup } from '@/im/model/contacts/searchRecords';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Pressable } from '@/ui/toolkit/Pressable';
import { ImAvatar } from '../../messaging-kit/ImAvatar';
import { NativeImSearchHighlight } from './NativeImSearchHighlight';
import { SearchRowAction } from './SearchRowAction';

interface GroupResultProps {
  group: MessageSearchGroup;
  query: string;
  live: boolean;
  /**
   * Disables the button alone; the rest of the row can still be pressed.
   */
  busy: boolean;
  /**
   * True for the one group being joined, whereas busy also holds for the other rows meanwhile.
   */
  joining: boolean;
  onOpen: () => void;
}

export function GroupResult({ group, query, live, busy, joining, onOpen }: GroupResultProps) {
  const t = useT();
  const { name, groupNo, joinPolicy, memberCount: count, memberLimit: limit } = group;
  // A limit of 0 means unlimited: 12 members with a limit of 200 show both numbers, with a limit
  // of 0 just the 12.
  const members =
    limit > 0
      ? t('social.groupMemberCount', { count, limit })
      : t('social.groupMemberCountUnlimited', { count });
  // joining goes first, so the label changes even while joinStatus still holds its earlier value.
  const { labelKey, tone } = joining ? JOINING : actionOf(group);
  return (
    <View className="min-h-[76px] flex-row items-center gap-[8px] py-[8px]">
      <Pressable
        accessibilityLabel={name}
        className="min-h-[44px] min-w-0 flex-1 flex-row items-center gap-[12px] active:opacity-70"
        onPress={onOpen}
      >
        <ImAvatar kind="group" name={name} uri={group.portraitUri} size={40} isLive={live} />
        <View className="min-w-0 flex-1 gap-[2px]">
          <NativeImSearchHighlight value={name} query={query} />
          <Text size="xs" className="text-fg-secondary">
            {t(
              joinPolicy === 'approval'
                ? 'social.groupJoinPolicyApproval'
                : 'social.groupJoinPolicyOpen',
            )}
          </Text>
          <Text size="xs" className="text-fg-muted">
            {`${groupNo} · ${members}`}
          </Text>
        </View>
      </Pressable>
      <SearchRowAction
        label={t(labelKey)}
        subject={name}
        tone={tone}
        disabled={busy || group.joinStatus === 'pending'}
        onPress={onOpen}
      />
    </View>
  );
}

interface Action {
  readonly labelKey: MessageKey;
  readonly tone: 'accent' | 'secondary' | 'muted';
}

/**
 * Stands apart from actionOf because joining comes as a prop and is no value of joinStatus.
 */
const JOINING: Action = { labelKey: 'social.groupJoiningAction', tone: 'muted' };

/**
 * The tone is looks only: 'pending' and 'syncing' are both muted, but of the statuses only
 * 'pending' disables the button.
 */
function actionOf({ joinStatus }: MessageSearchGroup): Action {
  switch (joinStatus) {
    case 'joined':
      return { labelKey: 'social.groupJoined', tone: 'secondary' };
    case 'pending':
      return { labelKey: 'social.groupJoinPending', tone: 'muted' };
    case 'syncing':
      return { labelKey: 'social.groupJoinSyncingAction', tone: 'muted' };
    // Takes in any status not named above, a missing one too, and offers the group for joining.
    default:
      return { labelKey: 'social.joinGroupAction', tone: 'accent' };
  }
}
