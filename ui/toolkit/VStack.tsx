/*
 * Lays its children in a column; the caller's classes come last and win.
 */
import { View, type ViewProps } from 'react-native';
import { cn } from './cn';

export function VStack({ className, ...props }: ViewProps) {
  return <View {...props} className={cn('flex-col', className)} />;
}
