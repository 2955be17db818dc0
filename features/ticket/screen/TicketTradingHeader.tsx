/*
 * Draws the top bar of the trading screen: an optional back button, the market's name, a tier
 * badge and a badge for the session. It holds no state; the session passed in decides the text,
 * the surface and the dot of the last badge. Until a session arrives, that badge says that the
 * market is awaited and looks muted.
 */
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { HeaderBackButton } from '@/ui/rows/HeaderBackButton';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { useTicketMarketTheme } from '../shared/useTicketMarketTheme';
import type { TicketMarketSession } from '../ticketSnapshot';

interface TicketTradingHeaderProps {
  /**
   * When false, nothing takes the button's place and the name moves to the left edge.
   */
  showBack: boolean;
  /** Absent until the first snapshot. */
  session?: TicketMarketSession['session'];
}

export function TicketTradingHeader({ showBack, session }: TicketTradingHeaderProps) {
  const t = useT();
  const palette = useTicketMarketTheme();
  const { top } = useSafeAreaInsets();
  // Any session but 'open', an absent one included, gets the muted colours. The text key is built
  // from the session's value, so a new value needs its own message under ticketTrade.sessions.
  const isOpen = session === 'open';
  return (
    <Box
      className="flex-row items-center gap-[6px] px-[12px] pb-[8px]"
      style={[styles.header, { paddingTop: top + 6, borderBottomColor: palette.border }]}
    >
      {showBack ? (
        <HeaderBackButton
          iconColor={palette.primary}
          className="rounded-[10px]"
          style={[styles.back, { backgroundColor: palette.surfaceMuted }]}
        />
      ) : null}
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        className="shrink-0 grow font-semibold"
        style={{ color: palette.primary }}
      >
        TICKET / USDT
      </Text>
      <Badge text={t('ticketTrade.tier')} color={palette.accent} surface={palette.accentSoft} />
      <Badge
        text={t(session ? `ticketTrade.sessions.${session}` : 'ticketTrade.awaitingMarket')}
        color={palette.secondary}
        surface={isOpen ? palette.buySoft : palette.surfaceMuted}
        dot={isOpen ? palette.buy : palette.muted}
      />
    </Box>
  );
}

interface BadgeProps {
  text: string;
  color: string;
  surface: string;
  /**
   * Besides drawing the dot, this lets the badge shrink. The tier badge passes none and keeps its
   * width, so a long session text is cut first.
   */
  dot?: string;
}

function Badge({ text, color, surface, dot }: BadgeProps) {
  return (
    <Box
      className={cn(
        'flex-row items-center gap-[5px] rounded-full px-[8px] py-[3px]',
        // Gives way to the name of the market.
        dot && 'min-w-0 shrink',
      )}
      style={{ backgroundColor: surface }}
    >
      {dot ? (
        <Box className="h-[6px] w-[6px] rounded-full" style={{ backgroundColor: dot }} />
      ) : null}
      <Text numberOfLines={1} size="xs" className="min-w-0 shrink font-medium" style={{ color }}>
        {text}
      </Text>
    </Box>
  );
}

/**
 * Only fixed values stand here; colours and the top inset come from hooks and are added inline.
 */
const styles = StyleSheet.create({
  header: { borderBottomWidth: StyleSheet.hairlineWidth },
  back: { width: 36, height: 36, marginLeft: 0 },
});
