import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import type { FinancialChartPayload } from './financialChartPayload';

interface OfflineFinancialChartProps {
  payload: FinancialChartPayload;
  /** The start of the chosen candle, or null. */
  onSelect: (time: number | null) => void;
  loadingLabel: string;
  errorLabel: string;
}

/** The page that draws the candles doesn't exist yet, so every chart says that it can't be shown. */
export function OfflineFinancialChart({ payload, errorLabel }: OfflineFinancialChartProps) {
  return (
    <Box
      className="flex-1 items-center justify-center px-[24px]"
      style={{ backgroundColor: payload.palette.background }}
    >
      <Text accessibilityRole="alert" size="sm" className="text-center text-fg-secondary">
        {errorLabel}
      </Text>
    </Box>
  );
}
