import { createStore } from 'zustand/vanilla';
import type { GroupTopic } from '@/im/model/groups/groupTopics';
import { updateGroupTopicPresence } from '@/im/requests/groups/topics';
import { getImRequestIdentitySnapshot } from '@/im/requests/requestIdentity';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import type { GroupTopicAccess } from './useGroupTopicAccess';

/** How many people are in the topic, and how many of them look at it; absent where that isn't known. */
export type GroupTopicPresence = Pick<GroupTopic, 'onlineCount' | 'memberCount'>;

const REPORT_MS = 20_000;

let lastObservedAt = 0;

/** Tells the service that the user looks at a topic, for as long as it is watched. */
export function createTopicPresence({ groupId, current }: GroupTopicAccess, topicId: string) {
  const store = createStore<{ counts: GroupTopicPresence | null }>(() => ({ counts: null }));

  const report = (state: 'foreground' | 'background', signal: AbortSignal) =>
    updateGroupTopicPresence(groupId, topicId, state, nextObservedAt(), signal);

  function hold(counts: GroupTopicPresence): void {
    const held = store.getState().counts;
    const isSame =
      held?.onlineCount === counts.onlineCount && held?.memberCount === counts.memberCount;
    if (!held || !isSame) store.setState({ counts });
  }

  /** Gives the function that ends it, and says goodbye. */
  function watch(): () => void {
    if (!current()) return () => undefined;
    const identity = getImRequestIdentitySnapshot();
    let isInFront = false;
    let running: AbortController | undefined;

    async function reportNow(): Promise<void> {
      if (!isInFront || running || !current()) return;
      const flight = new AbortController();
      running = flight;
      const counts = await report('foreground', flight.signal).catch(() => ({
        memberCount: store.getState().counts?.memberCount,
      }));
      if (running !== flight) return;
      running = undefined;
      if (current()) hold(counts);
    }

    function leave(): void {
      if (!isInFront) return;
      isInFront = false;
      running?.abort();
      running = undefined;
      store.setState({ counts: null });
      if (getImRequestIdentitySnapshot() !== identity) return;
      report('background', new AbortController().signal).catch(() => undefined);
    }

    function follow(): void {
      if (appState.current() !== 'active') leave();
      else if (!isInFront) {
        isInFront = true;
        void reportNow();
      }
    }

    const end = appState.subscribe(follow);
    const timer = setInterval(() => void reportNow(), REPORT_MS);
    follow();
    return () => {
      end();
      clearInterval(timer);
      leave();
    };
  }

  return {
    getCounts: () => store.getState().counts,
    subscribe: (listener: () => void) => store.subscribe(listener),
    watch,
  };
}

/** Always rises, so that the service can tell which report is the later one. */
function nextObservedAt(): number {
  lastObservedAt = Math.max(clock.now(), lastObservedAt + 1);
  return lastObservedAt;
}
