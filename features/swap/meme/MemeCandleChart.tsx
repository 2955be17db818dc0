/*
 * Draws a candle series with a toolbar above it and the prices of the selected candle below. The
 * chart reports a time through onSelect; the candle is looked up from that time on each render and
 * feeds both the toolbar and CandlePrices. A reset clears the time and raises resetVersion, which
 * reaches the chart in its payload.
 */
import RotateCcw from 'lucide-react-native/icons/rotate-ccw';
import { useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { OfflineFinancialChart } from '@/ui/chart/OfflineFinancialChart';
import { useLanguage, useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens, useTextTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { CandlePrices } from './CandlePrices';
import { buildCandlePayload, hasTurnover } from './candlePayload';
import type { MemeCandle, MemeCandlePeriod } from './memeRecords';
import { compactUsd } from './memeTexts';

/**
 * A window of exactly 390 still gets the taller chart of 250; a narrower one gets 223.
 */
const NARROW_WINDOW = 390;

interface MemeCandleChartProps {
  /** At least one, the oldest first. */
  items: readonly MemeCandle[];
  period: MemeCandlePeriod;
}

export function MemeCandleChart({ items, period }: MemeCandleChartProps) {
  const t = useT();
  const locale = useLanguage();
  const fontScale = useFontScale();
  const brand = useBrandTokens();
  const text = useTextTokens();
  const { width } = useWindowDimensions();
  // Keeps the time and not the candle, so that a reloaded series supplies its own values for it.
  const [selectedTime, setSelectedTime] = useState<number | null>(null);
  // A counter and not a flag, so that a second reset in a row also changes the payload.
  const [resetVersion, setResetVersion] = useState(0);
  // Undefined when nothing is selected or the series doesn't hold that time; the toolbar then
  // shows the label for the latest candle.
  const selected = items.find(({ ts }) => ts === selectedTime);
  // The turnover is that of the selected candle, or of the last one without a selection. Null
  // means that this candle has none though others do; undefined means that the whole series has
  // none, and the toolbar leaves its text blank.
  return (
    <Box accessibilityLabel={t('meme.chart')} className="gap-[8px]">
      <ChartToolbar
        selected={selected}
        turnover={hasTurnover(items) ? ((selected ?? items.at(-1))?.turnover ?? null) : undefined}
        onReset={() => {
          setSelectedTime(null);
          setResetVersion(resetVersion + 1);
        }}
      />
      <Box style={{ height: width < NARROW_WINDOW ? 223 : 250 }}>
        <OfflineFinancialChart
          payload={buildCandlePayload({
            items,
            period,
            resetVersion,
            fontScale,
            locale,
            brand,
            text,
          })}
          onSelect={setSelectedTime}
          loadingLabel={t('common.loading')}
          errorLabel={t('meme.unavailable')}
        />
      </Box>
      {selected ? <CandlePrices candle={selected} /> : null}
    </Box>
  );
}

interface ChartToolbarProps {
  selected?: MemeCandle;
  /** Of the candle that is shown; absent for a series without any. */
  turnover?: number | null;
  onReset: () => void;
}

function ChartToolbar({ selected, turnover, onReset }: ChartToolbarProps) {
  const t = useT();
  const language = useLanguage();
  return (
    <Box className="flex-row items-center gap-[10px]">
      <Text className="shrink text-[12px] leading-[17px] text-fg-secondary">
        {selected ? formatCandleTime(selected.ts, language) : t('meme.chartLatest')}
      </Text>
      <Text className="flex-1 text-right text-[12px] leading-[17px] text-fg-secondary">
        {turnover === undefined
          ? ''
          : `${t('meme.chartTurnover')} ${compactUsd(turnover, language, 2)}`}
      </Text>
      <Pressable
        accessibilityLabel={t('meme.chartReset')}
        hitSlop={6}
        onPress={onReset}
        className="h-[32px] w-[32px] items-center justify-center active:opacity-70"
      >
        <Icon as={RotateCcw} size="sm" className="text-fg-secondary" />
      </Pressable>
    </Box>
  );
}

/**
 * Candle times count seconds, hence the factor of 1000. The h23 cycle writes midnight as 00 in
 * every language, and without a time zone option the device's own zone applies.
 */
function formatCandleTime(seconds: number, locale: string): string {
  const format = new Intl.DateTimeFormat(locale, {
    year: '2-digit',
    month: '2-digit',
    day: '2-digit',
    hour: '2-digit',
    minute: '2-digit',
    hourCycle: 'h23',
  });
  return format.format(seconds * 1000);
}
