/*
 * Lays out the yield page: artwork and header on top, then the calendar, the video task, access to
 * funds, notices and rules in one scrolling column. `useTicketYield` supplies the status and the
 * payouts, which are reduced to what may be shown before they reach the calendar, the card and the
 * notices. Checking in does not write anything here: the calendar opens a prompt, and confirming
 * it leads to the video. Pulling down and the notices' retry share the same `refresh`.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { RefreshControl, ScrollView, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { AlertModal } from '@/ui/dialogs/AlertModal';
import { useT } from '@/ui/i18n/t';
import { FLOATING_PAGE_HEADER_HEIGHT, FloatingPageHeader } from '@/ui/rows/FloatingPageHeader';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { useBrandTokens } from '@/ui/theme/themeContext';
import type { ContentLocale } from '../shared/useContentLocale';
import { useTicketYieldTokens } from '../shared/useTicketYieldTokens';
import { TicketYieldArtwork } from './TicketYieldArtwork';
import { TicketYieldCalendar } from './TicketYieldCalendar';
import { TicketYieldHeading } from './TicketYieldHeading';
import { useTicketYield } from './useTicketYield';
import { VideoTaskCard } from './VideoTaskCard';
import { YieldNotices } from './YieldNotices';
import { YieldRules } from './YieldRules';

/**
 * Wider windows keep a centred column of this width.
 */
const MAX_WIDTH = 520;
/** The window that the sizes were drawn for. */
const FULL_WINDOW = 375;

interface YieldContentProps {
  funds: TicketFundsController;
  /**
   * Null when no content language is at hand; both reads then stay off and `YieldNotices` shows
   * the reason.
   */
  locale: ContentLocale | null;
}

export function YieldContent({ funds, locale }: YieldContentProps) {
  const t = useT();
  const brand = useBrandTokens();
  const colors = useTicketYieldTokens();
  const { top, bottom } = useSafeAreaInsets();
  // Everything below scales with this capped width, not with the window: a window of 600 gives a
  // width of 520 and a unit of about 1.39, while one of 375 gives a unit of 1.
  const width = Math.min(useWindowDimensions().width, MAX_WIDTH);
  const unit = width / FULL_WINDOW;
  // The third argument is left out, so the payouts are read along with the status.
  const { status, history, enabled, isRefreshing, refresh } = useTicketYield(funds, locale);
  const [isPromptOpen, setIsPromptOpen] = useState(false);
  // An error hides the status even if the query still holds an earlier answer, so the calendar and
  // the card do not show old data beside a failure notice.
  const shownStatus = enabled && !status.isError ? status.data : undefined;
  // Judged apart from the status: if only the payouts fail, the calendar keeps its status and gets
  // an empty list of payouts.
  const payouts = enabled && !history.isError ? history.data?.items : undefined;
  // The calendar is disabled during any fetch of the status, a background one included, while the
  // loading notice needs a pending read that is enabled; a missing language thus brings no
  // spinner. `hasNoVideo` compares with `false` because an unknown status must not be reported as
  // a missing video. The header's height is taken off the scaled 132, since the header stands
  // above this block in the same column.
  return (
    <>
      <ScrollView
        showsVerticalScrollIndicator={false}
        style={{ flex: 1, backgroundColor: colors.pageSurface }}
        contentContainerStyle={{ paddingBottom: getSystemBottomInset(bottom) + 24 }}
        refreshControl={
          <RefreshControl
            colors={[brand.accentHighlight]}
            tintColor={brand.accentHighlight}
            refreshing={isRefreshing}
            onRefresh={() => void refresh()}
          />
        }
      >
        <View style={{ width, alignSelf: 'center' }}>
          <TicketYieldArtwork width={width} top={top - 44 * unit} />
          <FloatingPageHeader
            title={t('ticketYield.calendarTitle')}
            titleStyle={{ color: colors.heroForeground }}
            iconColor={colors.heroForeground}
            backButtonStyle={{ backgroundColor: colors.heroButtonSurface }}
          />
          <View
            style={{
              gap: 16,
              marginTop: 132 * unit - FLOATING_PAGE_HEADER_HEIGHT,
              paddingHorizontal: 16 * unit,
            }}
          >
            <TicketYieldCalendar
              status={shownStatus}
              payouts={payouts ?? []}
              disabled={status.isFetching}
              onCheckIn={() => setIsPromptOpen(true)}
            />
            <TicketYieldHeading
              italic
              text={t('ticketYield.taskCenter')}
              colors={[colors.contentPrimary, colors.headingAccent]}
              width={locale === 'zh-Hans' ? 100 : 170}
            />
            <VideoTaskCard status={shownStatus} width={width} />
            <TicketFundsAccess compact controller={funds} surfaceColor={colors.panelSurface} />
            <YieldNotices
              hasLanguage={locale !== null}
              isLoading={enabled && status.isPending}
              hasNoStatus={enabled && status.isError}
              hasNoHistory={enabled && history.isError}
              hasNoVideo={shownStatus?.watchingEnabled === false}
              onRetry={refresh}
            />
            <YieldRules />
          </View>
        </View>
      </ScrollView>
      <AlertModal
        isOpen={isPromptOpen}
        onClose={() => setIsPromptOpen(false)}
        title={t('ticketYield.videoPromptTitle')}
        message={t('ticketYield.videoPromptMessage')}
        confirmText={t('ticketYield.watchAction')}
        onConfirm={() => router.push('/ticket/video')}
      />
    </>
  );
}
