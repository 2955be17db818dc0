/*
 * Shows a foldable group with an order's number, creation time, receiver and transaction, and
 * links to the block explorer and the terms. OrderDetails keeps only whether the group is open;
 * Details derives everything else from the order on each render. Parts of the order that may be
 * missing, such as the payment terms or the hash, simply leave out their rows.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import ReceiptText from 'lucide-react-native/icons/receipt-text';
import { useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { networkIdToNetwork } from '@/config/networkConfigs';
import { buildExplorerTxUrl } from '@/features/history/explorerLinks';
import { openAddress } from '@/platform/open-address/openAddress';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import { UCardDetailRow } from '../kit/UCardDetailRow';
import { UCardGroup } from '../kit/UCardGroup';
import { useServiceTime } from '../kit/useServiceTime';
import type { UCardOrder } from '../records/order';
import { ucardReceiptTxHash } from '../records/orderRules';

/**
 * Shared by the foldable group and its contents, since the group passes both props on unchanged.
 */
interface OrderDetailsProps {
  order: UCardOrder;
  onTerms: () => void;
}

/** What support asks for; folded until it is wanted. */
export function OrderDetails({ order, onTerms }: OrderDetailsProps) {
  const t = useT();
  // Starts folded and lives only as long as the component. Details is mounted only while this is
  // true, so nothing in it is worked out before.
  const [isOpen, setOpen] = useState(false);
  return (
    <UCardGroup>
      <Pressable
        accessibilityState={{ expanded: isOpen }}
        onPress={() => setOpen(!isOpen)}
        className="min-h-[32px] flex-row items-center gap-[12px] active:opacity-70"
      >
        <Icon as={ReceiptText} size="lg" className="text-brand-accent" />
        <Text className="min-w-0 flex-1 text-[15px] font-semibold text-fg-primary">
          {t('ucard.design.orderDetails')}
        </Text>
        <Icon as={isOpen ? ChevronUp : ChevronDown} className="text-fg-muted" />
      </Pressable>
      {isOpen ? <Details order={order} onTerms={onTerms} /> : null}
    </UCardGroup>
  );
}

function Details({ order, onTerms }: OrderDetailsProps) {
  const t = useT();
  const toText = useServiceTime();
  // Can be null, for an order without payment terms; the receiver's row and the network then fall
  // away.
  const snapshot = order.paymentSnapshot;
  const hash = ucardReceiptTxHash(order);
  // The chain id is converted to a number for the lookup. The result is empty without a snapshot
  // and may be empty for a chain the app doesn't know.
  const network = snapshot && networkIdToNetwork(Number(snapshot.chainId));
  const viewTransaction = () => {
    // The button is shown under the same condition; the check is repeated here because the
    // explorer's address needs both values.
    if (!hash || !network) return;
    // Opening the page can fail on the device. The failure is logged and goes no further, as the
    // press handler has nobody to pass it to.
    openAddress(buildExplorerTxUrl(network, hash)).catch((error) =>
      captureError(error, { module: 'ucard', action: 'openReceiptTransaction' }),
    );
  };
  // The hash needs no known network to be shown, so it can still be selected when the explorer
  // button is missing. The order number and the button for the terms are there in every case.
  return (
    <>
      <UCardDetailRow selectable label={t('ucard.design.orderNumber')} value={order.orderNo} />
      <Text className="text-[13px] leading-[20px] text-fg-secondary">
        {t('ucard.createdAt', { time: toText(order.createdAt) })}
      </Text>
      {snapshot ? (
        <UCardDetailRow selectable label={t('ucard.receiver')} value={snapshot.receiverAddress} />
      ) : null}
      {hash ? (
        <UCardDetailRow selectable label={t('ucard.design.transactionHash')} value={hash} />
      ) : null}
      <Box className="gap-[8px]">
        {hash && network ? (
          <AppButton
            variant="outline"
            text={t('ucard.viewTransaction')}
            onPress={viewTransaction}
          />
        ) : null}
        <AppButton variant="ghost" text={order.agreement.title} onPress={onTerms} />
      </Box>
    </>
  );
}
