/*
 * Lays out a back button, a one-line title and an optional slot on the right, below the device's
 * top inset. The title takes the width that the two sides leave, and a long one is cut off.
 */
import ArrowLeft from 'lucide-react-native/icons/arrow-left';
import type { ReactNode } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useT } from '@/ui/i18n/t';
import { goBackOrHome } from '@/ui/navigation/goBackOrHome';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Icon } from '@/ui/toolkit/Icon';
import { Pressable } from '@/ui/toolkit/Pressable';

interface ImDetailHeaderProps {
  title: string;
  /**
   * Its box is at least 44 wide even when empty, as wide as the back button, so a centred title
   * stays in the middle. Wider content moves the title to the left.
   */
  right?: ReactNode;
  titleAlignment?: 'left' | 'center';
  /**
   * Makes the arrow and title smaller and drops the button's background, but keeps its touch area
   * of 44.
   */
  compact?: boolean;
}

/**
 * The least space above the content: an inset of 0 gives 10, one of 47 stays 47.
 */
const MIN_TOP = 10;

/** The header of messaging's detail pages: the way back, and where the user is. */
export function ImDetailHeader(props: ImDetailHeaderProps) {
  const { title, right, titleAlignment = 'center', compact = false } = props;
  const t = useT();
  const { top } = useSafeAreaInsets();
  return (
    <Box
      className="min-h-[62px] flex-row items-center bg-brand-page-bg px-[16px] pb-[12px]"
      style={{ paddingTop: Math.max(top, MIN_TOP) }}
    >
      <Pressable
        accessibilityLabel={t('common.back')}
        className={cn(
          'min-h-[44px] w-[44px] items-center justify-center',
          compact
            ? 'active:opacity-70'
            : 'rounded-[14px] bg-brand-action-surface active:bg-brand-cancel-surface',
        )}
        onPress={goBackOrHome}
      >
        <Icon as={ArrowLeft} size={compact ? 18 : 20} />
      </Pressable>
      <Text
        accessibilityRole="header"
        numberOfLines={1}
        className="flex-1 px-[8px]"
        style={[compact ? COMPACT_TITLE : TITLE, { textAlign: titleAlignment }]}
      >
        {title}
      </Text>
      <Box className="min-w-[44px] items-end justify-center">{right}</Box>
    </Box>
  );
}

const TITLE = { fontSize: 17, lineHeight: 24, fontWeight: '700' } as const;
const COMPACT_TITLE = { fontSize: 16, lineHeight: 23, fontWeight: '500' } as const;
