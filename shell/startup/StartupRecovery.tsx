/*
 * Reports a startup error and shows the resulting failure with a retry button.
 */
import { useState } from 'react';
import { RecoveryNotice } from '@/ui/errors/RecoveryNotice';
import { reportRecoverableError } from '@/ui/errors/reportRecoverableError';

interface StartupRecoveryProps {
  error: Error;
  onRetry: () => void;
}

/** Stands in for the app while it can't start. */
export function StartupRecovery({ error, onRetry }: StartupRecoveryProps) {
  // The initializer reports at mount, not with each redraw; a later error prop keeps the first
  // failure.
  const [failure] = useState(() => reportRecoverableError(error, 'APP-ROOT-001'));
  return <RecoveryNotice failure={failure} onRetry={onRetry} />;
}
