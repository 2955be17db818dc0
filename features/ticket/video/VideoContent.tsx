/*
 * Lays out the page of the daily video: header, introduction, funds, notices, the task itself and
 * the rules. The funds controller is shared by the access row, the account notice and the task, so
 * a session opened through it also brings up the task. The task is mounted only while the screen
 * has focus, a session exists and the content language is known; the rest of the page stays
 * readable without them.
 */
import { useIsFocused } from 'expo-router';
import Video from 'lucide-react-native/icons/video';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import type { ContentLocale } from '../shared/useContentLocale';
import { useTicketTheme } from '../shared/useTicketTheme';
import { DailyVideoTask } from './DailyVideoTask';
import { VideoRules } from './VideoRules';

/**
 * Used both as the side padding and as the header's `bleed`, which have to stay equal for the
 * header to line up with the page edges.
 */
const SIDE_GAP = 19;

interface VideoContentProps {
  funds: TicketFundsController;
  /**
   * With null the page shows an alert in place of the task, since the video is asked for and
   * checked by language.
   */
  locale: ContentLocale | null;
}

export function VideoContent({ funds, locale }: VideoContentProps) {
  const t = useT();
  const { errorAccent } = useBrandTokens();
  const { bottom } = useSafeAreaInsets();
  // Losing focus unmounts the task, and coming back mounts a new one, so nothing kept in its
  // component state outlasts a visit to another screen.
  const isFocused = useIsFocused();
  return (
    <ScrollView
      className="flex-1 bg-brand-page-bg"
      showsVerticalScrollIndicator={false}
      contentContainerClassName="gap-[16px]"
      contentContainerStyle={{
        paddingHorizontal: SIDE_GAP,
        paddingBottom: getSystemBottomInset(bottom) + 24,
      }}
    >
      <FloatingPageHeader title={t('ticketVideo.title')} bleed={SIDE_GAP} />
      <VideoIntro />
      <TicketFundsAccess compact controller={funds} />
      <NoFundsAccountNotice funds={funds} />
      {locale === null ? (
        <Text role="alert" size="sm" style={{ color: errorAccent }}>
          {t('ticketVideo.languageUnavailable')}
        </Text>
      ) : null}
      {isFocused && funds.session && locale ? (
        <DailyVideoTask funds={funds} locale={locale} />
      ) : null}
      <VideoRules />
    </ScrollView>
  );
}

function VideoIntro() {
  const t = useT();
  // The label and its icon share one accent colour over the softer fill, so both follow the ticket
  // theme together.
  const { accent, softAction } = useTicketTheme();
  return (
    <Box className="gap-[8px]">
      <Box
        className="flex-row items-center gap-[6px] self-start rounded-full px-[10px] py-[4px]"
        style={{ backgroundColor: softAction }}
      >
        <Icon as={Video} size={14} color={accent} />
        <Text size="xs" className="font-semibold" style={{ color: accent }}>
          {t('ticketVideo.dailyTask')}
        </Text>
      </Box>
      <Text bold size="xl" className="text-fg-primary">
        {t('ticketVideo.headline')}
      </Text>
      <Text size="sm" className="text-fg-secondary">
        {t('ticketVideo.description')}
      </Text>
    </Box>
  );
}
