/*
 * Shows one card in large inside a sheet, either that of an order or the draft held by the
 * reservation. The preview in sheets tells which; an order's look and pictures come from the
 * controller, a draft's type and finish from the reservation. An order also gets a note on its
 * lock or review, and one on missing pictures. A finish picked for a draft goes into the
 * reservation at once, so the confirm button does nothing but close the sheet.
 */
import Lock from 'lucide-react-native/icons/lock';
import Palette from 'lucide-react-native/icons/palette';
import { AppButton } from '@/ui/buttons/AppButton';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Spinner } from '@/ui/toolkit/Spinner';
import { UCardArtwork } from '../art/UCardArtwork';
import { UCardFinishSelector } from '../art/UCardFinishSelector';
import type { UCardController } from '../controller/ucardController';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';
import { readCardLook } from '../receipt/cardLook';
import { supportsUCardCustomization } from '../records/cardValues';
import type { UCardOrder } from '../records/order';
import type { Reservation } from '../screen/useReservation';
import { readMissingMedia } from './savedDesign';
import type { DesignSheets } from './useDesignSheets';

interface PreviewSheetProps {
  controller: UCardController;
  reservation: Reservation;
  sheets: DesignSheets;
}

/** The card in large: that of an order, or the one that is being reserved. */
export function PreviewSheet({ controller, reservation, sheets }: PreviewSheetProps) {
  const t = useT();
  const { order } = controller;
  const { preview } = sheets;
  // The preview names its order by number, so the sheet shuts when the controller holds another
  // order or none, instead of showing the wrong card. Testing this const also lets TypeScript
  // treat order as present further down.
  const isOrder = preview?.kind === 'order' && order?.orderNo === preview.orderNo;
  const isDraft = preview?.kind === 'draft';
  // A draft of such a type gets no selector; the subtitle names its finish instead.
  const isFixed = !supportsUCardCustomization(reservation.cardType);
  // The key is put together from the finish, so each finish a reservation can hold needs a text
  // under ucard.preview.
  const finish = t(`ucard.preview.${reservation.finish}`);
  return (
    <UCardSheet
      isOpen={isDraft || (isOrder && readCardLook(order, controller).finish !== null)}
      onClose={sheets.closePreview}
      title={isDraft && !isFixed ? t('ucard.design.changeFinish') : t('ucard.design.previewCard')}
      subtitle={isDraft && isFixed ? t('ucard.design.fixedFinish', { finish }) : undefined}
      icon={Palette}
    >
      {isOrder ? <OrderPreview key={order.orderNo} controller={controller} order={order} /> : null}
      {isDraft ? <DraftPreview reservation={reservation} onClose={sheets.closePreview} /> : null}
    </UCardSheet>
  );
}

interface DraftPreviewProps {
  reservation: Reservation;
  onClose: () => void;
}

function DraftPreview({ reservation, onClose }: DraftPreviewProps) {
  const t = useT();
  // There is no local copy of the finish, so closing the sheet without the confirm button keeps a
  // new choice too.
  const { cardType, finish, setFinish } = reservation;
  return (
    <>
      <UCardArtwork interactive physical={cardType === 'physical'} finish={finish} />
      {supportsUCardCustomization(cardType) ? (
        <UCardFinishSelector value={finish} onChange={setFinish} />
      ) : null}
      <GradientButton text={t('common.confirm')} onPress={onClose} />
    </>
  );
}

interface OrderPreviewProps {
  controller: UCardController;
  order: UCardOrder;
}

/**
 * Mounted with the order number as its key, so another order starts with fresh component state.
 */
function OrderPreview({ controller, order }: OrderPreviewProps) {
  const t = useT();
  const look = readCardLook(order, controller);
  const { background, signature } = controller.designMedia;
  // Falsy when no picture is missing; 'failed' brings the retry button, and another value the
  // spinner.
  const missing = readMissingMedia(controller);
  // The sheet isn't open for an order without a finish, but PreviewSheet still hands in this
  // content as long as the order matches, and the artwork below needs a finish.
  if (!look.finish) return null;
  return (
    <>
      <UCardArtwork
        interactive
        physical={order.cardType === 'physical'}
        finish={look.finish}
        nickname={look.nickname}
        backgroundUri={background?.uri ?? undefined}
        signatureUri={signature?.uri ?? undefined}
      />
      {order.design ? (
        <Box className="flex-row items-center justify-center gap-[6px]">
          <Icon as={Lock} size={15} className="text-fg-secondary" />
          <Text className={ucardStyles.footnote}>{t('ucard.diy.locked')}</Text>
        </Box>
      ) : (
        <PrivateNote status={controller.designReview?.status} />
      )}
      {missing ? (
        <MissingMedia hasFailed={missing === 'failed'} onRetry={controller.reloadDesignMedia} />
      ) : null}
    </>
  );
}

/**
 * Used for an order without a saved design. Only 'pending' and 'cancelled' have a text; another
 * status, or undefined when there is no review, shows nothing.
 */
function PrivateNote({ status }: { status: string | undefined }) {
  const t = useT();
  if (status !== 'pending' && status !== 'cancelled') return null;
  return (
    <Text className={`text-center ${ucardStyles.footnote}`}>
      {status === 'pending' ? t('ucard.diy.reviewPendingPrivate') : t('ucard.diy.cancelledPrivate')}
    </Text>
  );
}

interface MissingMediaProps {
  /**
   * Chooses between the retry button and the spinner, so no retry is offered while the pictures
   * are still loading.
   */
  hasFailed: boolean;
  onRetry: () => void;
}

/** The pictures of a saved design are on their way, or didn't come. */
export function MissingMedia({ hasFailed, onRetry }: MissingMediaProps) {
  const t = useT();
  return (
    <>
      <Text accessibilityRole="alert" className={`text-center ${ucardStyles.body}`}>
        {t('ucard.diy.mediaFailed')}
      </Text>
      {hasFailed ? (
        <AppButton variant="outline" text={t('ucard.diy.retryMedia')} onPress={onRetry} />
      ) : (
        <Spinner />
      )}
    </>
  );
}
