/*
 * Asks the holder to confirm that a design is taken out of its review, and shows how many
 * cancellations and resubmissions are left. Confirming goes through the sheets' `cancelDesign`; a
 * failure comes back as a code in the controller and is shown in the same sheet. While that is
 * being saved, the sheet can't be closed.
 */
import Palette from 'lucide-react-native/icons/palette';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import type { UCardController } from '../controller/ucardController';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';
import { useServiceTime } from '../kit/useServiceTime';
import type { DesignSheets } from './useDesignSheets';

interface DesignCancelSheetProps {
  controller: UCardController;
  sheets: DesignSheets;
}

/** Takes a design back out of its review. */
export function DesignCancelSheet({ controller, sheets }: DesignCancelSheetProps) {
  const t = useT();
  const toText = useServiceTime();
  const { designSaving, designReviewError, designReview } = controller;
  const review = sheets.reviewToCancel;
  // The counts below come from the review to cancel, but the time comes from the one that the
  // controller holds; without that one it is left empty.
  const time = designReview ? toText(designReview.limitsResetAt) : '';
  // A sheet that slides out has no review any more, which is no news.
  const hasFailed = sheets.isCancelOpen && (!review || designReviewError !== null);
  // Holds back only the confirming. Closing waits for `designSaving` alone, so a refresh in the
  // background doesn't lock the holder in.
  const isBusy = controller.busy || controller.loading || controller.designReviewRefreshing;
  const close = () => {
    if (!designSaving) sheets.closeCancel();
  };
  // The alert picks its text in order: the limit code names the reset time, another code with a
  // review at hand says that cancelling failed, and a changed or absent review says just that.
  // Confirming needs a review with at least one cancellation left.
  return (
    <UCardSheet
      isOpen={sheets.isCancelOpen}
      onClose={close}
      closeOnBackdropPress={!designSaving}
      title={t('ucard.diy.cancelDesignTitle')}
      subtitle={t('ucard.diy.cancelDesignHelp')}
      icon={Palette}
    >
      {review ? (
        <Text className={ucardStyles.body}>
          {t('ucard.diy.designBudget', {
            cancels: review.cancellationsRemaining,
            resubmits: review.resubmissionsRemaining,
            time,
          })}
        </Text>
      ) : null}
      {hasFailed ? (
        <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
          {designReviewError === 'UCARD_DESIGN_CANCEL_LIMIT'
            ? t('ucard.diy.cancelLimit', { time })
            : review && designReviewError !== 'UCARD_DESIGN_REVIEW_CHANGED'
              ? t('ucard.diy.cancelFailed')
              : t('ucard.diy.reviewChanged')}
        </Text>
      ) : null}
      <GradientButton
        text={t('ucard.diy.confirmDesignCancel')}
        isLoading={designSaving}
        disabled={!review?.cancellationsRemaining || isBusy}
        onPress={() => void sheets.cancelDesign()}
      />
      <AppButton
        variant="ghost"
        text={review ? t('ucard.diy.keepUnderReview') : t('common.close')}
        disabled={designSaving}
        onPress={close}
      />
    </UCardSheet>
  );
}
