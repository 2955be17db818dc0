/*
 * Lets the user choose another finish for an existing order and save it. The choice is a local
 * draft that begins with the order's finish; the selector changes it, and save passes it to onSave
 * and closes the sheet only on success. While a save runs, here or in the controller, choosing and
 * closing are blocked. After a failure the sheet stays open with the choice kept, so the user can
 * press again.
 */
import CreditCard from 'lucide-react-native/icons/credit-card';
import Palette from 'lucide-react-native/icons/palette';
import { useRef, useState } from 'react';
import { captureError } from '@/api/log/captureError';
import { GradientButton } from '@/ui/buttons/presets';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { UCardArtwork } from '../art/UCardArtwork';
import { UCardFinishSelector } from '../art/UCardFinishSelector';
import { UCardSheet } from '../kit/UCardSheet';
import { ucardStyles } from '../kit/ucardStyles';
import { UCARD_BACKGROUND_ASPECT_RATIO } from '../records/backgroundImage';
import type { UCardFinish } from '../records/cardValues';
import type { UCardOrder } from '../records/order';

interface UCardAppearanceSheetProps {
  order: UCardOrder;
  /** The controller is saving a finish. */
  busy: boolean;
  onClose: () => void;
  /** Gives whether the finish was saved. */
  onSave: (finish: UCardFinish) => Promise<boolean>;
}

/** Changes nothing but a card's colour. */
export function UCardAppearanceSheet(props: UCardAppearanceSheetProps) {
  const { order, onClose, onSave } = props;
  const t = useT();
  // Read from the order on mount only; a later change of the order doesn't replace the choice.
  // Null means the card has no finish yet.
  const [finish, setFinish] = useState(order.cardFinish);
  const [state, setState] = useState<'idle' | 'saving' | 'failed'>('idle');
  // The state shows 'saving' only after the next render, so two quick presses could both find
  // 'idle'. The ref changes at once and stops the second.
  const isSaving = useRef(false);
  const isLocked = props.busy || state === 'saving';
  // Picking another finish and then the old one again gives false, which turns the save button
  // off.
  const isChanged = finish !== null && finish !== order.cardFinish;

  const save = async () => {
    if (!isChanged || isLocked || isSaving.current) return;
    isSaving.current = true;
    setState('saving');
    // A rejection counts as false, but is also logged. Without the catch, the ref below would stay
    // true and block further saves until the sheet is mounted anew.
    const isSaved = await onSave(finish).catch((error) => {
      captureError(error, { module: 'ucard', action: 'saveOrderAppearance' });
      return false;
    });
    isSaving.current = false;
    setState(isSaved ? 'idle' : 'failed');
    // Calls the prop directly, as the handler given to the sheet does nothing while isLocked is
    // true.
    if (isSaved) onClose();
  };
  return (
    <UCardSheet
      isOpen
      onClose={() => {
        if (!isLocked) onClose();
      }}
      closeOnBackdropPress={!isLocked}
      title={t('ucard.design.changeFinish')}
      icon={Palette}
    >
      {finish ? (
        <UCardArtwork
          interactive={!isLocked}
          physical={order.cardType === 'physical'}
          finish={finish}
        />
      ) : (
        <NoFinishYet />
      )}
      <UCardFinishSelector
        value={finish}
        disabled={isLocked}
        onChange={(next) => {
          setFinish(next);
          // A new choice clears the message of the failed save before it.
          setState('idle');
        }}
      />
      {state === 'failed' ? (
        <Text accessibilityRole="alert" className="text-[14px] text-brand-warning-text">
          {t('ucard.design.saveFinishFailed')}
        </Text>
      ) : null}
      <GradientButton
        text={t('ucard.design.saveFinish')}
        isLoading={isLocked}
        disabled={!isChanged}
        onPress={() => void save()}
      />
    </UCardSheet>
  );
}

function NoFinishYet() {
  const t = useT();
  const brand = useBrandTokens();
  return (
    <Box
      className="w-full items-center justify-center gap-[8px] rounded-[14px] border"
      style={{ aspectRatio: UCARD_BACKGROUND_ASPECT_RATIO, borderColor: brand.sheetBorder }}
    >
      <Icon as={CreditCard} size={28} className="text-fg-muted" />
      <Text className={ucardStyles.label}>{t('ucard.design.finishNotSelected')}</Text>
    </Box>
  );
}
