/*
 * Draws the bar icon of a given name, with a stroke width that follows the font weight preference.
 */
import { useFontWeightPreference } from '@/ui/text/fontContexts';
import { getIconStrokeWidth } from '@/ui/text/fontWeight';
import { Icon } from '@/ui/toolkit/Icon';
import { getBottomTabIcon } from './bottomTabIcons';
import { splitOpacity } from './splitOpacity';

interface BottomTabIconProps {
  name: string;
  color: string;
  size: number;
}

export function BottomTabIcon({ name, color, size }: BottomTabIconProps) {
  const strokeWidth = getIconStrokeWidth(useFontWeightPreference());
  // The opacity goes to the style of the whole icon, so strokes that cross do not look denser
  // where they overlap.
  const { opacity, ...paint } = splitOpacity(color);
  return (
    <Icon
      as={getBottomTabIcon(name)}
      size={size}
      strokeWidth={strokeWidth}
      style={{ opacity }}
      {...paint}
    />
  );
}
