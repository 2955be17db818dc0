import type { BrandTokens } from '@/ui/theme/tokens';

type FrameColors = readonly [string, string, ...string[]];

/** The colours of an avatar frame that people earn, from its top left to its bottom right. */
export function avatarFrameColors(frameKey: string, brand: BrandTokens): FrameColors {
  const { safetyAccent, warningAccent, errorAccent, accentHighlight, primaryBorder } = brand;
  switch (frameKey) {
    case 'newcomer-10d':
      return [safetyAccent, primaryBorder];
    case 'invite-20':
      return [warningAccent, primaryBorder];
    case 'invite-50':
      return [accentHighlight, errorAccent];
    case 'invite-100':
      return [warningAccent, errorAccent];
    case 'legendary-top3':
      return [warningAccent, primaryBorder, errorAccent];
    default:
      return [primaryBorder, accentHighlight];
  }
}
