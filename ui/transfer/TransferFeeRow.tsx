/*
 * Shows the network fee as a caption on the left and, on the right, the level, the cost and an
 * approximate value in dollars.
 */
import '@/ui/i18n/messages/networkSheets';
import { Numeric } from '../cards/Numeric';
import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { describeFee, type TransferConfirmation } from './transferSummary';

interface TransferFeeRowProps {
  confirmation: TransferConfirmation;
  /**
   * Left to the caller, as the caption is small and uppercase in one view and large in the other.
   */
  captionClassName: string;
}

export function TransferFeeRow({ confirmation, captionClassName }: TransferFeeRowProps) {
  const t = useT();
  const { level, cost } = describeFee(confirmation, t);
  // The last line is left out when there is no dollar value, so no empty row remains.
  return (
    <Box className="w-full flex-row justify-between gap-[12px]">
      <Text className={captionClassName}>{t('web3.fee.title')}</Text>
      <Box className="max-w-[65%] items-end">
        <Text className="text-right">{level}</Text>
        <Numeric text={cost} className="text-right text-sm text-fg-secondary" />
        {confirmation.networkFeeUsdApprox ? (
          <Text size="xs" className="text-right text-fg-muted">
            {confirmation.networkFeeUsdApprox}
          </Text>
        ) : null}
      </Box>
    </Box>
  );
}
