/*
 * Offers the preview of the card, the one change of design that its look allows, notes on the
 * review, and a button to refresh the review. What is offered follows from the look, while the
 * controller's state only decides whether it can be pressed. ChangeAction turns look.action into
 * at most one control, and ReviewNotes explains limits without changing anything.
 */
import Eye from 'lucide-react-native/icons/eye';
import Lock from 'lucide-react-native/icons/lock';
import Palette from 'lucide-react-native/icons/palette';
import { AppButton } from '@/ui/buttons/AppButton';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { UCardTextAction } from '../kit/UCardTextAction';
import { ucardStyles } from '../kit/ucardStyles';
import { useServiceTime } from '../kit/useServiceTime';
import type { CardLook } from './cardLook';
import type { ReceiptPartProps } from './receiptState';

interface DesignActionsProps extends ReceiptPartProps {
  look: CardLook;
}

/** Seeing the card, and changing its looks as far as its review allows. */
export function DesignActions({ controller, order, callbacks, look }: DesignActionsProps) {
  const t = useT();
  const { busy, loading, designReviewRefreshing, networkChange } = controller;
  // Holds back changes and the review refresh while other work runs or a network change is
  // unfinished. The preview ignores it, since it only shows the card.
  const isLocked = busy || loading || designReviewRefreshing || networkChange !== null;
  return (
    <>
      <Box className="flex-row flex-wrap items-center gap-x-[8px]">
        {look.finish ? (
          <UCardTextAction
            label={t('ucard.design.previewCard')}
            icon={Eye}
            onPress={() => callbacks.onPreview(order.orderNo)}
          />
        ) : null}
        <ChangeAction look={look} isLocked={isLocked} callbacks={callbacks} />
      </Box>
      <ReviewNotes look={look} />
      {look.canRefresh ? (
        <AppButton
          variant="outline"
          text={t('ucard.diy.refreshDesignReview')}
          disabled={isLocked}
          onPress={controller.reloadDesignReview}
        />
      ) : null}
    </>
  );
}

/**
 * The lock is worked out once in DesignActions and handed down, so the change action and the
 * refresh button are held back together.
 */
interface ChangeActionProps extends Pick<DesignActionsProps, 'look' | 'callbacks'> {
  isLocked: boolean;
}

function ChangeAction({ look, isLocked, callbacks }: ChangeActionProps) {
  const t = useT();
  // null shows nothing, and 'locked' shows a note that can't be pressed. The remaining cases are
  // buttons.
  switch (look.action) {
    case null:
      return null;
    case 'locked':
      return (
        <Box className="flex-row items-center gap-[6px] px-[12px]">
          <Icon as={Lock} size={15} className="text-fg-secondary" />
          <Text className={ucardStyles.footnote}>{t('ucard.diy.locked')}</Text>
        </Box>
      );
    // Only a used-up cancel limit disables this one; any other value of look.spent still shows its
    // warning in ReviewNotes but leaves the button usable.
    case 'cancelAndEdit':
      return (
        <UCardTextAction
          label={t('ucard.diy.cancelAndEdit')}
          icon={Palette}
          disabled={isLocked || look.spent === 'cancelLimit'}
          onPress={callbacks.onCancelDesign}
        />
      );
    // Covers 'edit' and whatever other action is left. They differ only in their label and open
    // the same page; both wait while look.isWaiting is set.
    default:
      return (
        <UCardTextAction
          label={look.action === 'edit' ? t('ucard.diy.title') : t('ucard.design.changeFinish')}
          icon={Palette}
          disabled={isLocked || look.isWaiting}
          onPress={callbacks.onAppearance}
        />
      );
  }
}

function ReviewNotes({ look: { review, reviewStatus, spent } }: { look: CardLook }) {
  const t = useT();
  const toText = useServiceTime();
  // Without a review there is neither an eligibility to explain nor a time at which the limits
  // reset.
  if (!review) return null;
  // The note on eligibility is dropped once the design is confirmed. The warning is independent of
  // it, so both can show; look.spent picks its text, which is given the reset time.
  return (
    <>
      {!review.eligibleForCustomDesign && reviewStatus !== 'confirmed' ? (
        <Text className={ucardStyles.footnote}>{t('ucard.diy.reviewEligibility')}</Text>
      ) : null}
      {spent ? (
        <Text accessibilityRole="alert" className="text-[13px] text-brand-warning-text">
          {t(`ucard.diy.${spent}`, { time: toText(review.limitsResetAt) })}
        </Text>
      ) : null}
    </>
  );
}
