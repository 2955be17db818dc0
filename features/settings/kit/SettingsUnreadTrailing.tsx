/*
 * Draws a badge with the count before the menu chevron, or the chevron alone when the count is
 * zero or less. Counts above 99 read 99+, so 99 still shows as itself.
 */
import { SettingsMenuChevron } from '@/ui/page/SettingsMenuChevron';
import { useFontScale } from '@/ui/text/fontContexts';
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Center } from '@/ui/toolkit/Center';
import { HStack } from '@/ui/toolkit/HStack';

/** The end of a row that leads to unread messages. */
export function SettingsUnreadTrailing({ count }: { count: number }) {
  const { errorAccent, onGradient } = useBrandTokens();
  // Serves as height and as minimum width: a single digit sits in a circle, and longer text can
  // stretch it into a pill.
  const size = Math.round(20 * useFontScale());
  return (
    <HStack className="items-center gap-[4px]">
      {count > 0 ? (
        <Center
          className="rounded-full px-[5px]"
          style={{ minWidth: size, height: size, backgroundColor: errorAccent }}
        >
          <Text className="text-[10px] font-bold leading-[14px]" style={{ color: onGradient }}>
            {count > 99 ? '99+' : count}
          </Text>
        </Center>
      ) : null}
      <SettingsMenuChevron />
    </HStack>
  );
}
