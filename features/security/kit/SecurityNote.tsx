import type { ReactNode } from 'react';
import { Text } from '@/ui/text/Text';

interface SecurityNoteProps {
  /** For what only few will want to read. */
  isMuted?: boolean;
  children: ReactNode;
}

export function SecurityNote({ isMuted = false, children }: SecurityNoteProps) {
  return (
    <Text size={isMuted ? 'xs' : 'sm'} className={isMuted ? 'text-fg-muted' : 'text-fg-secondary'}>
      {children}
    </Text>
  );
}
