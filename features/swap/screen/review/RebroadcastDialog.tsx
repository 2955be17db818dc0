/*
 * Asks the user to confirm sending an already signed transaction once more and lists what that
 * transaction contains. The `rebroadcast` object controls it all: a non-null `review` opens the
 * dialog and fills it, and its `close` and `confirm` handle the two ways out.
 */
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import type { SwapRebroadcastReview } from '../../execution/swapRebroadcastReview';
import { SwapDetailRow } from '../SwapDetailRow';
import type { Rebroadcast } from '../useRebroadcast';

/** What sending the signed transaction again would do. */
export function RebroadcastDialog({
  rebroadcast,
  busy,
}: {
  rebroadcast: Rebroadcast;
  /**
   * Blocks confirming while other work is going on; it does not close the dialog.
   */
  busy: boolean;
}) {
  const { review, close, confirm } = rebroadcast;
  const t = useT();
  return (
    <ConfirmModal
      title={t('nativeSwap.rebroadcastTransaction')}
      confirmText={t('nativeSwap.confirmRebroadcast')}
      isOpen={review !== null}
      isDisabled={busy}
      onClose={close}
      onConfirm={confirm}
    >
      {review ? <SignedTransaction review={review} /> : null}
    </ConfirmModal>
  );
}

function SignedTransaction({ review }: { review: SwapRebroadcastReview }) {
  // A null `minDstAmount` marks a transaction that only grants an allowance: a note replaces the
  // minimum and the receiving token. Otherwise the minimum is shown as it stands, without scaling
  // by decimals, so the token's contract is listed beside it when known.
  const { txHash, chainId, walletAddress, minDstAmount, dstTokenAddress } = review;
  const t = useT();
  return (
    <Box className="gap-[12px]">
      <Note text={t('nativeSwap.rebroadcastDisclosure')} />
      <SwapDetailRow stacked label={t('nativeSwap.originalTransaction')} value={txHash} />
      <SwapDetailRow label={t('nativeSwap.network')} value={String(chainId)} />
      <SwapDetailRow stacked label={t('nativeSwap.wallet')} value={walletAddress} />
      {minDstAmount === null ? (
        <Note text={t('nativeSwap.allowanceTransactionOnly')} />
      ) : (
        <>
          <SwapDetailRow
            stacked
            label={t('nativeSwap.originalMinimumUnits')}
            value={minDstAmount}
          />
          {dstTokenAddress ? (
            <SwapDetailRow
              stacked
              label={t('nativeSwap.receiveTokenContract')}
              value={dstTokenAddress}
            />
          ) : null}
        </>
      )}
    </Box>
  );
}

function Note({ text }: { text: string }) {
  return <Text className="text-[13px] leading-[19px] text-fg-secondary">{text}</Text>;
}
