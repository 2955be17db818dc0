import { useState } from 'react';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { InputField } from '@/ui/toolkit/Input';

interface DepositAmountFieldProps {
  label: string;
  amount: string;
  editable: boolean;
  unit?: string;
  compact?: boolean;
  onChangeText: (amount: string) => void;
}

/** The amount of the stock mode's money sheets. */
export function DepositAmountField(props: DepositAmountFieldProps) {
  const { label, amount, editable, unit = 'USDT', compact = false, onChangeText } = props;
  const brand = useBrandTokens();
  const [isFocused, setFocused] = useState(false);
  const isLit = isFocused && editable;
  return (
    <Box
      className="flex-row items-center gap-[12px] rounded-[14px] border px-[14px]"
      style={{
        minHeight: compact ? 56 : 72,
        borderColor: isLit ? brand.primaryBorder : brand.safetyCardBorder,
        backgroundColor: isLit ? `${brand.primaryBorder}1f` : brand.cancelSurface,
      }}
    >
      <InputField
        accessibilityLabel={`${label} (${unit})`}
        accessibilityState={{ disabled: !editable }}
        value={amount}
        editable={editable}
        placeholder="0.00"
        keyboardType="decimal-pad"
        returnKeyType="done"
        autoCorrect={false}
        maxLength={74}
        onChangeText={onChangeText}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        className="px-0 font-semibold"
        style={{ fontSize: compact ? 24 : 32, fontVariant: ['tabular-nums'] }}
      />
      <Text className="max-w-[38%] text-right text-[15px] font-medium text-fg-secondary">
        {unit}
      </Text>
    </Box>
  );
}
