/*
 * Draws four segments and fills those numbered up to the given length: 2 fills the first two, 0
 * none. Screen readers skip the bar.
 */
import { Box } from '@/ui/toolkit/Box';
import { cn } from '@/ui/toolkit/cn';

const SEGMENTS = [1, 2, 3, 4];

/** How much the fee speeds a transaction up. */
export function NetworkFeeLevelBar({ length }: { length: number }) {
  return (
    <Box aria-hidden className="flex-row gap-[1px]">
      {SEGMENTS.map((segment) => (
        <Box
          key={segment}
          className={cn(
            'h-[4px] w-[20px]',
            segment <= length ? 'bg-success-500' : 'bg-brand-safety-card-border',
          )}
        />
      ))}
    </Box>
  );
}
