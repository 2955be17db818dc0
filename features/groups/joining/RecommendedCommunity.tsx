/*
 * Shows a recommended community with a button whose text follows the join status. While approval
 * is pending the button is off; 'syncing' leaves it on, and a press then calls the same onJoin to
 * refresh the status.
 */
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { CommunityToJoin } from './Recommendations';

interface RecommendedCommunityProps {
  community: CommunityToJoin;
  disabled: boolean;
  onJoin: () => void;
}

export function RecommendedCommunity({ community, disabled, onJoin }: RecommendedCommunityProps) {
  const t = useT();
  const { name, joinStatus } = community;
  const isPending = joinStatus === 'pending';
  // Statuses other than 'pending' and 'syncing' get the plain join text.
  const label = isPending
    ? 'social.groupJoinWaitingApproval'
    : joinStatus === 'syncing'
      ? 'social.groupJoinRefreshStatus'
      : 'social.groupJoinAction';
  return (
    <Box className="min-h-[52px] flex-row items-center gap-[12px] px-[16px]">
      <Text numberOfLines={2} className="flex-1">
        {name}
      </Text>
      <AppButton
        text={t(label)}
        accessibilityLabel={`${t(label)} · ${name}`}
        variant="outline"
        size="sm"
        disabled={disabled || isPending}
        onPress={onJoin}
      />
    </Box>
  );
}
