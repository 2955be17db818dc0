/*
 * Reads what closing a group would do and holds it with flags for running and failed reads. The
 * effect loads once for each isCurrent function, and reload runs the same load on demand. Answers
 * that arrive when isCurrent no longer holds are dropped.
 */
import { useEffect, useEffectEvent } from 'react';
import type { ImGroupClosurePreview } from '@/im/model/groups/governanceRecords';
import { getImGroupClosurePreview } from '@/im/requests/groups/governance';
import { useScopedState } from '@/im/session/useScopedState';

interface PreviewState {
  readonly preview: ImGroupClosurePreview | null;
  readonly busy: boolean;
  readonly failed: boolean;
}

/**
 * Busy from the start, so the first render says loading before the effect has run.
 */
const START: PreviewState = { preview: null, busy: true, failed: false };

/** What closing the group would do. */
export function useClosurePreview(groupId: string, isCurrent: () => boolean) {
  const [state, setState] = useScopedState(isCurrent, START);
  const load = async () => {
    if (!isCurrent()) return;
    // An earlier preview stays while it is read again, and also after a failure.
    setState((held) => ({ ...held, busy: true, failed: false }));
    try {
      const preview = await getImGroupClosurePreview(groupId);
      if (isCurrent()) setState({ preview, busy: false, failed: false });
    } catch {
      if (isCurrent()) setState((held) => ({ ...held, busy: false, failed: true }));
    }
  };
  // Lets the effect call the newest load without depending on it; load is a new function in each
  // render.
  const start = useEffectEvent(load);
  // biome-ignore lint/correctness/useExhaustiveDependencies: another scope reads anew
  useEffect(() => {
    void start();
  }, [isCurrent]);
  return { ...state, reload: () => void load() };
}
