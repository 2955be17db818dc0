/*
 * Shows the open, high, low and close of one candle as labelled cells in a wrapping row, each
 * price shortened by formatCandlePrice.
 */
import { Numeric } from '@/ui/cards/Numeric';
import { getNumberFormat } from '@/ui/format/numberFormat';
import { useLanguage, useT } from '@/ui/i18n/t';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { MemeCandle } from './memeRecords';

const FIELDS = ['open', 'high', 'low', 'close'] as const;
const LARGE_TEXT = 1.15;

/** The four prices of the chosen candle; large text needs two rows for them. */
export function CandlePrices({ candle }: { candle: MemeCandle }) {
  const t = useT();
  const language = useLanguage();
  // Four cells of 25% fill one row; above a font scale of 1.15, cells of 50% wrap into two rows of
  // two.
  const width = useFontScale() > LARGE_TEXT ? '50%' : '25%';
  return (
    <Box className="flex-row flex-wrap gap-y-[8px]">
      {FIELDS.map((field) => (
        <Box key={field} style={{ width }}>
          <Text className="text-[11px] leading-[16px] text-fg-muted">
            {t(`meme.chartFields.${field}`)}
          </Text>
          <Numeric
            text={formatCandlePrice(candle[field], language)}
            weight="medium"
            className="text-[12px] leading-[17px]"
          />
        </Box>
      ))}
    </Box>
  );
}

/** 0.0000012346 is "1.235e-6". */
export function formatCandlePrice(price: number, locale: string): string {
  // Smaller prices would need a long run of zeros. 0.00001234 is not below the limit, so it still
  // goes through the number format of the language.
  if (price < 0.00001) return price.toExponential(3);
  return getNumberFormat(locale, { maximumSignificantDigits: 5 }).format(price);
}
