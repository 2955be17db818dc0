/*
 * Shows the field for the recipient's address with its buttons for pasting and confirming. It
 * keeps no state: text, permission to confirm and progress come from the parent, and each action
 * goes back there as a callback. While an address is being checked, the field is locked and a
 * spinner stands in for the confirm label.
 */
import ClipboardPaste from 'lucide-react-native/icons/clipboard-paste';
import { useT } from '@/ui/i18n/t';
import { FlowSectionTitle } from '@/ui/text/FlowSectionTitle';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';
import { Spinner } from '@/ui/toolkit/Spinner';

interface RecipientAddressInputSectionProps {
  address: string;
  /**
   * Governs the confirm button but not the return key.
   */
  canConfirm: boolean;
  /**
   * Locks the field, so the text can't be edited while it is being checked.
   */
  isChecking: boolean;
  /**
   * Gets the text as typed, with any spaces; the parent has to hand it back as the address for the
   * field to show it.
   */
  onChange: (address: string) => void;
  /**
   * The return key calls this even while canConfirm is false, so the handler has to decide for
   * itself whether the address will do.
   */
  onConfirm: () => void;
  /**
   * Takes no text: the parent reads the clipboard and passes the result back down as the address.
   */
  onPaste: () => void;
}

/**
 * Shape and size that both buttons share; each adds its own colours.
 */
const BUTTON =
  'min-h-[40px] min-w-[84px] flex-row items-center justify-center gap-[6px] rounded-full px-[14px] active:opacity-80';

export function RecipientAddressInputSection(props: RecipientAddressInputSectionProps) {
  const { address, canConfirm, isChecking, onChange, onConfirm, onPaste } = props;
  const t = useT();
  // Concerns the colours, not whether the button can be pressed. With canConfirm false during a
  // check the button is disabled, yet it keeps its strong background, on which the white spinner
  // can be seen. The label is drawn outside a check, where this equals canConfirm.
  const isActive = canConfirm || isChecking;
  return (
    <Box className="gap-[12px] px-[16px] pt-[8px] pb-[16px]">
      <FlowSectionTitle>{t('token.send.recipientAddress')}</FlowSectionTitle>
      <Input className="h-[78px]">
        <InputField
          testID="recipient-address"
          accessibilityLabel={t('token.send.recipientAddress')}
          value={address}
          onChangeText={onChange}
          editable={!isChecking}
          placeholder={t('token.send.inputRecipientAddressPlaceholder')}
          multiline
          numberOfLines={3}
          // The return key confirms: an address has no second line.
          blurOnSubmit
          returnKeyType="done"
          onSubmitEditing={onConfirm}
          autoCorrect={false}
          autoCapitalize="none"
          spellCheck={false}
          textAlignVertical="top"
          className="py-[10px]"
          style={{ fontSize: 15, lineHeight: 18 }}
        />
      </Input>
      <Box className="flex-row justify-end gap-[10px]">
        <Pressable onPress={onPaste} className={cn(BUTTON, 'bg-brand-action-surface')}>
          <Icon as={ClipboardPaste} size="xs" />
          <Text size="sm" className="font-medium text-fg-primary">
            {t('common.paste')}
          </Text>
        </Pressable>
        <Pressable
          testID="recipient-confirm"
          accessibilityLabel={t('common.confirm')}
          aria-busy={isChecking}
          disabled={!canConfirm}
          onPress={onConfirm}
          className={cn(
            BUTTON,
            isActive ? 'bg-brand-primary-border' : 'bg-brand-cancel-surface opacity-50',
          )}
        >
          {isChecking ? (
            <Spinner size="small" color="white" />
          ) : (
            <Text
              size="sm"
              className={cn('font-medium', isActive ? 'text-brand-on-gradient' : 'text-fg-muted')}
            >
              {t('common.confirm')}
            </Text>
          )}
        </Pressable>
      </Box>
    </Box>
  );
}
