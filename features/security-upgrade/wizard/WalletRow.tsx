/*
 * Draws one wallet of the list as a row that can be pressed to make it the active one. The status
 * decides the icon, the text and whether a press counts: pending and skipped wallets can be
 * chosen, finished ones can't.
 */
import ChevronRight from 'lucide-react-native/icons/chevron-right';
import Circle from 'lucide-react-native/icons/circle';
import CircleCheck from 'lucide-react-native/icons/circle-check';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';
import type { WalletUpgradeStatus } from './upgradeRun';

/**
 * `as const` keeps the values as exact message keys, which a plain string would not be. A new
 * status needs its text here.
 */
const STATUS_TEXTS = {
  pending: 'wallet.upgradeWizardStatusPending',
  skipped: 'wallet.upgradeWizardStatusSkipped',
  done: 'wallet.upgradeWizardStatusDone',
} as const;

interface WalletRowProps {
  name: string;
  status: WalletUpgradeStatus;
  /**
   * Set for the whole list while the wizard is busy. It also dims the row, which being done
   * doesn't do.
   */
  disabled: boolean;
  onPress: () => void;
}

/** A wallet that is not being asked about: done, or waiting to be chosen. */
export function WalletRow({ name, status, disabled, onPress }: WalletRowProps) {
  const t = useT();
  // A finished row ignores presses and loses its arrow, so it doesn't look like something to open.
  const isDone = status === 'done';
  // Also part of the accessibility label, because the icon and its colour alone would not tell a
  // screen reader the status.
  const statusText = t(STATUS_TEXTS[status]);
  return (
    <Pressable
      accessibilityLabel={`${name}, ${statusText}`}
      disabled={isDone || disabled}
      onPress={onPress}
      className={cn(
        'min-h-[60px] flex-row items-center gap-[12px] rounded-[16px] bg-brand-action-surface px-[14px] py-[10px] active:opacity-80',
        disabled && 'opacity-60',
      )}
    >
      <Icon
        as={isDone ? CircleCheck : Circle}
        size="lg"
        className={isDone ? 'text-success-500' : 'text-fg-muted'}
      />
      <Box className="min-w-0 flex-1">
        <Text className="font-semibold">{name}</Text>
        <Text size="sm" className="text-fg-secondary">
          {statusText}
        </Text>
      </Box>
      {isDone ? null : <Icon as={ChevronRight} className="text-fg-muted" />}
    </Pressable>
  );
}
