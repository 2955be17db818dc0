/*
 * Draws a text field for a secret whose content and visibility both belong to the parent. That
 * lets two fields share one switch: both get the same `isRevealed`, and just the one with
 * `onToggleReveal` draws the eye.
 */
import Eye from 'lucide-react-native/icons/eye';
import EyeOff from 'lucide-react-native/icons/eye-off';
import { useT } from '@/ui/i18n/t';
import { Icon } from '@/ui/toolkit/Icon';
import { Input, InputField } from '@/ui/toolkit/Input';
import { Pressable } from '@/ui/toolkit/Pressable';

interface SecretFieldProps {
  /**
   * Goes to screen readers and is not drawn, so a visible caption is up to the caller.
   */
  label: string;
  placeholder: string;
  value: string;
  onChange: (value: string) => void;
  /**
   * The eye shows the present state: open while the text can be read, crossed out while it is
   * hidden.
   */
  isRevealed: boolean;
  /** Left out where the switch of another field holds for this one too. */
  onToggleReveal?: () => void;
  disabled?: boolean;
  /**
   * Called by the keyboard's done key whatever the field holds, so the caller has to check the
   * value.
   */
  onSubmit?: () => void;
}

/** Takes any passcode or password, so it opens the keyboard with letters. */
export function SecretField(props: SecretFieldProps) {
  const { label, value, onChange, isRevealed, onToggleReveal, disabled, onSubmit } = props;
  const t = useT();
  return (
    <Input isDisabled={disabled}>
      <InputField
        value={value}
        onChangeText={onChange}
        secureTextEntry={!isRevealed}
        autoCorrect={false}
        autoCapitalize="none"
        autoComplete="off"
        returnKeyType="done"
        onSubmitEditing={onSubmit}
        placeholder={props.placeholder}
        accessibilityLabel={label}
      />
      {onToggleReveal ? (
        <Pressable
          accessibilityLabel={t(isRevealed ? 'common.hidePassword' : 'common.showPassword')}
          onPress={onToggleReveal}
          className="min-h-[44px] min-w-[44px] items-center justify-center"
        >
          <Icon as={isRevealed ? Eye : EyeOff} className="text-fg-muted" />
        </Pressable>
      ) : null}
    </Input>
  );
}
