/*
 * Draws a labelled, controlled text input: the caller holds `value` and gets changes through
 * onChangeText. The label also names the input for screen readers, and `size` sets the label's
 * style, the box height and the font size together.
 */
import type { ReactNode } from 'react';
import type { TextInputProps } from 'react-native';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Input, InputField } from '@/ui/toolkit/Input';

interface UCardFieldProps
  extends Pick<
    TextInputProps,
    'keyboardType' | 'maxLength' | 'placeholder' | 'autoCapitalize' | 'onChangeText'
  > {
  label: string;
  value: string;
  disabled?: boolean;
  /** Stands at the right of the label. */
  labelAction?: ReactNode;
  size?: 'regular' | 'large';
}

export function UCardField(props: UCardFieldProps) {
  // What remains in `field` is spread after the input's defaults, so a caller's maxLength replaces
  // 200 and its autoCapitalize replaces "none". Passing undefined explicitly also removes the
  // default. The style comes after the spread and stays fixed.
  const { label, labelAction, disabled = false, size = 'regular', ...field } = props;
  const large = size === 'large';
  return (
    <Box className="w-full gap-[8px]">
      <Box className="flex-row items-center justify-between gap-[12px]">
        <Text
          className={cn(
            'min-w-0 shrink',
            large
              ? 'text-[16px] font-semibold leading-[24px] text-fg-primary'
              : 'text-[14px] leading-[20px] text-fg-secondary',
          )}
        >
          {label}
        </Text>
        {labelAction}
      </Box>
      <Input
        isDisabled={disabled}
        className={cn('rounded-[10px]', large ? 'h-[64px]' : 'h-[52px]')}
      >
        <InputField
          accessibilityLabel={label}
          autoCapitalize="none"
          autoCorrect={false}
          maxLength={200}
          {...field}
          style={{ fontSize: large ? 18 : 16 }}
        />
      </Input>
    </Box>
  );
}
