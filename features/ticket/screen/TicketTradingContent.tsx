/*
 * Lays out the trading screen around a single useTicketTrading call, whose market query, account
 * data and workspace props are shared out among the sections. Header, status banner and funds
 * access stay fixed above; the quote, the chart and the order workspace scroll together. Pulling
 * down runs the hook's refresh, while a failed balance has its own retry that refetches the
 * account only.
 */
import { RefreshControl } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getFloatingTabBarContentInset } from '@/frame/tabs/floatingTabBarInset';
import { TicketFundsAccess } from '@/payments/funds/TicketFundsAccess';
import type { TicketFundsController } from '@/payments/funds/ticketFunds';
import { useT } from '@/ui/i18n/t';
import { getSystemBottomInset } from '@/ui/sheet/bottomInsets';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { KeyboardAwareScrollView } from '@/ui/toolkit/keyboard';
import { TicketMarketChart } from '../chart/TicketMarketChart';
import { NoFundsAccountNotice } from '../shared/NoFundsAccountNotice';
import { TicketMarketStatusBanner } from '../shared/TicketMarketStatusBanner';
import { useContentLocale } from '../shared/useContentLocale';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import { TicketOrderWorkspace } from './TicketOrderWorkspace';
import { TicketQuote } from './TicketQuote';
import { TicketTradingHeader } from './TicketTradingHeader';
import { useTicketTrading } from './useTicketTrading';

interface TicketTradingContentProps {
  funds: TicketFundsController;
  /**
   * True hides the back button and leaves room at the bottom for the floating tab bar; otherwise
   * the padding is the system inset plus 24.
   */
  embedded: boolean;
}

export function TicketTradingContent({ funds, embedded }: TicketTradingContentProps) {
  const palette = useTicketMarketTheme();
  const { bottom } = useSafeAreaInsets();
  const t = useT();
  // The notice about the language appears only if this is null while a user is known. The trading
  // hook reads the same locale for the agreement.
  const locale = useContentLocale();
  const { interval, setInterval, market, trading, refresh, workspace } = useTicketTrading(funds);
  // Header and banner take the session from here in any case, but the quote gets the snapshot only
  // once the market counts as authenticated.
  const snapshot = market.data?.market;
  // The pull spinner shows for later fetches only: during the first one isPending is true, and the
  // banner announces the loading. The chart is keyed by scopeKey, so a change of funds scope
  // mounts it anew and drops the state it held for the former one.
  return (
    <Box className="flex-1" style={{ backgroundColor: palette.page }}>
      <TicketTradingHeader showBack={!embedded} session={snapshot?.session} />
      <TicketMarketStatusBanner
        session={snapshot?.session}
        unavailable={market.isError}
        loading={market.enabled && market.isPending}
      />
      <TicketFundsAccess
        compact
        className="rounded-none"
        controller={funds}
        balanceUnavailable={trading.account.isError}
        onRetryBalance={() => void trading.account.refetch()}
      />
      <KeyboardAwareScrollView
        className="flex-1"
        bottomOffset={24}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        contentContainerClassName="gap-[10px] px-[12px] pt-[10px]"
        contentContainerStyle={{
          paddingBottom: embedded
            ? getFloatingTabBarContentInset(bottom)
            : getSystemBottomInset(bottom) + 24,
        }}
        refreshControl={
          <RefreshControl
            colors={[palette.accent]}
            tintColor={palette.accent}
            refreshing={market.isFetching && !market.isPending}
            onRefresh={refresh}
          />
        }
      >
        <NoFundsAccountNotice funds={funds} />
        <TicketQuote market={market.authenticated ? snapshot : undefined} />
        <TicketMarketChart
          key={funds.scopeKey}
          accountScope={funds.scopeKey}
          query={market}
          interval={interval}
          onIntervalChange={setInterval}
        />
        {locale === null && funds.userId !== null ? (
          <Text role="alert" size="sm" className="text-fg-secondary">
            {t('ticketMarket.languageUnavailable')}
          </Text>
        ) : null}
        <TicketOrderWorkspace funds={funds} {...workspace} />
      </KeyboardAwareScrollView>
    </Box>
  );
}
