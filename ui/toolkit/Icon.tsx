import type { ComponentType } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';
import { cssInterop } from './styling';

const SIZES = { xs: 14, sm: 16, md: 18, lg: 20, xl: 24 } as const;

export type IconGlyph = ComponentType<{ size?: number; color?: string; strokeWidth?: number }>;

interface IconProps {
  /** A glyph of the icon set: `import Search from 'lucide-react-native/icons/search'`. */
  as: IconGlyph;
  size?: keyof typeof SIZES | number;
  /** A token colour; a text colour class ("text-fg-muted") does as well. */
  color?: string;
  strokeWidth?: number;
  className?: string;
  style?: StyleProp<ViewStyle>;
}

/** Pictures say nothing to a screen reader: what an icon means belongs into the label of its button. */
export function Icon({ className = 'text-fg-primary', ...props }: IconProps) {
  return props.color ? (
    <Glyph {...props} />
  ) : (
    <ClassColoredGlyph {...props} className={className} />
  );
}

function Glyph({
  as: Picture,
  size = 'md',
  color = 'currentColor',
  strokeWidth = 2,
  style,
}: IconProps) {
  const length = typeof size === 'number' ? size : SIZES[size];
  return (
    <View style={[{ width: length, height: length }, style]} aria-hidden>
      <Picture size={length} color={color} strokeWidth={strokeWidth} />
    </View>
  );
}

/** The phone takes the colour as a property; in a browser the drawing inherits it. */
const ClassColoredGlyph = cssInterop(Glyph, {
  className: { target: 'style', nativeStyleToProp: { color: true } },
});
