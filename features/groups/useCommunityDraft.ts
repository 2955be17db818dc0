import { useState } from 'react';
import { type CommunityIntent, useCommunityIntent } from '@/im/session/topics/useCommunityIntent';

/**
 * Keeps what a form creates until that surely stands. What was kept earlier goes to `onRestore`, so that the
 * form shows it: only that can be sent then.
 */
export function useCommunityDraft<Draft>(
  scope: string,
  isDraft: (payload: unknown) => payload is Draft,
  onRestore: (draft: Draft) => void,
): CommunityIntent<Draft> {
  const intent = useCommunityIntent(scope, isDraft);
  const { restored } = intent;
  const [taken, take] = useState<Draft | null>(null);
  if (restored !== taken) {
    take(restored);
    if (restored) onRestore(restored);
  }
  return intent;
}
