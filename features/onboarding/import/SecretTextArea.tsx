import type { ReactNode } from 'react';
import { Platform } from 'react-native';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Input, InputField } from '@/ui/toolkit/Input';

interface SecretTextAreaProps {
  value: string;
  onChange: (text: string) => void;
  label: string;
  placeholder: string;
  isInvalid: boolean;
  /** Controls at the lower right edge. */
  children: ReactNode;
}

/** The keyboard must not learn what is typed here. */
export function SecretTextArea(props: SecretTextAreaProps) {
  return (
    <Input
      className={cn('h-[164px] flex-col items-stretch', props.isInvalid && 'border-error-500')}
    >
      <InputField
        testID="import-secret"
        accessibilityLabel={props.label}
        value={props.value}
        onChangeText={props.onChange}
        placeholder={props.placeholder}
        multiline
        textAlignVertical="top"
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        spellCheck={false}
        importantForAutofill="no"
        keyboardType={Platform.OS === 'android' ? 'visible-password' : 'default'}
        className={cn('py-3', props.isInvalid && 'text-error-500')}
      />
      <Box className="flex-row justify-end px-[4px] pb-[4px]">{props.children}</Box>
    </Input>
  );
}
