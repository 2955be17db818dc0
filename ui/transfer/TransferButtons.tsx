/*
 * Draws the cancel and confirm buttons of a transfer. The tone of the verdict picks the confirm
 * button: the usual gradient one for "none", otherwise one filled with a warning colour. Both call
 * the same `onConfirm`, so the tone changes the look and not what a press does.
 */
import { AppButton } from '../buttons/AppButton';
import { useT } from '../i18n/t';
import { SHEET_CANCEL_BTN_CLASS, SHEET_CANCEL_TEXT_CLASS } from '../sheet/sheetClasses';
import { Text } from '../text/Text';
import { darken } from '../theme/rgb';
import { useBrandTokens } from '../theme/themeContext';
import { Box } from '../toolkit/Box';
import { Pressable } from '../toolkit/Pressable';
import { getVerdictTone, type TransferConfirmation } from './transferSummary';

interface TransferButtonsProps {
  confirmation: TransferConfirmation;
  onCancel: () => void;
  onConfirm: () => void;
}

/** The worse the verdict, the more the confirm button warns. */
export function TransferButtons({ confirmation, onCancel, onConfirm }: TransferButtonsProps) {
  const t = useT();
  const brand = useBrandTokens();
  const tone = getVerdictTone(confirmation);
  // While the analysis is running, the gradient button can't be pressed.
  const isDisabled = confirmation.securityAnalysisLoading;
  // Has an entry for each tone but "none", which is drawn without it. A further tone needs its
  // colour here, as the tone is the key.
  const toneColors = {
    medium: brand.primaryBorder,
    high: darken(brand.warningAccent),
    block: brand.errorAccent,
  };
  // Both kinds of confirm button share the minimum height and grow alike, so the row keeps its
  // shape when the verdict arrives. The tone is part of the test id, as in `confirm-high`.
  return (
    <Box className="mt-[12px] w-full flex-row gap-[12px] px-[16px] pt-[12px]">
      <Pressable
        onPress={onCancel}
        className={`min-h-[52px] flex-1 items-center justify-center active:opacity-80 ${SHEET_CANCEL_BTN_CLASS}`}
      >
        <Text className={SHEET_CANCEL_TEXT_CLASS}>{t('common.cancel')}</Text>
      </Pressable>
      {tone === 'none' ? (
        <AppButton
          variant="gradient"
          text={t('common.confirm')}
          disabled={isDisabled}
          onPress={onConfirm}
          className="min-h-[52px] w-auto flex-1 rounded-[28px]"
        />
      ) : (
        <Pressable
          testID={`confirm-${tone}`}
          onPress={onConfirm}
          className="min-h-[52px] flex-1 items-center justify-center rounded-[28px] active:opacity-80"
          style={{ backgroundColor: toneColors[tone] }}
        >
          <Text className="text-[15px] font-semibold text-brand-on-gradient">
            {t('common.confirm')}
          </Text>
        </Pressable>
      )}
    </Box>
  );
}
