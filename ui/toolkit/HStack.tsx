/*
 * Lays its children in a row, unless a later class such as 'flex-col' replaces that.
 */
import { View, type ViewProps } from 'react-native';
import { cn } from './cn';

export function HStack({ className, ...props }: ViewProps) {
  return <View {...props} className={cn('flex-row', className)} />;
}
