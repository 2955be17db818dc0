/*
 * Draws a field for a secret with two buttons: one switches between number pad and full keyboard,
 * the other shows or hides the characters. The value belongs to the caller and changes through
 * `onChange`; the revealed state is kept here, and the kind of keyboard comes from
 * `usePasscodeKeyboard`, which works with the field's ref.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { useRef, useState } from 'react';
import type { TextInput } from 'react-native';
import { useT } from '../i18n/t';
import { Text } from '../text/Text';
import { Box } from '../toolkit/Box';
import { Icon } from '../toolkit/Icon';
import { Input, InputField } from '../toolkit/Input';
import { Pressable } from '../toolkit/Pressable';
import { usePasscodeKeyboard } from './usePasscodeKeyboard';

interface SecurePasscodeInputProps {
  value: string;
  onChange: (value: string) => void;
  disabled?: boolean;
  autoFocus?: boolean;
  accessibilityLabel?: string;
  /**
   * Called from the keyboard's done key; may be left out.
   */
  onSubmit?: () => void;
  placeholder?: string;
}

/** The one field for the security passcode and wallet passwords. */
export function SecurePasscodeInput(props: SecurePasscodeInputProps) {
  const { value, onChange, disabled = false, autoFocus = false, onSubmit, placeholder } = props;
  const t = useT();
  const field = useRef<TextInput>(null);
  // Starts out hidden whenever the field is mounted.
  const [isRevealed, setIsRevealed] = useState(false);
  const { isNumberPad, switchKeyboard } = usePasscodeKeyboard({ field, autoFocus, disabled });
  // The visible placeholder is an overlay, drawn while the value is empty. The field gets the same
  // text in a transparent colour, so it isn't seen twice. Correction, capitals and completion are
  // turned off, as they could change a secret or offer another in its place. The letter spacing of
  // 1 applies once there is a value.
  return (
    <Input isDisabled={disabled} className="w-full">
      <Box className="min-w-0 flex-1 self-stretch justify-center">
        {value ? null : <Placeholder text={placeholder} />}
        <InputField
          ref={field}
          value={value}
          onChangeText={onChange}
          secureTextEntry={!isRevealed}
          keyboardType={isNumberPad ? 'number-pad' : 'default'}
          autoCorrect={false}
          autoCapitalize="none"
          autoComplete="off"
          returnKeyType="done"
          onSubmitEditing={() => onSubmit?.()}
          placeholder={placeholder}
          placeholderTextColor="transparent"
          accessibilityLabel={props.accessibilityLabel}
          style={{ fontSize: 16, letterSpacing: value ? 1 : 0, includeFontPadding: false }}
        />
      </Box>
      <Pressable
        accessibilityLabel={t(
          isNumberPad ? 'common.switchToEnglishKeyboard' : 'common.switchToNumericKeyboard',
        )}
        onPress={switchKeyboard}
        className="min-h-[44px] min-w-[44px] items-center justify-center px-[8px]"
      >
        <Text className="text-[13px] font-semibold text-fg-secondary">
          {isNumberPad ? 'ABC' : '123'}
        </Text>
      </Pressable>
      <Pressable
        accessibilityLabel={t(isRevealed ? 'common.hidePassword' : 'common.showPassword')}
        onPress={() => setIsRevealed(!isRevealed)}
        className="min-h-[44px] justify-center pr-[12px] pl-[4px]"
      >
        <Icon as={isRevealed ? Eye : EyeOff} className="text-fg-muted" />
      </Pressable>
    </Input>
  );
}

/** The field's own placeholder has one line, which is too short on small phones. */
function Placeholder({ text }: { text?: string }) {
  // Hidden from screen readers, because the field carries the same placeholder, and closed to
  // touches, so that a press on the words isn't caught by the overlay.
  return (
    <Box aria-hidden pointerEvents="none" className="absolute inset-x-0 px-3">
      <Text numberOfLines={2} className="text-[14px] leading-[18px] text-fg-muted">
        {text}
      </Text>
    </Box>
  );
}
