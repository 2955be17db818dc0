/*
 * Shows which network a paid order must be paid on, next to the network the wallet has selected.
 * The order's side comes from its payment snapshot and the wallet's side from the controller, so
 * the two can differ, and either falls back to one shared "unavailable" text when it can't be
 * named. The receipt decides what else appears: the switch action needs an order that this wallet
 * can pay now, and the expiry line needs one that is unpaid.
 */
import ArrowLeftRight from 'lucide-react-native/icons/arrow-left-right';
import Clock from 'lucide-react-native/icons/clock';
import { NetworkConfigs, networkIdToNetwork } from '@/config/networkConfigs';
import { useT } from '@/ui/i18n/t';
import { NetworkIcon } from '@/ui/icons/NetworkIcon';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import { useServiceTime } from '../kit/useServiceTime';
import type { UCardPaidOrder } from '../records/order';
import type { ReceiptPartProps } from './receiptState';

interface OrderNetworkProps extends ReceiptPartProps {
  /**
   * Narrows the inherited order to a paid one, so the payment snapshot can be read without a null
   * check.
   */
  order: UCardPaidOrder;
}

/** The network that the order is paid on, beside the wallet's own. */
export function OrderNetwork({ controller, order, receipt, callbacks }: OrderNetworkProps) {
  const t = useT();
  const brand = useBrandTokens();
  const toText = useServiceTime();
  // A chain without a matching network leaves this empty: the icon is then dropped and the
  // fallback text takes the name's place, while the rest of the box still renders.
  const network = networkIdToNetwork(Number(order.paymentSnapshot.chainId));
  const { selectedNetwork, busy, loading } = controller;
  const unknown = t('ucard.design.networkUnavailable');
  // The expiry time stays visible after it has passed, but goes once a payment is submitted, under
  // review or settled.
  const isUnpaid = receipt.state === 'pending_payment' || receipt.state === 'payment_expired';
  return (
    <Box className="gap-[12px]">
      <Box
        className="gap-[12px] rounded-[14px] border-hairline p-[14px]"
        style={{ borderColor: brand.sheetBorder }}
      >
        <Text className={ucardStyles.label}>{t('ucard.design.orderNetwork')}</Text>
        <Box className={ucardStyles.row}>
          {network ? <NetworkIcon network={network} size={24} /> : null}
          <Text className="min-w-0 flex-1 text-[15px] font-semibold text-fg-primary">
            {network ? NetworkConfigs[network].fullName : unknown}
          </Text>
        </Box>
        {receipt.payable === 'here' ? (
          <UCardTextAction
            label={t('ucard.design.switchOrderNetwork')}
            icon={ArrowLeftRight}
            disabled={busy || loading}
            onPress={callbacks.onChangeNetwork}
          />
        ) : null}
        <Box className="border-t-hairline pt-[12px]" style={{ borderColor: brand.sheetBorder }}>
          <UCardDetailRow
            label={t('ucard.design.currentWalletNetwork')}
            value={selectedNetwork ? NetworkConfigs[selectedNetwork].fullName : unknown}
          />
        </Box>
      </Box>
      {isUnpaid ? (
        <Box className="flex-row items-center gap-[8px]">
          <Icon as={Clock} size="sm" className="text-fg-secondary" />
          <Text className={ucardStyles.label}>
            {t('ucard.expiresAt', { time: toText(order.expiresAt) })}
          </Text>
        </Box>
      ) : null}
    </Box>
  );
}
