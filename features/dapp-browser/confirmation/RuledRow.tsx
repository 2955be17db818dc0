import { StyleSheet, type ViewProps } from 'react-native';
import { useBrandTokens } from '@/ui/theme/themeContext';
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';

/** A line of a request's card, ruled off from what stands above it. */
export function RuledRow({ className, ...props }: ViewProps) {
  const borderColor = useBrandTokens().safetyCardBorder;
  return (
    <Box {...props} className={cn('py-[10px]', className)} style={[styles.rule, { borderColor }]} />
  );
}

const styles = StyleSheet.create({ rule: { borderTopWidth: StyleSheet.hairlineWidth } });
