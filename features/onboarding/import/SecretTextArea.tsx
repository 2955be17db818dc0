/*
 * Renders a controlled multi-line text box with a row of caller-supplied controls beneath it. It
 * holds no text of its own: the value comes in through props and each edit goes out through
 * onChange, so the owner must pass the new text back for it to show.
 */
import type { ReactNode } from 'react';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Input, InputField } from '@/ui/toolkit/Input';
import { SECRET_KEYBOARD } from './secretKeyboard';

interface SecretTextAreaProps {
  value: string;
  onChange: (text: string) => void;
  label: string;
  placeholder: string;
  /**
   * Turns both the border and the text to the error colour; the message that explains it is left
   * to the caller.
   */
  isInvalid: boolean;
  /** Controls at the lower right edge. */
  children: ReactNode;
}

/** Where a phrase or a key is typed or pasted. */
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
        {...SECRET_KEYBOARD}
        className={cn('py-3', props.isInvalid && 'text-error-500')}
      />
      <Box className="flex-row justify-end px-[4px] pb-[4px]">{props.children}</Box>
    </Input>
  );
}
