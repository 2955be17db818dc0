/*
 * Lets the user type a custom slippage and hands it on in basis points, hundredths of a percent.
 * The text belongs to the parent: a string keeps the dialog open, and null closes it.
 */
import { useT } from '@/ui/i18n/t';
import { ConfirmModal } from '@/ui/modal/ConfirmModal';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { INPUT_MODAL_CLASS, Input, InputField } from '@/ui/toolkit/Input';
import { customSlippageBps } from '../slippage';

interface SlippageDialogProps {
  /** Null while the dialog is closed. */
  text: string | null;
  onChange: (text: string | null) => void;
  onConfirm: (basisPoints: number) => void;
}

export function SlippageDialog({ text, onChange, onConfirm }: SlippageDialogProps) {
  const t = useT();
  // Parsed anew on every render; null means the text is no acceptable value and disables
  // confirming.
  const basisPoints = customSlippageBps(text ?? '');
  return (
    <ConfirmModal
      title={t('nativeSwap.customSlippage')}
      isOpen={text !== null}
      isDisabled={basisPoints === null}
      onClose={() => onChange(null)}
      onConfirm={() => {
        // Narrows the type for `onConfirm`. The value is handed over before the text is reset, and
        // closing by cancel skips this step.
        if (basisPoints !== null) onConfirm(basisPoints);
        onChange(null);
      }}
    >
      <Box className="gap-[12px]">
        <Text className="text-[13px] leading-[19px] text-fg-secondary">
          {t('nativeSwap.customSlippageHint')}
        </Text>
        <Input className={INPUT_MODAL_CLASS}>
          <InputField
            accessibilityLabel={t('nativeSwap.customSlippage')}
            value={text ?? ''}
            onChangeText={onChange}
            keyboardType="decimal-pad"
            maxLength={5}
            className="text-[18px]"
          />
        </Input>
      </Box>
    </ConfirmModal>
  );
}
