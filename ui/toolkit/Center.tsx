/*
 * Centres its children on both axes; the caller's classes come last and win.
 */
import { View, type ViewProps } from 'react-native';
import { cn } from './cn';

export function Center({ className, ...props }: ViewProps) {
  return <View {...props} className={cn('items-center justify-center', className)} />;
}
