/*
 * Wraps the toolkit's input in a box of fixed height that grows with the user's font scale but not
 * with the text.
 */
import type { Ref } from 'react';
import type { TextInput, TextInputProps } from 'react-native';
import { MAX_DRAFT_LENGTH } from '@/im/model/mentionDraft';
import { useFontScale } from '@/ui/text/fontContexts';
import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';
import { Input, InputField } from '@/ui/toolkit/Input';

interface ImChatComposerTextInputProps extends TextInputProps {
  inputRef: Ref<TextInput>;
}

const LINE = 20;
const PADDING = 18;
const BORDER = 1;

/** One line high, whatever is written: longer texts scroll inside. */
export function ImChatComposerTextInput(props: ImChatComposerTextInputProps) {
  // The remaining props are spread first, so a caller can't override multiline, submitBehavior,
  // textAlignVertical or the style.
  const { inputRef, maxLength = MAX_DRAFT_LENGTH, ...input } = props;
  const lineHeight = Math.round(LINE * useFontScale());
  const height = Math.max(MIN_TOUCH_TARGET_SIZE, lineHeight + PADDING);
  // Splits what the line leaves free between top and bottom, less the border: at a scale of 2 the
  // line is 40, the height at least 58, and then each side gets 18 / 2 - 1 = 8.
  const paddingVertical = (height - lineHeight) / 2 - BORDER;
  return (
    <Input className="min-h-0 min-w-0 flex-1" style={{ height }}>
      <InputField
        {...input}
        ref={inputRef}
        multiline
        submitBehavior="newline"
        textAlignVertical="center"
        maxLength={maxLength}
        style={{ fontSize: 14, lineHeight: LINE, paddingVertical }}
      />
    </Input>
  );
}
