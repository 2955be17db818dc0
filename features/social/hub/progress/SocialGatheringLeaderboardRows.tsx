/*
 * Shows the top of the leaderboard in one of three forms: a spinner while it is undefined, a
 * notice when it is empty, or up to five rows. It keeps the given order and doesn't sort.
 */
import '@/ui/i18n/messages/socialGathering';
import Users from 'lucide-react-native/icons/users';
import { View } from 'react-native';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import type { SocialLeader } from './leaderboard';
import { socialGatheringStyles as styles } from './socialGatheringStyles';

const SHOWN = 5;
/**
 * Indexed by rank less one: rank 1 gets the gold medal, while rank 4 finds nothing and is shown as
 * the number 4.
 */
const MEDALS = ['🥇', '🥈', '🥉'];

interface SocialGatheringLeaderboardRowsProps {
  /** Undefined until it has come. */
  leaderboard: readonly SocialLeader[] | undefined;
}

export function SocialGatheringLeaderboardRows(props: SocialGatheringLeaderboardRowsProps) {
  const { leaderboard } = props;
  const t = useT();
  const { primaryBorder, sheetBorder } = useBrandTokens();
  // Undefined and an empty list must stay apart: the first means still waiting, the second that
  // nobody is ranked.
  if (!leaderboard) {
    return (
      <View style={styles.empty}>
        <Spinner size="small" />
      </View>
    );
  }
  if (leaderboard.length === 0) {
    return (
      <View style={styles.empty}>
        <Icon as={Users} size={24} className="text-fg-muted" />
        <Text size="sm" className="text-fg-muted">
          {t('social.gatheringLeaderboardEmpty')}
        </Text>
      </View>
    );
  }
  // The divider test uses this shortened list, so with eight leaders the fifth row ends without a
  // line.
  const shown = leaderboard.slice(0, SHOWN);
  // The key joins rank and identity, which keeps rows apart when two leaders share a rank. Without
  // a public uid, the masked address stands in as the title too.
  return shown.map(({ rank, publicUid, maskedAddress, validInviteCount }, index) => (
    <View key={`${rank}:${publicUid || maskedAddress}`} style={styles.row}>
      <Text style={styles.rank}>{MEDALS[rank - 1] ?? rank}</Text>
      <View className="min-w-0 flex-1">
        <Text numberOfLines={1} style={styles.rowTitle}>
          {publicUid || maskedAddress}
        </Text>
        <Text numberOfLines={1} className="text-fg-muted" style={styles.small}>
          {maskedAddress}
        </Text>
      </View>
      <Text style={[styles.rowTitle, { color: primaryBorder }]}>{validInviteCount}</Text>
      {index === shown.length - 1 ? null : (
        <View style={[styles.divider, { backgroundColor: sheetBorder }]} />
      )}
    </View>
  ));
}
