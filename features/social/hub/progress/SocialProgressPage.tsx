/*
 * Shows the invitation campaign: a card, the avatar frames as rows and, unless framesOnly is set,
 * the invite button, the steps, the leaderboard and the invitee's reward. All data come from
 * useSocialProgress, and presses go back to it: a pull calls load(true), a row calls chooseFrame,
 * and both answer through changed state rather than a return value. Until a first status arrives
 * the page is a spinner or a pressable error; from then on the scroll view stays and an error
 * becomes a line at its end.
 */
import '@/ui/i18n/messages/communityChat';
import '@/ui/i18n/messages/messagingEntry';
import '@/ui/i18n/messages/socialGathering';
import { RefreshControl, ScrollView, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { messagingErrorText } from '@/im/session/messagingErrorText';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';
import { Section } from '../Section';
import { permanentInvitationFrames } from '../socialStatus';
import { CampaignCard } from './CampaignCard';
import { InviteButton } from './InviteButton';
import { InviteeReward } from './InviteeReward';
import { InviteSteps } from './InviteSteps';
import { SocialGatheringFrameRow } from './SocialGatheringFrameRow';
import { SocialGatheringLeaderboardRows } from './SocialGatheringLeaderboardRows';
import { socialGatheringStyles as styles } from './socialGatheringStyles';
import { useSocialProgress } from './useSocialProgress';

export function SocialProgressPage({ framesOnly }: { framesOnly: boolean }) {
  const t = useT();
  const { bottom } = useSafeAreaInsets();
  const { errorAccent } = useBrandTokens();
  const progress = useSocialProgress(framesOnly);
  const { status, failure, choosing } = progress;
  // Stays undefined without a failure. Both load and chooseFrame clear the failure as they start,
  // so a retry from the empty page brings the spinner back at once.
  const error = failure && messagingErrorText(failure.error, failure.fallback);
  // SocialProgress never sets the status back to undefined, so a refresh that fails later keeps
  // the old content on screen instead of coming back here.
  if (!status) {
    return (
      <View className="flex-1 items-center justify-center p-[24px]">
        {error ? (
          <Pressable
            className="min-h-[44px] justify-center active:opacity-70"
            onPress={() => void progress.load()}
          >
            <Text className="text-center text-fg-secondary">{`${error} · ${t('social.retry')}`}</Text>
          </Pressable>
        ) : (
          <Spinner size="small" />
        )}
      </View>
    );
  }

  const { newcomerFrame, legendaryFrame } = status;
  // The legendary frame has to stay at the end, because a row counts as the last one by being that
  // same object. The frame keys serve as React keys too, so they must differ.
  const frames = [newcomerFrame, ...permanentInvitationFrames(status), legendaryFrame];
  return (
    <ScrollView
      refreshControl={
        <RefreshControl
          refreshing={progress.refreshing}
          onRefresh={() => void progress.load(true)}
        />
      }
      contentContainerStyle={{ paddingBottom: getFloatingTabBarContentInset(bottom) }}
    >
      <CampaignCard status={status} />
      {framesOnly ? null : <InviteButton code={status.invitationCode} />}
      <Section title={t('social.gatheringRewards')}>
        {frames.map((frame) => (
          <SocialGatheringFrameRow
            key={frame.key}
            frame={frame}
            selected={frame.key === status.selectedAvatarFrame}
            busy={frame.key === choosing}
            last={frame === legendaryFrame}
            onPress={() => void progress.chooseFrame(frame)}
          />
        ))}
      </Section>
      {framesOnly ? null : (
        <>
          <InviteSteps />
          <Section title={t('social.gatheringLeaderboard')}>
            <SocialGatheringLeaderboardRows leaderboard={progress.leaderboard} />
          </Section>
          <InviteeReward expiresAt={newcomerFrame.expiresAt} />
        </>
      )}
      {error ? (
        <Text role="alert" style={[styles.error, { color: errorAccent }]}>
          {error}
        </Text>
      ) : null}
    </ScrollView>
  );
}
