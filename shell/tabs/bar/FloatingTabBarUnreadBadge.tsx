import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { formatUnread } from './formatUnread';

interface UnreadBadgeProps {
  count: number;
  /** There may be more than `count`. */
  unknown?: boolean;
}

/**
 * Sits on the top right corner of what it is drawn in and grows away from it. The spoken count
 * belongs to the tab's label.
 */
export function FloatingTabBarUnreadBadge({ count, unknown }: UnreadBadgeProps) {
  const brand = useBrandTokens();
  const text = formatUnread(count, unknown);
  const backgroundColor = brand.errorAccent;
  if (text === null) return null;
  if (text === '') {
    return (
      <Box
        testID="unread-dot"
        pointerEvents="none"
        className="absolute top-[-2px] right-[-5px] h-[8px] w-[8px] rounded-full"
        style={{ backgroundColor }}
      />
    );
  }
  return (
    <Box
      aria-hidden
      pointerEvents="none"
      className="absolute top-[-5px] left-full ml-[-7px] min-h-[17px] min-w-[17px] items-center justify-center rounded-[9px] px-[3px]"
      style={{ backgroundColor }}
    >
      <Text className="font-bold text-[9px] text-brand-on-gradient tabular-nums leading-[12px]">
        {text}
      </Text>
    </Box>
  );
}
