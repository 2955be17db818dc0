/*
 * Asks the service whether the user may go on air, once for themselves and once per group, while
 * `open` is true. Up to four requests run side by side from a shared queue, and each answer enters
 * the state as it arrives. `loading` ends when the queue is done, and a change of scope makes
 * pending answers count no more.
 */
import { useEffect } from 'react';
import { type LiveEligibility, parseLiveEligibility } from '@/im/model/live/liveEligibility';
import { getImLiveEligibility } from '@/im/requests/live/rooms';
import type { MessageKey } from '@/ui/i18n/messageKeys';
import { messagingErrorText } from '../messagingErrorText';
import { useScopedState } from '../useScopedState';

export interface LiveDirectoryEligibility {
  /** For a room of the user's own. */
  readonly personal: LiveEligibility | null;
  /** By group id. */
  readonly groups: ReadonlyMap<string, LiveEligibility>;
  readonly loading: boolean;
  /**
   * Text of the latest failure. Answers that did arrive stay, and a group whose request failed is
   * simply absent from the map.
   */
  readonly error: string | null;
}

const NOTHING: LiveDirectoryEligibility = {
  personal: null,
  groups: new Map(),
  loading: false,
  error: null,
};
const LOADING: LiveDirectoryEligibility = { ...NOTHING, loading: true };
const AT_ONCE = 4;

/** Whether the user may go on air, for themselves and for each group; asked anew at each opening. */
export function useLiveDirectoryEligibility(
  open: boolean,
  groupIds: readonly string[],
  fallbackKey: MessageKey,
  userId: string,
): LiveDirectoryEligibility {
  // A string compares by content, so a new array with the same ids doesn't start the requests
  // again.
  const scope = JSON.stringify([open, groupIds, userId]);
  const [eligibility, setEligibility] = useScopedState(scope, open ? LOADING : NOTHING);

  // biome-ignore lint/correctness/useExhaustiveDependencies: the scope says it all
  useEffect(() => {
    if (!open) return;
    let isWanted = true;
    const update = (change: (held: LiveDirectoryEligibility) => LiveDirectoryEligibility) => {
      if (isWanted) setEligibility(change);
    };
    // Catches its own failures, so one refused group doesn't stop the worker or keep `loading`
    // from ending.
    const ask = async (groupId: string | undefined) => {
      try {
        const answer = parseLiveEligibility(await getImLiveEligibility(groupId));
        update((held) =>
          groupId === undefined
            ? { ...held, personal: answer }
            : { ...held, groups: new Map(held.groups).set(groupId, answer) },
        );
      } catch (cause) {
        update((held) => ({ ...held, error: messagingErrorText(cause, fallbackKey) }));
      }
    };
    // `undefined` stands for the user's own room and is asked first.
    const queue = [undefined, ...groupIds];
    const work = async () => {
      while (queue.length > 0 && isWanted) await ask(queue.shift());
    };
    // With two groups the queue has three entries and three workers start; with ten groups, four
    // workers share eleven entries. The length is taken before the first `shift`.
    void Promise.all(Array.from({ length: Math.min(AT_ONCE, queue.length) }, work)).then(() =>
      update((held) => ({ ...held, loading: false })),
    );
    return () => {
      isWanted = false;
    };
  }, [scope]);
  return eligibility;
}
