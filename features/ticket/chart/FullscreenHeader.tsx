/*
 * Shows the pair, its last price, the change and the previous close above a fullscreen chart, with
 * a button to leave it. The figures scroll sideways while the button stays outside the scrolling
 * part, so long numbers can't push it off the screen.
 */
import Minimize2 from 'lucide-react-native/icons/minimize-2';
import { ScrollView } from 'react-native';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { formatTicketChange } from '../shared/formatTicketChange';
import type { TicketMarketQuery } from '../shared/marketState';
import { IconButton } from './ChartControls';

interface FullscreenHeaderProps {
  query: TicketMarketQuery;
  onClose: () => void;
}

export function FullscreenHeader({ query, onClose }: FullscreenHeaderProps) {
  const t = useT();
  const { safetyAccent, errorAccent } = useBrandTokens();
  // Data may still be held when the user is no longer authenticated; the quote is then ignored and
  // dashes appear.
  const quote = query.authenticated ? query.data?.market.quote : null;
  const change = quote?.changePercent;
  // The sign is read from the text: '-1.2' gives safetyAccent. A rise, a zero and a missing change
  // all give errorAccent, and the last price shares the colour.
  const color = change?.startsWith('-') ? safetyAccent : errorAccent;
  return (
    <Box className="flex-row items-center px-[12px]">
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        className="flex-1"
        contentContainerClassName="items-center gap-[12px] py-[6px]"
      >
        <Text size="sm" className="font-semibold text-fg-primary">
          TICKET / USDT
        </Text>
        <Numeric text={quote?.lastPrice ?? '—'} weight="semibold" style={{ color }} />
        {change ? (
          <Numeric text={formatTicketChange(change)} className="text-sm" style={{ color }} />
        ) : null}
        <Numeric
          text={`${t('ticketTrade.previousClose')} ${quote?.previousClose ?? '—'}`}
          className="text-xs text-fg-secondary"
        />
      </ScrollView>
      <IconButton icon={Minimize2} label={t('ticketMarket.exitFullscreen')} onPress={onClose} />
    </Box>
  );
}
