/*
 * Draws the pill in which the user changes between two or three modes. It measures nothing itself:
 * widths, heights, text size and line count come from the geometry, and the selected state and the
 * handlers come with each segment. The number of segments decides the layout rules, so the
 * geometry must have been worked out for that same number.
 */
import { Text } from '@/ui/text/Text';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';
import { Pressable } from '@/ui/toolkit/Pressable';
import { FloatingTabBarUnreadBadge } from '../bar/FloatingTabBarUnreadBadge';
import { type ModeHeaderGeometry, SWITCH_PADDING } from './modeHeaderGeometry';

export interface ModeSegment {
  key: 'wallet' | 'stocks' | 'social';
  title: string;
  /** The title, where left out. */
  accessibilityLabel?: string;
  isSelected: boolean;
  /**
   * Not called while the segment is selected: pressing the current mode does nothing.
   */
  onPress: () => void;
  /**
   * Left out, there is no badge and no room kept for one. A count of 0 still mounts the badge,
   * which then gets the 0.
   */
  unread?: number;
  unreadUnknown?: boolean;
}

interface ModeSwitchProps {
  segments: readonly ModeSegment[];
  geometry: ModeHeaderGeometry;
}

/**
 * The width includes the padding on both sides: a switch of 164 leaves 160, so two segments get 80
 * each. The geometry subtracts the same padding when it works out the segments.
 */
export function ModeSwitch({ segments, geometry }: ModeSwitchProps) {
  const brand = useBrandTokens();
  return (
    <Box
      accessibilityRole="tablist"
      className="flex-row rounded-full"
      style={{
        width: geometry.switchWidth,
        height: geometry.switchHeight,
        padding: SWITCH_PADDING,
        backgroundColor: brand.cancelSurface,
      }}
    >
      {segments.map((segment) => (
        <Segment
          key={segment.key}
          segment={segment}
          geometry={geometry}
          hasStocks={segments.length > 2}
        />
      ))}
    </Box>
  );
}

interface SegmentProps extends Omit<ModeSwitchProps, 'segments'> {
  segment: ModeSegment;
  /**
   * True for three segments. It limits the lines of a label and, in a header that isn't wide, lets
   * segments grow from the width of their content instead of sharing equally.
   */
  hasStocks: boolean;
}

function Segment({ segment, geometry, hasStocks }: SegmentProps) {
  const brand = useBrandTokens();
  const { isSelected, unread } = segment;
  // Three names of unequal length share the narrow header by what each needs.
  const isCompact = hasStocks && !geometry.isWide;
  // Compared with undefined, not tested for truth, so that the layout doesn't shift when the count
  // falls to 0.
  const hasBadge = unread !== undefined;
  return (
    <Pressable
      accessibilityRole="tab"
      aria-selected={isSelected}
      accessibilityLabel={segment.accessibilityLabel ?? segment.title}
      hitSlop={{ top: 6, bottom: 6 }}
      onPress={isSelected ? undefined : segment.onPress}
      className={cn(
        'items-center justify-center rounded-full',
        isCompact ? 'shrink grow px-[2px]' : 'flex-1',
        hasBadge && hasStocks && (geometry.isTight ? 'pr-[4px]' : 'pr-[12px]'),
      )}
      style={{
        minWidth: geometry.leastSegmentWidth,
        backgroundColor: isSelected ? brand.segmentSelectedSurface : undefined,
      }}
    >
      <Box className="max-w-full">
        <Text
          numberOfLines={hasStocks ? (geometry.hasTwoLines ? 2 : 1) : undefined}
          className={cn(
            'text-center leading-[18px]',
            isSelected ? 'font-semibold text-fg-primary' : 'font-medium text-fg-secondary',
          )}
          style={{ fontSize: geometry.labelSize, includeFontPadding: false }}
        >
          {segment.title}
        </Text>
        {hasBadge ? (
          <FloatingTabBarUnreadBadge count={unread} unknown={segment.unreadUnknown} />
        ) : null}
      </Box>
    </Pressable>
  );
}
