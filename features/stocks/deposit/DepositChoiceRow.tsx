import Check from 'lucide-react-native/icons/check';
import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface DepositChoiceRowProps {
  value: string;
  label?: string;
  detail?: string;
  /** Stands before the value. */
  leading?: ReactNode;
  selected?: boolean;
  disabled?: boolean;
  /** Holds an address: it stays on one line. */
  addressField?: 'value' | 'detail';
  /** Without it, the row only shows. */
  onPress?: () => void;
}

/** One choice or fact on the stock mode's money sheets. */
export function DepositChoiceRow(props: DepositChoiceRowProps) {
  const { selected = false, disabled = false, onPress } = props;
  const brand = useBrandTokens();
  const style = {
    borderColor: selected ? `${brand.primaryBorder}8c` : brand.safetyCardBorder,
    backgroundColor: brand.cancelSurface,
  };
  const className =
    'min-h-[52px] flex-row items-center gap-[12px] rounded-[14px] border px-[14px] py-[10px]';
  if (!onPress) {
    return (
      <Box className={className} style={style}>
        <RowContent {...props} />
      </Box>
    );
  }
  return (
    <Pressable
      accessibilityState={{ disabled, selected }}
      disabled={disabled}
      onPress={onPress}
      className={cn(className, 'active:opacity-80')}
      style={style}
    >
      <RowContent {...props} />
    </Pressable>
  );
}

function RowContent(props: DepositChoiceRowProps) {
  const { label, value, detail, leading, selected, disabled, addressField } = props;
  const isAtEnd = Boolean(label) && !leading;
  return (
    <>
      {label ? (
        <Text className="max-w-[40%] text-[13px] leading-[19px] text-fg-secondary">{label}</Text>
      ) : null}
      {leading}
      <Box className={cn('min-w-0 flex-1 gap-[2px]', isAtEnd && 'items-end')}>
        <Text
          {...(addressField === 'value' && ONE_LINE)}
          className={cn(
            'text-[15px] font-medium leading-[22px]',
            disabled ? 'text-fg-secondary' : 'text-fg-primary',
            isAtEnd && 'text-right',
          )}
        >
          {value}
        </Text>
        {detail ? (
          <Text
            {...(addressField === 'detail' && ONE_LINE)}
            className="text-[12px] leading-[18px] text-fg-secondary"
          >
            {detail}
          </Text>
        ) : null}
      </Box>
      {selected ? <Icon as={Check} size="md" className="text-brand-accent" /> : null}
    </>
  );
}

const ONE_LINE = { numberOfLines: 1, ellipsizeMode: 'middle' } as const;
