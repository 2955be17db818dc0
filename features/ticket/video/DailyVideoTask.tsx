/*
 * Shows the day's video task as a failure, a spinner, a notice that the video is still to come, a
 * completion card or the player. Everything shown comes from one `useTicketVideo` read. Its
 * `refresh` is handed to the failure view, the notice and the player, so each of them can ask for
 * the read again, and `reportError` takes the player's errors back to the hook.
 */
import CircleCheck from 'lucide-react-native/icons/circle-check';
import type { TicketFunds } from '@/payments/funds/ticketFunds';
import { AppButton } from '@/ui/buttons/AppButton';
import { Card } from '@/ui/cards/Card';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { ReadFailure } from '../shared/ReadFailure';
import type { ContentLocale } from '../shared/useContentLocale';
import { useTicketTheme } from '../shared/useTicketTheme';
import { TicketVideoPlayer } from './TicketVideoPlayer';
import { useTicketVideo } from './useTicketVideo';

/**
 * The day's video as far as it was watched. Mount it only while its screen is in front: nothing of
 * an earlier visit can be played on.
 */
export function DailyVideoTask({ funds, locale }: { funds: TicketFunds; locale: ContentLocale }) {
  const t = useT();
  const { data, dataUpdatedAt, isError, refresh, reportError } = useTicketVideo(funds, locale);
  // Asked before `data`, so a failure is shown even if there is data as well.
  if (isError) return <ReadFailure text={t('ticketVideo.unavailable')} onRetry={refresh} />;
  if (!data) {
    return (
      <Box className="flex-row items-center justify-center gap-[8px] py-[24px]">
        <Spinner />
        <Text size="sm" className="text-fg-secondary">
          {t('common.loading')}
        </Text>
      </Box>
    );
  }
  const { video, progress, scope } = data;
  const day = t('ticketVideo.businessDay', { date: video.businessDay });
  // Any locale other than zh-Hans is labelled as English.
  const language = t(locale === 'zh-Hans' ? 'ticketVideo.chinese' : 'ticketVideo.english');
  // The three conditions exclude one another: progress is null, completed or still open. The
  // player's key is the time of the read, so a newer read mounts a new player with its own
  // progress, and no playback state of the old one is carried over. Video, progress and scope come
  // from the same `data` and must stay together.
  return (
    <Box className="gap-[12px]">
      <Text size="sm" className="text-fg-secondary">{`${day} · ${language}`}</Text>
      {progress === null ? <ComingSoon onRefresh={refresh} /> : null}
      {progress?.dailyCompleted ? <TaskDone /> : null}
      {progress && !progress.dailyCompleted ? (
        <TicketVideoPlayer
          key={dataUpdatedAt}
          video={video}
          progress={progress}
          scope={scope}
          onError={reportError}
          onReload={refresh}
        />
      ) : null}
    </Box>
  );
}

/**
 * Stands in for the player while `progress` is null; the button lets the user ask again without
 * leaving the screen.
 */
function ComingSoon({ onRefresh }: { onRefresh: () => void }) {
  const t = useT();
  return (
    <Card className="items-center gap-[8px] bg-brand-action-surface p-[20px]">
      <Text size="sm" className="text-center text-fg-secondary">
        {t('ticketVideo.comingSoon')}
      </Text>
      <AppButton variant="ghost" size="sm" text={t('common.refresh')} onPress={onRefresh} />
    </Card>
  );
}

function TaskDone() {
  const t = useT();
  // The icon takes a colour value, not a class, so the colour has to come from the theme.
  const { positive } = useTicketTheme();
  return (
    <Card className="items-center gap-[8px] bg-brand-action-surface p-[24px]">
      <Icon as={CircleCheck} size={40} color={positive} />
      <Text size="lg" className="text-center font-semibold text-fg-primary">
        {t('ticketVideo.doneTitle')}
      </Text>
      <Text size="sm" className="text-center text-fg-secondary">
        {t('ticketVideo.completed')}
      </Text>
    </Card>
  );
}
