/*
 * Draws a row of equal bars, one per step, and fills those up to the current one. Screen readers
 * get the whole row as a single progress bar.
 */
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';

interface StepProgressProps {
  label: string;
  current?: number;
  total?: number;
}

export function StepProgress({ label, current = 1, total = 1 }: StepProgressProps) {
  const steps = Array.from({ length: Math.max(1, total) }, (_, index) => index + 1);
  // Kept between 1 and the number of bars: current 5 of 3 fills all three, current 0 fills one.
  const reached = Math.min(Math.max(1, current), steps.length);
  return (
    <Box
      accessible
      accessibilityRole="progressbar"
      accessibilityLabel={label}
      className="flex-row gap-[6px]"
    >
      {steps.map((step) => (
        <Box
          key={step}
          className={cn(
            'h-[4px] flex-1 rounded-full',
            step <= reached ? 'bg-brand-primary-border' : 'bg-brand-safety-card-border',
          )}
        />
      ))}
    </Box>
  );
}
