/*
 * Asks for confirmation before one order is cancelled and shows which order it is. The order
 * itself opens the dialog: a non-null `order` means open, so there is no separate flag to keep in
 * step. Confirming hands that same order back to the caller, which does the cancelling.
 */
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { TicketOrder } from '../../shared/orderRecords';
import { TicketBusinessNoText } from '../../shared/TicketBusinessNoText';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { basisKey } from '../records/basisKey';

interface CancelOrderDialogProps {
  /** Null while the dialog is closed. */
  order: TicketOrder | null;
  /**
   * When false, confirming is blocked and the dialog says so in an alert. `isStale` also blocks
   * confirming, but without a message here.
   */
  canSubmit: boolean;
  /** The records may be out of date. */
  isStale: boolean;
  onClose: () => void;
  onConfirm: (order: TicketOrder) => void;
}

export function CancelOrderDialog(props: CancelOrderDialogProps) {
  const { order, canSubmit, isStale, onClose, onConfirm } = props;
  const t = useT();
  // The handler checks `order` again because the modal exists while the dialog is closed; with a
  // null order a confirm does nothing.
  return (
    <ConfirmModal
      title={t('ticketCancel.title')}
      isOpen={order !== null}
      isDisabled={!canSubmit || isStale}
      onClose={onClose}
      onConfirm={() => order && onConfirm(order)}
    >
      {order ? <OrderToCancel order={order} canSubmit={canSubmit} /> : null}
    </ConfirmModal>
  );
}

function OrderToCancel({ order, canSubmit }: { order: TicketOrder; canSubmit: boolean }) {
  const { id, side, price, filledQuantity, remainingQuantity } = order;
  const t = useT();
  const theme = useTicketMarketTheme();
  // The basis of the order's inventory picks the wording for both the price and the remaining
  // quantity, so each key that `basisKey` returns needs a text in both groups.
  const key = basisKey(order.inventoryBasis);
  // An order without a price gets a dash, which keeps the sentence whole.
  const priceText = t(`ticketRecords.price.${key}`, { value: price ?? '—' });
  return (
    <Box className="gap-[8px]">
      <Text className="text-[14px] leading-[21px]">{t('ticketCancel.description')}</Text>
      <TicketBusinessNoText className="text-[13px] leading-[18px]">{id}</TicketBusinessNoText>
      <Text className="text-[14px] leading-[21px]">
        {`${t(`ticketTrade.${side}`)} · ${priceText}`}
      </Text>
      <Text className="text-[14px] leading-[21px]">
        {t(`ticketRecords.remaining.${key}`, {
          filled: filledQuantity,
          remaining: remainingQuantity,
        })}
      </Text>
      {canSubmit ? null : (
        <Text role="alert" className="text-[13px] leading-[18px]" style={{ color: theme.sell }}>
          {t('ticketCancel.unavailable')}
        </Text>
      )}
    </Box>
  );
}
