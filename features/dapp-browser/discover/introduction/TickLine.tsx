/*
 * Draws a text behind a tick; the top margin of 3 about centres the 16-high icon on the first
 * 21-high line.
 */
import Check from 'lucide-react-native/icons/check';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Icon } from '@/ui/toolkit/Icon';

export function TickLine({ text }: { text: string }) {
  return (
    <Box className="flex-row gap-[8px]">
      <Icon as={Check} size={16} className="text-fg-secondary" style={{ marginTop: 3 }} />
      <Text className="flex-1 text-[14px] leading-[21px] text-fg-secondary">{text}</Text>
    </Box>
  );
}
