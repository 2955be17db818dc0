/*
 * Sums up the campaign for the user: phase and period on top, then avatar and number of valid
 * invitations, a progress bar, and the next reward beside the rank. Figures come from the `status`
 * passed in, while name and portrait come from the user's own profile. The card loads nothing
 * itself and follows its props.
 */
import '@/ui/i18n/messages/socialGathering';
import { View } from 'react-native';
import { hasMessage, useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { ImAvatar } from '../../../messaging-kit/ImAvatar';
import type { ImSocialStatus } from '../socialStatus';
import { useOwnSocialProfile } from '../useOwnSocialProfile';
import { nextRewardLabel, progressOf } from './describeProgress';
import { socialGatheringStyles as styles } from './socialGatheringStyles';

/**
 * A fixed text that is the same in every language; it doesn't follow the status.
 */
const PERIOD = '09.01 — 09.14 · UTC+8';

/** When the campaign is, and how the user does in it. */
export function CampaignCard({ status }: { status: ImSocialStatus }) {
  const t = useT();
  const { cancelSurface, primaryBorder } = useBrandTokens();
  // Its `frameKey` is only the fallback: a frame named by the status comes first, so a newly
  // chosen one shows as soon as the status has it.
  const profile = useOwnSocialProfile();
  // A rank of 0 or less stands for no place, and then no "#" text is drawn; rank 3 gives "#3".
  const { validInviteCount, leaderboardRank } = status;
  // The key is built from data, so it is looked up with `hasMessage` first. A phase without a
  // message leaves that text empty, and the period keeps its place.
  const phaseKey = `social.gatheringPhase.${status.phase}`;
  // The bar's width is the share from `progressOf` as a percentage: 0.4 becomes "40%".
  return (
    <View className="bg-brand-action-surface" style={styles.card}>
      <View className="flex-row flex-wrap items-center justify-between gap-x-[12px]">
        <Text bold style={[styles.small, { color: primaryBorder }]}>
          {hasMessage(phaseKey) ? t(phaseKey) : ''}
        </Text>
        <Text className="text-fg-muted" style={styles.small}>
          {PERIOD}
        </Text>
      </View>
      <View className="flex-row items-center gap-[14px]">
        <ImAvatar
          userId={profile.userId}
          name={profile.name}
          uri={profile.portraitUri}
          fallbackAddress={profile.address}
          frameKey={status.selectedAvatarFrame || profile.frameKey}
          size={58}
        />
        <View className="min-w-0 flex-1">
          <Text numberOfLines={1} style={styles.name}>
            {profile.name}
          </Text>
          <View className="flex-row flex-wrap items-baseline gap-x-[8px]">
            <Text style={styles.figure}>{validInviteCount}</Text>
            <Text className="text-fg-secondary" style={styles.small}>
              {t('social.gatheringQualified')}
            </Text>
          </View>
        </View>
      </View>
      <View style={[styles.track, { backgroundColor: cancelSurface }]}>
        <View
          style={[
            styles.fill,
            { width: `${progressOf(status) * 100}%`, backgroundColor: primaryBorder },
          ]}
        />
      </View>
      <View className="flex-row items-center justify-between gap-[12px]">
        <Text className="min-w-0 flex-1 text-fg-secondary" style={styles.small}>
          {nextRewardLabel(status, t)}
        </Text>
        {leaderboardRank > 0 ? (
          <Text bold style={[styles.small, { color: primaryBorder }]}>{`#${leaderboardRank}`}</Text>
        ) : null}
      </View>
    </View>
  );
}
