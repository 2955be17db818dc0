/*
 * Text with the header role; props may replace the role, and the caller's classes win over the
 * look.
 */
import { Text, type TextProps } from '../text/Text';
import { cn } from './cn';

export function Heading({ className, size = 'lg', ...props }: TextProps) {
  return (
    <Text
      accessibilityRole="header"
      {...props}
      size={size}
      className={cn('font-semibold text-fg-primary', className)}
    />
  );
}
