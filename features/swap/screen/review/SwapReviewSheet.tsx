/*
 * Shows the terms of a prepared swap in a bottom sheet and offers the button that confirms it. The
 * sheet opens while the terms are still being prepared, with placeholders or estimates, and fills
 * in once `review` arrives. It keeps its own copy of the last review for the closing animation,
 * while the confirm button follows the live one. Fees and amounts are turned into text here;
 * signing is left to `onConfirm`.
 */
import { useState } from 'react';
import { ScrollView, useWindowDimensions } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { formatUnits } from 'viem';
import { AppButton } from '@/ui/buttons/AppButton';
import { formatAddress } from '@/ui/format/formatAddress';
import { useLanguage, useT } from '@/ui/i18n/t';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { ScreenFooterButton } from '@/ui/sheet/ScreenFooterButton';
import { SheetHeader } from '@/ui/sheet/SheetHeader';
import { getSheetMaxHeight } from '@/ui/sheet/sheetSize';
import { Box } from '@/ui/toolkit/Box';
import type { SwapTerms } from '../../rules/swapTerms';
import type { NativeSwapController } from '../../state/nativeSwapController';
import { SwapDetailRow } from '../SwapDetailRow';
import { SwapIdentity } from '../SwapIdentity';
import { describeAmount, describeMinimum, NOTHING } from '../swapTexts';

interface SwapReviewSheetProps {
  swap: NativeSwapController;
  onConfirm: () => void;
}

/** The user's last look at a swap before it is signed. */
export function SwapReviewSheet({ swap, onConfirm }: SwapReviewSheetProps) {
  const t = useT();
  const { review, busy, closeTrade } = swap;
  const { height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const isOpen = isReviewOpen(swap);
  // While the sheet slides out, it still shows what it was closed with.
  const [shown, setShown] = useState(review);
  // Setting state during render makes React render again before anything is shown; the comparison
  // ends that after one round. An open sheet also copies a null review, so terms of an earlier
  // swap do not appear while new ones are prepared. A closed one copies nothing and keeps its
  // content.
  if (isOpen && shown !== review) setShown(review);
  // The button depends on `review`, not on `shown`: terms that linger during the slide out cannot
  // be confirmed once the review is gone.
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={closeTrade}
      heightRatio={0.52}
      // Large text needs more on a small phone: nobody should confirm what lies below the edge.
      contentStyle={{ maxHeight: getSheetMaxHeight(height, top) }}
      scrollable={false}
      respectBottomSafeArea={false}
    >
      <SheetHeader noBorder title={t('nativeSwap.confirm_swap')} onClose={closeTrade} />
      <ScrollView contentContainerClassName="gap-[12px] px-[16px] pb-[8px]">
        <ReviewTerms swap={swap} terms={shown?.terms} />
      </ScrollView>
      <ScreenFooterButton surfaceClassName="">
        <AppButton
          testID="swap-confirm"
          size="lg"
          text={t('nativeSwap.confirm_swap')}
          disabled={!review || busy}
          onPress={onConfirm}
        />
      </ScreenFooterButton>
    </BottomSheet>
  );
}

/** Open from the first press on, but never behind a question that the preparation asks. */
function isReviewOpen(swap: NativeSwapController): boolean {
  const { review, preparingReview, srcToken, dstToken, execution } = swap;
  const isAsking = execution.ownershipNotice || execution.authorization.credentialOpen;
  // A question hides the sheet only during preparation; once a review exists, it stays open even
  // while credentials are asked for. Both tokens must be set in either case.
  return (review !== null || (preparingReview && !isAsking)) && !!srcToken && !!dstToken;
}

interface ReviewTermsProps {
  swap: NativeSwapController;
  /** Absent while they are prepared. */
  terms?: SwapTerms;
}

function ReviewTerms({ swap, terms }: ReviewTermsProps) {
  const t = useT();
  const language = useLanguage();
  const { walletName, accountAddress, network, config, amount, srcToken, dstToken } = swap;
  // Prefers the wallet that the terms were made for, even if the current account has changed
  // since.
  const wallet = terms?.wallet ?? accountAddress;
  // Serves two rows: where an approval is required, the allowance shown equals the amount paid.
  const paid = `${amount} ${srcToken?.symbol ?? ''}`;
  // The binding minimum comes from the terms; until they arrive, the controller's current figure
  // stands in.
  const minimum =
    terms && dstToken
      ? describeAmount(terms.minimum, dstToken, language)
      : describeMinimum(swap, language);
  return (
    <>
      <SwapIdentity
        walletName={walletName || t('nativeSwap.wallet')}
        address={formatAddress(wallet, 8, 6)}
        addressLabel={`${t('nativeSwap.wallet')}: ${wallet}`}
        network={network}
        networkName={config?.name ?? NOTHING}
      />
      <Box className="gap-[10px] rounded-[16px] bg-brand-page-bg p-[14px]">
        <SwapDetailRow label={t('nativeSwap.pay')} value={paid} />
        <SwapDetailRow label={t('nativeSwap.minimumReceived')} value={minimum} />
        <SwapDetailRow label={t('nativeSwap.networkFeeMaximum')} value={describeFee(swap, terms)} />
        {terms?.approvalRequired ? (
          <SwapDetailRow label={t('nativeSwap.allowance')} value={paid} />
        ) : null}
      </Box>
    </>
  );
}

/** Of both transactions, where there are two. */
function describeFee({ config }: NativeSwapController, terms?: SwapTerms): string {
  if (!terms) return NOTHING;
  // Both are upper limits in the network coin's smallest unit. With 18 decimals, 3000000000000000
  // plus 1000000000000000 reads as 0.004.
  const total = terms.feeLimit + terms.approvalFeeLimit;
  return `${formatUnits(total, config?.decimals ?? 18)} ${config?.symbol ?? ''}`;
}
