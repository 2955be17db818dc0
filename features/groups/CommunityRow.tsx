/*
 * Draws a title, an optional description and whatever the caller puts at the end. With onPress the
 * whole row is one button; without it, it is a plain box.
 */
import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';
import { Box } from '@/ui/toolkit/Box';
import { Pressable } from '@/ui/toolkit/Pressable';

interface CommunityRowProps {
  title: string;
  description?: string;
  /**
   * Also cuts the title to four lines; without it the title shows in full.
   */
  onPress?: () => void;
  /** At the end of the row. */
  accessory?: ReactNode;
}

export function CommunityRow({ title, description, onPress, accessory }: CommunityRowProps) {
  const content = (
    <>
      <Box className="flex-1 gap-[4px]">
        <Text numberOfLines={onPress ? 4 : undefined} className="font-bold">
          {title}
        </Text>
        {description ? (
          <Text numberOfLines={3} size="sm" className="text-fg-secondary">
            {description}
          </Text>
        ) : null}
      </Box>
      {accessory}
    </>
  );
  // The spoken label leaves out a missing description, so a title "News" alone gives "News" and
  // not "News, ".
  return onPress ? (
    <Pressable
      accessibilityLabel={[title, description].filter(Boolean).join(', ')}
      className={`${ROW} active:opacity-70`}
      onPress={onPress}
    >
      {content}
    </Pressable>
  ) : (
    <Box className={ROW}>{content}</Box>
  );
}

const ROW = 'min-h-[64px] flex-row items-center gap-[12px]';
