/*
 * Shows a button for each account count up to the maximum, split over two rows, and reports the
 * number that was pressed. It keeps no state of its own: the count from the parent decides which
 * button is marked, so a press becomes visible only when the parent passes the new count back.
 */
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { HD_IMPORT_ACCOUNT_COUNT_MAX } from '@/wallet/vault/hdAccountCount';

const COUNTS = Array.from({ length: HD_IMPORT_ACCOUNT_COUNT_MAX }, (_, index) => index + 1);
/**
 * Rounded up, so with an odd maximum the first row gets the extra button: 5 would give 1 to 3 and
 * then 4 to 5.
 */
const HALF = Math.ceil(COUNTS.length / 2);
const ROWS = [COUNTS.slice(0, HALF), COUNTS.slice(HALF)];

interface AccountCountPickerProps {
  /**
   * A count outside the offered range marks no button.
   */
  count: number;
  onChange: (count: number) => void;
}

export function AccountCountPicker({ count, onChange }: AccountCountPickerProps) {
  const t = useT();
  // Buttons share the width of their row equally, so a shorter second row would have wider ones.
  // Pressing the marked button calls onChange again with the same count.
  return (
    <Box className="gap-[10px]">
      <Box className="gap-[2px]">
        <Text className="font-semibold">{t('wallet.importMnemonicAccountCount')}</Text>
        <Text size="sm" className="text-fg-secondary">
          {t('wallet.importMnemonicAccountCountHint')}
        </Text>
      </Box>
      {ROWS.map((row) => (
        <Box key={row[0]} className="flex-row gap-[8px]">
          {row.map((option) => (
            <Pressable
              key={option}
              testID={`account-count-${option}`}
              aria-selected={option === count}
              onPress={() => onChange(option)}
              className={cn(
                'min-h-[44px] flex-1 items-center justify-center rounded-[12px] border bg-brand-action-surface active:opacity-80',
                option === count
                  ? 'border-brand-primary-border'
                  : 'border-brand-safety-card-border',
              )}
            >
              <Text className={cn(option === count && 'font-bold text-brand-primary-border')}>
                {option}
              </Text>
            </Pressable>
          ))}
        </Box>
      ))}
    </Box>
  );
}
