/*
 * Fills the free space with an icon and a centred line about the missing account of the network;
 * it takes no props and offers no action.
 */
import KeyboardOff from 'lucide-react-native/icons/keyboard-off';
import { useT } from '@/ui/i18n/t';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

export function ReceiveEmptyState() {
  const t = useT();
  return (
    <Box className="flex-1 items-center justify-center gap-[16px] p-[24px]">
      <Icon as={KeyboardOff} size={64} className="text-fg-muted" />
      <Text className="text-center text-fg-secondary">{t('wallet.noAccountOfNetwork')}</Text>
    </Box>
  );
}
