/*
 * A labelled text input that keeps no text of its own: the parent holds the value and gets each
 * edit untrimmed. The label is also the input's accessible name, by which tests find it.
 */
import type { TextInputProps } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';

interface SecurityFieldProps extends Pick<TextInputProps, 'autoCapitalize'> {
  label: string;
  value: string;
  onChange: (text: string) => void;
}

/** What the service takes of a reason or a piece of evidence. */
const MAX_LENGTH = 160;

/**
 * A value that is too long isn't cut here; the limit is left to the input.
 */
export function SecurityField({ label, value, onChange, autoCapitalize }: SecurityFieldProps) {
  return (
    <Box className="gap-[6px]">
      <Text size="sm" className="text-fg-secondary">
        {label}
      </Text>
      <Input>
        <InputField
          accessibilityLabel={label}
          value={value}
          maxLength={MAX_LENGTH}
          autoCapitalize={autoCapitalize}
          onChangeText={onChange}
        />
      </Input>
    </Box>
  );
}
