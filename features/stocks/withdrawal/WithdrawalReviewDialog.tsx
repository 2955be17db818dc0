/*
 * Asks the user to confirm a withdrawal before it goes on. The flow owns the review: a non-null
 * one opens the dialog, closing it calls dropReview, and confirming hands over to confirm. The
 * dialog keeps no copy, so it shows the terms as the flow holds them.
 */
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { WithdrawalFlow, WithdrawalReview } from './createWithdrawalFlow';
import { withdrawalNetworkName } from './withdrawalNetworks';

interface WithdrawalReviewDialogProps {
  flow: WithdrawalFlow;
  /**
   * Null keeps the dialog closed and leaves its content out.
   */
  review: WithdrawalReview | null;
  /** Who receives the money. */
  address: string;
}

/** Exactly what is signed for next. */
export function WithdrawalReviewDialog({ flow, review, address }: WithdrawalReviewDialogProps) {
  const t = useT();
  return (
    <ConfirmModal
      title={t('pelvastra.withdrawal.review')}
      isOpen={review !== null}
      onClose={flow.dropReview}
      onConfirm={() => void flow.confirm()}
    >
      {review ? <Terms review={review} address={address} /> : null}
    </ConfirmModal>
  );
}

function Terms({ review, address }: { review: WithdrawalReview; address: string }) {
  const t = useT();
  // Amounts come with different units: the pledge uses the quote's unit, the withdrawn amount the
  // asset of the terms, and the fee the asset of the network.
  const { terms, network, unit } = review;
  // The pledge and fee rows are left out when they have no value. A pledge of 50 with the unit
  // USDT reads "50 USDT".
  return (
    <Box className="gap-[12px]">
      {terms.pledgeAmount ? (
        <Row
          label={t('pelvastra.withdrawal.pledgeAmount')}
          value={`${terms.pledgeAmount} ${unit}`}
        />
      ) : null}
      <Row label={t('pelvastra.withdrawal.amount')} value={`${terms.amount} ${terms.assetId}`} />
      <Row
        label={t('pelvastra.withdrawal.network')}
        value={`${network.assetId} · ${withdrawalNetworkName(network)}`}
      />
      {network.fee ? (
        <Row label={t('pelvastra.withdrawal.fee')} value={`${network.fee} ${network.assetId}`} />
      ) : null}
      <Row label={t('pelvastra.withdrawal.loginWallet')} value={address} />
    </Box>
  );
}

/**
 * The value is selectable, so an address can be copied, and on the web it may break anywhere so
 * that a long one doesn't overflow.
 */
function Row({ label, value }: { label: string; value: string }) {
  return (
    <Box className="gap-[2px]">
      <Text className="text-[12px] leading-[18px] text-fg-secondary">{label}</Text>
      <Text
        selectable
        className="text-[15px] font-medium leading-[22px] text-fg-primary web:break-all"
      >
        {value}
      </Text>
    </Box>
  );
}
