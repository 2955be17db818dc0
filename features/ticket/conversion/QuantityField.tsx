/*
 * Draws a labelled number input with the available amount above it and the unit inside it. It
 * keeps no state: value comes from the form, and each edit goes back through onChange.
 */
import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Input, InputField } from '@/ui/toolkit/Input';

/**
 * Counts characters, so 99999 is the largest whole number that fits.
 */
const MAX_LENGTH = 5;

interface QuantityFieldProps {
  label: string;
  /** What the user has of it. */
  available: ReactNode;
  value: string;
  placeholder: string;
  isDisabled: boolean;
  /**
   * Receives the raw text. The number pad is only a keyboard choice and filters nothing, so pasted
   * letters or a decimal point can arrive here and the form has to check them.
   */
  onChange: (text: string) => void;
  /** What is counted: a picture and a word. */
  unit: ReactNode;
}

export function QuantityField(props: QuantityFieldProps) {
  const { label, available, value, placeholder, isDisabled, onChange, unit } = props;
  return (
    <Box className="gap-[8px]">
      <Box className="flex-row flex-wrap items-baseline justify-between gap-x-[12px]">
        <Text accessibilityRole="header" className="font-medium text-[15px] text-fg-primary">
          {label}
        </Text>
        {available}
      </Box>
      <Input isDisabled={isDisabled}>
        <InputField
          accessibilityLabel={label}
          value={value}
          onChangeText={onChange}
          placeholder={placeholder}
          keyboardType="number-pad"
          returnKeyType="done"
          maxLength={MAX_LENGTH}
          autoCorrect={false}
        />
        <Box className="flex-row items-center gap-[6px] pr-[12px]">{unit}</Box>
      </Input>
    </Box>
  );
}
