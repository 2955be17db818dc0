import { MIN_TOUCH_TARGET_SIZE } from '@/ui/theme/layout';

export const HEADER_ACTION_WIDTH = 40;
export const HEADER_ACTION_HEIGHT = MIN_TOUCH_TARGET_SIZE;
export const HEADER_SIDE_PADDING = 9;
export const SWITCH_PADDING = 2;
const LABEL_SIZE = 14;
const LABEL_LINE_HEIGHT = 18;

const WIDE_HEADER = 600;
const TOOL_BUTTON_COUNT = 4;
const LARGEST_GAP = 8;
const LEAST_SWITCH_WIDTH = { two: 164, three: 240 };
const LARGEST_SEGMENT_WIDTH = 136;
const LEAST_SWITCH_HEIGHT = 32;
const LARGE_TEXT_SCALE = 1.15;
/** Beside a label, for the count of unread messages. */
const BADGE_ROOM = 12;

interface ModeHeaderSpace {
  /** Between the side insets. */
  width: number;
  fontScale: number;
  language: string;
  hasStocks: boolean;
}

export type ModeHeaderGeometry = ReturnType<typeof getModeHeaderGeometry>;

/** How the header divides its width: the switch takes what the tool buttons leave. */
export function getModeHeaderGeometry({ width, fontScale, language, hasStocks }: ModeHeaderSpace) {
  const segmentCount = hasStocks ? 3 : 2;
  const tools = TOOL_BUTTON_COUNT * HEADER_ACTION_WIDTH;
  const available = Math.max(0, width - 2 * HEADER_SIDE_PADDING - tools);
  const leastUsable = MIN_TOUCH_TARGET_SIZE * segmentCount + 2 * SWITCH_PADDING;
  const gap = Math.min(LARGEST_GAP, Math.max(0, (available - leastUsable) / 2));

  const preferredWidth = Math.max(
    hasStocks ? LEAST_SWITCH_WIDTH.three : LEAST_SWITCH_WIDTH.two,
    segmentCount * Math.min(LARGEST_SEGMENT_WIDTH, Math.round(width / 7)),
  );
  const switchWidth = Math.min(preferredWidth, available - 2 * gap);
  const segmentWidth = Math.max(0, (switchWidth - 2 * SWITCH_PADDING) / segmentCount);

  const hasTwoLines =
    hasStocks && (fontScale > LARGE_TEXT_SCALE || segmentWidth < getLabelWidth(language));
  const lineHeight = Math.round(LABEL_LINE_HEIGHT * fontScale);
  // Lines break between words, not within them.
  const wordWidth = getWordWidth(language) * fontScale;
  const fittingSize = Math.floor((LABEL_SIZE * segmentWidth) / wordWidth);
  // Enlarged, a label needs the room that otherwise keeps the count away from it.
  const isCrowded = fontScale > 1 && wordWidth + BADGE_ROOM > segmentWidth;
  const switchHeight = Math.max(
    LEAST_SWITCH_HEIGHT,
    Math.round(LEAST_SWITCH_HEIGHT * fontScale),
    hasTwoLines ? 2 * lineHeight + 8 : 0,
  );
  return {
    isWide: width >= WIDE_HEADER,
    gap,
    switchWidth,
    leastSegmentWidth: Math.min(MIN_TOUCH_TARGET_SIZE, Math.floor(segmentWidth)),
    hasTwoLines,
    labelSize: hasStocks ? Math.min(LABEL_SIZE, fittingSize) : LABEL_SIZE,
    /** No room beside the labels. */
    isTight: hasStocks && (fittingSize < LABEL_SIZE || isCrowded),
    switchHeight,
    rowHeight: Math.max(HEADER_ACTION_HEIGHT, switchHeight + 8),
  };
}

/** What the longest mode name needs on one line. */
function getLabelWidth(language: string): number {
  if (/^(th|vi)(-|$)/.test(language)) return 76;
  return language.startsWith('zh') ? 44 : 52;
}

function getWordWidth(language: string): number {
  return language.startsWith('zh') ? 32 : 52;
}
