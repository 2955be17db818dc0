/*
 * Puts a multiline `InputField` into an `Input` frame and turns off whatever would alter the typed
 * text. The caller's props are spread last, so they replace these settings, the label and
 * `className` included.
 */
import type { TextInputProps } from 'react-native';
import { Input, InputField } from './Input';

interface AddressInputProps extends TextInputProps {
  label: string;
}

/** Takes an address, which is longer than a line. */
export function AddressInput({ label, ...props }: AddressInputProps) {
  return (
    <Input className="min-h-[76px]">
      <InputField
        accessibilityLabel={label}
        multiline
        numberOfLines={2}
        autoCorrect={false}
        autoCapitalize="none"
        spellCheck={false}
        textAlignVertical="top"
        className="py-[12px]"
        {...props}
      />
    </Input>
  );
}
