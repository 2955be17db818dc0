/*
 * Shows the network and the fee in two rows of the same layout. Pressing the fee only sets the
 * controller's flag, and TokenSendOverlays opens the sheet from it. Both rows read the controller
 * on each render and keep no copy of the fee.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import type { ReactNode } from 'react';
import { NetworkConfigs } from '@/config/networkConfigs';
import { isTron } from '@/config/networkFamilies';
import { Numeric } from '@/ui/cards/Numeric';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { splitTokenSendFeeCostStr } from './amountTexts';
import type { TokenSendController } from './useTokenSendScreenController';

/** The network, and what it takes for the transfer. A press on the fee changes it. */
export function TransferCostRows({ send }: { send: TokenSendController }) {
  const t = useT();
  const { network, feeResult, networkFeeUsdApprox, setIsFeeSheetOpen } = send;
  // Amount and symbol come in one text and are split so that each has its own style and the pair
  // can wrap. Before there is a fee result the split gets undefined; a symbol is drawn only if one
  // comes back.
  const fee = splitTokenSendFeeCostStr(feeResult?.costStr);
  // Tron sets the price of a transfer; there is nothing to choose.
  const canEditFee = network !== null && !isTron(network);
  // The same condition governs the press and the chevron, so the row never looks editable when it
  // isn't.
  return (
    <>
      <Row label={t('web3.network')}>
        <Text className="shrink text-right text-fg-primary">
          {network ? NetworkConfigs[network].name : '--'}
        </Text>
        <NetworkIcon network={network ?? undefined} size={28} />
      </Row>
      <Pressable
        disabled={!canEditFee}
        onPress={() => setIsFeeSheetOpen(true)}
        className="active:opacity-70"
      >
        <Row label={t('web3.fee.title')}>
          <Box className="shrink items-end">
            <Box className="flex-row flex-wrap justify-end gap-x-[4px]">
              <Numeric text={fee.amount} weight="medium" />
              {fee.symbol ? <Text className="text-brand-cancel-text">{fee.symbol}</Text> : null}
            </Box>
            {networkFeeUsdApprox ? (
              <Text size="xs" className="text-fg-muted">
                {networkFeeUsdApprox}
              </Text>
            ) : null}
          </Box>
          {canEditFee ? <Icon as={ChevronRight} size={18} className="text-fg-muted" /> : null}
        </Row>
      </Pressable>
    </>
  );
}

/**
 * The value side may shrink below the width of its content, so a long fee wraps instead of pushing
 * the label out.
 */
function Row({ label, children }: { label: string; children: ReactNode }) {
  return (
    <Box className="min-h-[28px] flex-row items-center justify-between gap-[12px]">
      <Text className="text-[16px] font-bold text-fg-primary">{label}</Text>
      <Box className="min-w-0 shrink flex-row items-center gap-[8px]">{children}</Box>
    </Box>
  );
}
