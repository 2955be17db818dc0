import type { ViewProps } from 'react-native';
import { Box } from '../toolkit/Box';
import { cn } from '../toolkit/cn';

/** What the user has to know before going on. */
export function WarningCard({ className, ...props }: ViewProps) {
  return (
    <Box
      {...props}
      className={cn(
        'rounded-[16px] border border-brand-warning-accent/40 bg-brand-warning-accent/10 p-[14px]',
        className,
      )}
    />
  );
}
