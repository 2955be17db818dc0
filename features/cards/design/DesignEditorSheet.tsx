/*
 * Opens the design editor for the current order and fills it with what is already known of the
 * design. A withdrawn design comes back with its pictures, so the editor waits until these have
 * been read; other designs start without pictures. What the holder may change depends on the
 * review's eligibility and on what the service's config supports.
 */
import Palette from 'lucide-react-native/icons/palette';
import { useT } from '@/ui/i18n/t';
import type { UCardController } from '../controller/ucardController';
import { UCardSheet } from '../kit/UCardSheet';
import { useServiceTime } from '../kit/useServiceTime';
import { UCARD_STANDARD_FINISH } from '../records/cardValues';
import type { UCardOrder } from '../records/order';
import { MissingMedia } from './PreviewSheet';
import { pickUCardDesignBackground } from './pickBackground';
import { pickUCardDesignSignature } from './pickSignature';
import { readMissingMedia, savedDesignImage } from './savedDesign';
import { UCardDesignEditor } from './UCardDesignEditor';
import type { DesignSheets } from './useDesignSheets';

interface DesignEditorSheetProps {
  controller: UCardController;
  sheets: DesignSheets;
}

export function DesignEditorSheet({ controller, sheets }: DesignEditorSheetProps) {
  const t = useT();
  const { order, designSaving } = controller;
  return (
    <UCardSheet
      isOpen={sheets.isEditorOpen}
      onClose={() => {
        // Covers each way of closing that ends in `onClose`, not only the backdrop.
        if (!designSaving) sheets.closeAppearance();
      }}
      closeOnBackdropPress={!designSaving}
      title={t('ucard.diy.title')}
      icon={Palette}
    >
      {sheets.isEditorOpen && order ? (
        <EditorOfOrder controller={controller} order={order} isReviewed={sheets.isReviewed} />
      ) : null}
    </UCardSheet>
  );
}

interface EditorOfOrderProps {
  controller: UCardController;
  order: UCardOrder;
  isReviewed: boolean;
}

function EditorOfOrder({ controller, order, isReviewed }: EditorOfOrderProps) {
  const toText = useServiceTime();
  const { config, designReview: review, designMedia } = controller;
  // Only a cancelled review gives back its pictures and a resubmission budget. In any other status
  // the editor still takes over the finish and, where allowed, the nickname.
  const withdrawn = review?.status === 'cancelled' ? review : null;
  // Null without a withdrawn design, so missing pictures hold up nobody else.
  const missing = withdrawn && readMissingMedia(controller);
  if (missing) {
    // Stands in place of the editor, because pictures go in as initial values: they have to be
    // there when it mounts.
    return <MissingMedia hasFailed={missing === 'failed'} onRetry={controller.reloadDesignMedia} />;
  }
  // Eligibility counts only where designs are reviewed, and then it must be exactly true: with no
  // review read, the custom fields stay shut.
  const isCustom = !isReviewed || review?.eligibleForCustomDesign === true;
  // A change of the key mounts a fresh editor with new initial values, and drops what was entered.
  // Order A7 at revision 2 gives "A7:2:true"; without a review it is "A7::", as `join` writes
  // undefined as nothing.
  return (
    <UCardDesignEditor
      key={[order.orderNo, review?.revision, review?.eligibleForCustomDesign].join(':')}
      initialFinish={review?.cardFinish ?? order.cardFinish ?? UCARD_STANDARD_FINISH}
      // Who has lost the right to these would send them unseen, and be refused each time.
      initialNickname={isCustom ? review?.nickname : undefined}
      initialBackground={withdrawn && isCustom ? savedDesignImage(designMedia.background) : null}
      initialSignature={withdrawn ? savedDesignImage(designMedia.signature) : null}
      resubmitBudget={
        withdrawn
          ? {
              remaining: withdrawn.resubmissionsRemaining,
              reset: toText(withdrawn.limitsResetAt),
            }
          : undefined
      }
      submitForReview={config?.cardDesignReviewSupported === true}
      customDesignAllowed={isCustom}
      onPickBackground={pickUCardDesignBackground}
      onPickSignature={config?.cardDesignSignatureSupported ? pickUCardDesignSignature : undefined}
      onConfirm={controller.confirmDesign}
      disabled={
        controller.busy ||
        controller.loading ||
        controller.designSaving ||
        controller.designReviewRefreshing
      }
    />
  );
}
