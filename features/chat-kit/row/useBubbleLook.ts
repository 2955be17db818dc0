/*
 * Picks the surface, text and quote colours of one message's bubble. The cream shop bubble returns
 * early with fixed colours from the shop theme; everything else gets its colours from the current
 * theme's tokens.
 */
import type { NativeImMessage } from '@/im/model/nativeImMessage';
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens, useTextTokens, useThemeTokenMode } from '@/ui/theme/themeContext';
import { socialShopTheme } from '../../messaging-kit/socialShopTheme';
import { getImMessageMediaKind } from '../getImMessageMediaKind';
import { hasCard } from './MessageCard';

const CREAM_BUBBLE = 'shop.bubble.cream.v1';

/** The colours of a message's bubble; `bubble` is what its sender wears of the shop. */
export function useBubbleLook(message: NativeImMessage, isOwn: boolean, bubble?: string) {
  const { primaryBorder, cancelSurface } = useBrandTokens();
  const text = useTextTokens();
  const isDark = useThemeTokenMode() === 'dark';
  // Cards, media and system messages keep the theme colours even when their sender wears the cream
  // bubble.
  const isPlain = !hasCard(message) && !getImMessageMediaKind(message) && !message.system;
  if (bubble === CREAM_BUBBLE && isPlain) {
    const { cream, ink } = socialShopTheme;
    return { surface: cream, textColor: ink, quoteColor: ink };
  }
  // The other side's bubble on a light theme is the text colour at 10% opacity, so it follows the
  // theme.
  const otherSurface = isDark ? cancelSurface : rgbaFromHex(text.primary, 0.1);
  return {
    surface: isOwn ? rgbaFromHex(primaryBorder, isDark ? 0.24 : 0.16) : otherSurface,
    textColor: text.primary,
    quoteColor: text.secondary,
  };
}
