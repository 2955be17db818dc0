/*
 * Draws a glyph centred in a rounded box that is filled with the glyph's own colour at an alpha of
 * 0.1. The sizes come from the typography hook already scaled, so box and glyph grow together with
 * the text.
 */
import { rgbaFromHex } from '@/ui/theme/rgb';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Center } from '@/ui/toolkit/Center';
import { Icon, type IconGlyph } from '@/ui/toolkit/Icon';
import { useSettingsMenuTypography } from './useSettingsMenuTypography';

interface SettingsMenuIconProps {
  as: IconGlyph;
  danger?: boolean;
}

export function SettingsMenuIcon({ as, danger }: SettingsMenuIconProps) {
  const brand = useBrandTokens();
  const { iconBoxSize, iconCornerRadius, iconSize } = useSettingsMenuTypography();
  // One colour feeds both glyph and tint, so `danger` changes the two at once.
  const color = danger ? brand.errorAccent : brand.menuIcon;
  return (
    <Center
      style={{
        width: iconBoxSize,
        height: iconBoxSize,
        borderRadius: iconCornerRadius,
        backgroundColor: rgbaFromHex(color, 0.1),
      }}
    >
      <Icon as={as} size={iconSize} color={color} />
    </Center>
  );
}
