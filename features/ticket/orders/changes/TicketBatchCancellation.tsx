/*
 * Leads the user through cancelling many orders at once with two dialogs and a notice. Choosing a
 * side calls `batch.prepare`; once the batch has an intent and a page, the review dialog can open,
 * and confirming there calls `batch.confirm`. The `batch` object holds the actual progress, while
 * this component keeps just the chosen side and which dialogs the user has asked for. A dialog is
 * visible when the user's wish and the state of the batch both allow it.
 */
import '@/ui/i18n/messages/ticketBatch';
import '@/ui/i18n/messages/ticketCancel';
import { useState } from 'react';
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { TicketCancelBatch, TicketCancelBatchPage } from '../../shared/marketState';
import { useTicketMarketTheme } from '../../shared/useTicketMarketTheme';
import { BatchNotice } from './BatchNotice';
import { RadioOptions } from './RadioOptions';

/**
 * Doubles as the source of the type of `side`, so a new entry also needs a text under
 * `ticketBatch.sides`.
 */
const SIDES = ['all', 'buy', 'sell'] as const;

interface TicketBatchCancellationProps {
  batch: TicketCancelBatch;
  /** There are orders to cancel. */
  showActions: boolean;
}

/** Cancels all orders of a side: choose, look at what that means, confirm, watch. */
export function TicketBatchCancellation({ batch, showActions }: TicketBatchCancellationProps) {
  const { phase, intent, page, busy, canPrepare } = batch;
  const t = useT();
  const theme = useTicketMarketTheme();
  // These flags record what the user asked for, not what is visible. An existing intent hides the
  // chooser even if its flag is still set.
  const [isChoosing, setChoosing] = useState(false);
  const [isReviewing, setReviewing] = useState(false);
  const [side, setSide] = useState<(typeof SIDES)[number]>('all');
  // The review needs figures that are loaded and settled. While the batch is being prepared, or
  // when its state is unknown or storage failed, the dialog stays shut and `BatchNotice` speaks
  // instead.
  const canReview =
    intent !== null && page !== null && !busy && phase !== 'unknown' && phase !== 'storageError';
  return (
    <>
      {showActions && !intent ? (
        <Pressable
          aria-expanded={isChoosing}
          disabled={!canPrepare}
          onPress={() => setChoosing(true)}
          className="min-h-[44px] items-center justify-center self-end px-[4px] active:opacity-70"
        >
          <Text
            className="text-[13px] font-medium leading-[18px]"
            style={{ color: canPrepare ? theme.accent : theme.muted }}
          >
            {t('ticketBatch.openAction')}
          </Text>
        </Pressable>
      ) : null}
      <BatchNotice
        batch={batch}
        onReview={() => setReviewing(true)}
        onDismiss={() => {
          // Takes back the wish to review as well; a flag left standing would open the dialog by
          // itself as soon as another batch became reviewable.
          setReviewing(false);
          batch.dismiss();
        }}
      />
      <ConfirmModal
        title={t('ticketBatch.selectScope')}
        confirmText={t('ticketBatch.review')}
        isOpen={isChoosing && !intent}
        isDisabled={!canPrepare}
        onClose={() => setChoosing(false)}
        onConfirm={() => {
          setChoosing(false);
          // Set before there is anything to review. The dialog waits for `canReview`, so it opens
          // by itself when `prepare` has brought an intent and a page, and stays closed if it
          // fails.
          setReviewing(true);
          batch.prepare(side);
        }}
      >
        <RadioOptions
          label={t('ticketBatch.selectScope')}
          options={SIDES.map((id) => ({ id, label: t(`ticketBatch.sides.${id}`) }))}
          value={side}
          onChange={setSide}
        />
      </ConfirmModal>
      <ConfirmModal
        title={t('ticketBatch.title')}
        isOpen={isReviewing && canReview}
        isDisabled={!batch.canConfirm}
        onClose={() => {
          setReviewing(false);
          // Closing the review of an unconfirmed batch gives the batch up. A confirmed one may be
          // partly carried out, so it is kept and can be resumed from the notice.
          if (!intent?.confirmed) batch.dismiss();
        }}
        onConfirm={() => {
          setReviewing(false);
          // Serves the first confirmation and resuming alike. Passing the id names the batch whose
          // figures were on screen.
          if (intent) batch.confirm(intent.batchId);
        }}
      >
        {page ? <BatchReview page={page} canConfirm={batch.canConfirm} /> : null}
      </ConfirmModal>
    </>
  );
}

/**
 * Shows the whole scope next to what is left: `total` counts the batch, `summary.active` the
 * orders still to be cancelled. The two differ when a paused batch is reviewed again.
 */
function BatchReview({ page, canConfirm }: { page: TicketCancelBatchPage; canConfirm: boolean }) {
  const { side, total, summary } = page;
  const t = useT();
  const theme = useTicketMarketTheme();
  return (
    <Box className="gap-[8px]">
      <Text className="text-[14px] font-medium leading-[21px]">
        {t('ticketBatch.scope', { side: t(`ticketBatch.sides.${side}`), total })}
      </Text>
      <Text className="text-[14px] leading-[21px]">{t('ticketBatch.description')}</Text>
      <Text className="text-[14px] leading-[21px]">
        {t('ticketBatch.remaining', { count: summary.active })}
      </Text>
      {canConfirm ? null : (
        <Text role="alert" className="text-[13px] leading-[18px]" style={{ color: theme.sell }}>
          {t('ticketCancel.unavailable')}
        </Text>
      )}
    </Box>
  );
}
