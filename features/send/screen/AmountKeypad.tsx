/*
 * Draws the number pad and reports each press as the complete new amount, not as a single key. The
 * parent holds the amount: a digit or the point is joined on by appendAmountKey, while delete
 * drops the last character. Until the parent passes the new amount back, a further press still
 * works from the old one.
 */
import Delete from 'lucide-react-native/icons/delete';
import type { ReactNode } from 'react';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable, type PressableProps } from '@/ui/toolkit/Pressable';
import { type AmountKey, appendAmountKey } from './amountKeys';

/**
 * The first key of each row also serves as the row's React key, so it must differ between rows.
 */
const ROWS: readonly (readonly AmountKey[])[] = [
  ['1', '2', '3'],
  ['4', '5', '6'],
  ['7', '8', '9'],
];

interface AmountKeypadProps {
  amount: string;
  onChange: (amount: string) => void;
  keyHeight: number;
}

/** Types the amount in place of the system keyboard. */
export function AmountKeypad({ amount, onChange, keyHeight }: AmountKeypadProps) {
  const t = useT();
  const renderKey = (key: AmountKey) => (
    <Key key={key} height={keyHeight} onPress={() => onChange(appendAmountKey(amount, key))}>
      <Text className="font-medium text-fg-primary" style={{ fontSize: 28, lineHeight: 34 }}>
        {key}
      </Text>
    </Key>
  );
  return (
    <Box>
      {ROWS.map((keys) => (
        <Box key={keys[0]} className="flex-row">
          {keys.map(renderKey)}
        </Box>
      ))}
      <Box className="flex-row">
        {renderKey('.')}
        {renderKey('0')}
        <Key
          height={keyHeight}
          accessibilityLabel={t('common.delete')}
          disabled={amount === ''}
          onPress={() => onChange(amount.slice(0, -1))}
        >
          <Icon as={Delete} size={26} className={amount ? 'text-fg-primary' : 'text-fg-muted'} />
        </Key>
      </Box>
    </Box>
  );
}

interface KeyProps extends PressableProps {
  height: number;
  children: ReactNode;
}

/**
 * Class and style come after the spread, so they win over any that a caller passes.
 */
function Key({ height, ...props }: KeyProps) {
  return (
    <Pressable
      {...props}
      className="flex-1 items-center justify-center rounded-[14px] active:bg-brand-cancel-surface"
      style={{ height }}
    />
  );
}
