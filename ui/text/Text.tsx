/*
 * Draws a text with classes for its look and a computed style for its font. The font contexts
 * supply the preferences, and scaledTextStyle combines them with the caller's classes, style and
 * bold flag. A text marked as a header also hands its view to the enclosing heading context, and
 * one marked as an alert is announced.
 */
import { type Ref, use } from 'react';
import { Text as PlatformText, type TextProps as PlatformTextProps } from 'react-native';
import { cn } from '../toolkit/cn';
import { useFontScale, useFontSizeOffset, useFontWeightPreference } from './fontContexts';
import { HeadingContext } from './headingContext';
import { scaledTextStyle } from './scaledTextStyle';
import { useAnnouncedAlert } from './useAnnouncedAlert';

const SIZE_CLASSES = {
  '2xs': 'text-2xs',
  xs: 'text-xs',
  sm: 'text-sm',
  md: 'text-base',
  lg: 'text-lg',
  xl: 'text-xl',
  '2xl': 'text-2xl',
  '3xl': 'text-3xl',
  '4xl': 'text-4xl',
  '5xl': 'text-5xl',
  '6xl': 'text-6xl',
} as const;

type TextSize = keyof typeof SIZE_CLASSES;

export interface TextProps extends PlatformTextProps {
  ref?: Ref<PlatformText>;
  size?: TextSize;
  isTruncated?: boolean;
  bold?: boolean;
  underline?: boolean;
  strikeThrough?: boolean;
  sub?: boolean;
  italic?: boolean;
  highlight?: boolean;
}

/** Every text of the app: follows the user's font size and weight, and no other scaling. */
export function Text(props: TextProps) {
  const {
    className,
    style,
    size = 'md',
    isTruncated,
    bold,
    underline,
    strikeThrough,
    sub,
    italic,
    highlight,
    ...rest
  } = props;
  const preferences = {
    scale: useFontScale(),
    offset: useFontSizeOffset(),
    weight: useFontWeightPreference(),
  };
  // Undefined where nothing above collects headings. A caller's own ref takes its place, so a
  // heading with a ref is not handed to the context.
  const addHeading = use(HeadingContext);
  const isHeading = props.role === 'heading' || props.accessibilityRole === 'header';
  useAnnouncedAlert(props);
  // The computed style stands after the caller's, so a raw fontSize or fontWeight in the style is
  // replaced by its adjusted value.
  return (
    <PlatformText
      {...rest}
      ref={props.ref ?? (isHeading ? addHeading : undefined)}
      allowFontScaling={false}
      className={cn(
        'font-body text-typography-700',
        SIZE_CLASSES[size],
        sub && 'text-xs',
        isTruncated && 'web:truncate',
        underline && 'underline',
        strikeThrough && 'line-through',
        italic && 'italic',
        highlight && 'bg-warning-500',
        className,
      )}
      style={[style, scaledTextStyle({ className, style, bold }, preferences)]}
    />
  );
}
