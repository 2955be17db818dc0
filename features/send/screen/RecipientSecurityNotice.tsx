/*
 * Draws a message with a shield icon in a tinted box, where the tone sets the colours of surface,
 * icon and text.
 */
import ShieldAlert from 'lucide-react-native/icons/shield-alert';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';

export interface RecipientNotice {
  message: string;
  tone: 'danger' | 'caution';
}

/**
 * Class names are written out in full because Tailwind finds only names that stand whole in the
 * source. A new tone needs an entry in both maps.
 */
const SURFACES = { danger: 'bg-error-500/10', caution: 'bg-warning-500/15' };
const TEXTS = { danger: 'text-error-500', caution: 'text-amber-800 dark:text-amber-200' };

/** What the user should know of the recipient before paying. */
export function RecipientSecurityNotice({ message, tone }: RecipientNotice) {
  return (
    <Box className={cn('mt-[16px] flex-row gap-[8px] rounded-[12px] p-[12px]', SURFACES[tone])}>
      <Icon as={ShieldAlert} size={18} className={TEXTS[tone]} />
      <Text className={cn('min-w-0 flex-1 text-[13px] font-medium leading-[18px]', TEXTS[tone])}>
        {message}
      </Text>
    </Box>
  );
}
