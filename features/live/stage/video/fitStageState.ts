/**
 * Works out which parts of a state panel fit into the height above the caption. The size class
 * comes first, then the title's lines, and the mark, the name and the hint are added only while
 * the sum still fits; name and hint both need the mark.
 */
export interface StageStateInput {
  readonly width: number;
  readonly height: number;
  readonly captionInset: number;
  readonly compact: boolean;
  readonly hasName: boolean;
  readonly hasHint: boolean;
  readonly loading: boolean;
  /** A text size with the user's font preferences applied. */
  readonly scaled: (size: number) => number;
}

/**
 * Font size and line height, both before the user's preferences.
 */
const TITLE = { small: [10, 14], tile: [14, 19], full: [16, 23] } as const;

/** What of a state's picture, names and hint fits above the caption. */
export function fitStageState(input: StageStateInput) {
  const { width, height, captionInset, scaled } = input;
  const isTile = captionInset > 0;
  const room = Math.max(0, height - captionInset);
  const isSmall = input.compact || width < 144 || room < 136;
  const [fontSize, lineHeight] = TITLE[isSmall ? 'small' : isTile ? 'tile' : 'full'];
  const line = scaled(lineHeight);
  // One to three lines. One stays even when there is no room at all, so the title is never
  // dropped.
  const titleLines = Math.max(1, Math.min(3, Math.floor(room / line)));
  const title = line * titleLines;
  const hasAvatar = input.hasName && !input.loading;
  const avatarSize = isSmall ? 24 : isTile ? 48 : 80;
  const circleSize = isSmall ? 24 : 54;
  const mark = hasAvatar ? avatarSize : circleSize;
  const gap = isSmall ? 4 : 8;
  const showsMark = room >= title + mark + 2 * gap;
  const showsName = !isTile && hasAvatar && showsMark && room >= title + mark + line + 3 * gap;
  const nameHeight = showsName ? line + gap : 0;
  // The hint counts as three lines of 16. On a full stage with a name and unscaled text that is 69
  // + 80 + 31 + 48 + 24 = 252 points.
  const showsHint =
    input.hasHint &&
    !isSmall &&
    showsMark &&
    room >= title + mark + nameHeight + 3 * scaled(16) + 3 * gap;
  return {
    isTile,
    isSmall,
    fontSize,
    lineHeight,
    titleLines,
    hasAvatar,
    avatarSize,
    circleSize,
    gap,
    showsMark,
    showsName,
    showsHint,
  };
}
