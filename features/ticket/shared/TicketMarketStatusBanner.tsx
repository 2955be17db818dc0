/*
 * Shows one line about the market's session, coloured for an open market or for everything else.
 * The flags and the session may contradict each other, so colour and text follow the same
 * precedence: a failed read first, then a known session, then loading.
 */
import '@/ui/i18n/messages/ticketMarket';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useThemeTokenMode } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import type { TicketMarketSession } from '../ticketSnapshot';

interface TicketMarketStatusBannerProps {
  session?: TicketMarketSession['session'];
  unavailable?: boolean;
  loading?: boolean;
  /** Points by which the banner reaches beyond its parent on both sides. */
  bleedHorizontal?: number;
  bleedVertical?: number;
}

const OPEN_COLORS = {
  light: { background: '#E3F8EF', text: '#087A55' },
  dark: { background: '#082A22', text: '#8AF0CC' },
};
/**
 * One pair serves both theme modes, unlike the colours for an open market.
 */
const OTHER_COLORS = { background: '#9977FF', text: '#FFFFFF' };

/** Whether the market is open; nothing until that is known or looked up. */
export function TicketMarketStatusBanner(props: TicketMarketStatusBannerProps) {
  const { session, unavailable = false, loading = false } = props;
  const { bleedHorizontal = 0, bleedVertical = 0 } = props;
  const t = useT();
  const mode = useThemeTokenMode();
  if (!unavailable && !loading && !session) return null;
  // A session left over from an earlier read must not show as open once the market is unavailable.
  const isOpen = !unavailable && session === 'open';
  const colors = isOpen ? OPEN_COLORS[mode] : OTHER_COLORS;
  return (
    <Box
      className="px-[16px] py-[6px]"
      style={{
        backgroundColor: colors.background,
        marginHorizontal: -bleedHorizontal,
        marginVertical: -bleedVertical,
      }}
    >
      <Text
        accessibilityLiveRegion="polite"
        size="xs"
        className="text-center font-medium"
        style={{ color: colors.text }}
      >
        {t(chooseText(props))}
      </Text>
    </Box>
  );
}

/**
 * A known session wins over loading, so a refetch doesn't replace the text. The closed text is
 * reached only with a session other than 'open', because the banner renders nothing when all three
 * are missing.
 */
function chooseText({ session, unavailable, loading }: TicketMarketStatusBannerProps): MessageKey {
  if (unavailable) return 'ticketMarket.sessionUnavailable';
  if (session === 'open') return 'ticketMarket.openBanner';
  return loading && !session ? 'ticketMarket.loadingBanner' : 'ticketMarket.closedBanner';
}
