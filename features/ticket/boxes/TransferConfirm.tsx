/*
 * Asks the user to confirm a previewed transfer, showing the box, its Ticket count and the full
 * recipient address. The parent owns the question: a preview opens the dialog and null closes it.
 * Confirming hands that same object back, so what is sent can't differ from what was read.
 */
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { BoxTransferPreview } from './boxTransferRecords';

interface TransferConfirmProps {
  /** Null while nothing is asked. */
  question: BoxTransferPreview | null;
  /**
   * The parent has to set the question to null here, as the dialog keeps no open state of its own.
   * Confirming doesn't call this, so the parent closes the dialog in onConfirm too.
   */
  onClose: () => void;
  /** Gets the very transfer that the dialog has shown. */
  onConfirm: (confirmed: BoxTransferPreview) => void;
}

/** The last look at who gets which box. */
export function TransferConfirm({ question, onClose, onConfirm }: TransferConfirmProps) {
  const t = useT();
  const strong = 'text-[14px] font-medium leading-[20px] text-fg-primary';
  // The modal is rendered even with no question, so both its body and its confirm handler have to
  // cope with null.
  return (
    <ConfirmModal
      title={t('ticketBoxTransfer.confirmTitle')}
      isOpen={question !== null}
      onClose={onClose}
      onConfirm={() => question && onConfirm(question)}
    >
      {question ? (
        <Box className="gap-[10px]">
          <Box className="gap-[2px]">
            <Text selectable className={strong}>
              {question.boxNo}
            </Text>
            <Text size="sm" className="text-fg-secondary">
              {t('ticketBoxes.count', { count: question.ticketCount })}
            </Text>
          </Box>
          <Box className="gap-[2px]">
            <Text size="sm" className="text-fg-secondary">
              {t('ticketBoxTransfer.recipient')}
            </Text>
            <Text selectable className={strong}>
              {question.recipientAddress}
            </Text>
          </Box>
          <Text className="text-[13px] leading-[19px] text-fg-secondary">
            {t('ticketBoxTransfer.confirmBody')}
          </Text>
        </Box>
      ) : null}
    </ConfirmModal>
  );
}
