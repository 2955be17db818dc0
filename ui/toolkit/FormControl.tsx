/*
 * Stacks a label and its field with a small gap, and gives the label its look. In both, the
 * caller's classes come last and win over the built-in ones.
 */
import { View, type ViewProps } from 'react-native';
import { Text, type TextProps } from '../text/Text';
import { cn } from './cn';

/** A form field under its label. */
export function FormControl({ className, ...props }: ViewProps) {
  return <View {...props} className={cn('w-full gap-1.5', className)} />;
}

export function FormControlLabel({ className, size = 'sm', ...props }: TextProps) {
  return <Text {...props} size={size} className={cn('font-medium text-fg-secondary', className)} />;
}
