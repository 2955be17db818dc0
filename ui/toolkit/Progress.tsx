/*
 * Draws a bar whose filled width and spoken value come from the same percentage, so that they
 * cannot differ.
 */
import { View } from 'react-native';
import { cn } from './cn';

interface ProgressProps {
  /** From 0 to 1. */
  value: number;
  size?: 'sm' | 'md';
  accessibilityLabel?: string;
  className?: string;
}

export function Progress({ value, size = 'md', accessibilityLabel, className }: ProgressProps) {
  // Clamped before it is rounded: 0.456 gives 46, 1.3 gives 100 and -0.2 gives 0, so the fill
  // stays within its track.
  const percent = Math.round(Math.min(1, Math.max(0, value)) * 100);
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityLabel={accessibilityLabel}
      accessibilityValue={{ min: 0, max: 100, now: percent }}
      className={cn(
        'w-full overflow-hidden rounded-full bg-brand-primary-border/20',
        size === 'sm' ? 'h-[6px]' : 'h-[10px]',
        className,
      )}
    >
      <View
        className="h-full rounded-full bg-brand-primary-border"
        style={{ width: `${percent}%` }}
      />
    </View>
  );
}
