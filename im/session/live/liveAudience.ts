import { createStore } from 'zustand/vanilla';
import { isCount } from '@/im/requests/answers';
import { getImLivePresence } from '@/im/requests/live/rooms';

export interface LiveAudience {
  /** Everybody in the room. */
  readonly activeUserCount: number;
  /** Those of them who only watch; left out where nobody tells. */
  readonly viewerCount?: number;
}

/** By room id. */
type AudienceMap = ReadonlyMap<string, LiveAudience>;

const AT_ONCE = 3;

/** How many people are in the live rooms that are on the screen. One for each user and session. */
export function createLiveAudience() {
  const store = createStore<AudienceMap>(() => new Map());
  let visible: ReadonlySet<string> = new Set();
  let running: Promise<void> = Promise.resolve();

  async function ask(roomId: string, isValid: () => boolean): Promise<void> {
    const show = (audience?: LiveAudience) => {
      if (!isValid() || !visible.has(roomId)) return;
      const entries = [...store.getState()].filter(([id]) => id !== roomId && visible.has(id));
      store.setState(new Map(audience ? [...entries, [roomId, audience]] : entries), true);
    };
    try {
      show(parseAudience(await getImLivePresence(roomId), roomId));
    } catch (error) {
      show();
      throw error;
    }
  }

  async function askAll(isValid: () => boolean): Promise<void> {
    const queue = [...visible];
    const failures: unknown[] = [];
    const work = async () => {
      for (let id = queue.shift(); id !== undefined && isValid(); id = queue.shift()) {
        if (visible.has(id)) await ask(id, isValid).catch((error) => failures.push(error));
      }
    };
    await Promise.all(Array.from({ length: Math.min(AT_ONCE, queue.length) }, work));
    if (failures.length > 0 && isValid()) throw failures[0];
  }

  return {
    subscribe: store.subscribe,
    getSnapshot: store.getState,
    /** Only these are asked for from now on. */
    setVisible: (roomIds: readonly string[]) => {
      visible = new Set(roomIds);
    },
    /** Asks for all that are visible, after a run that is still under way. */
    load: (isValid: () => boolean): Promise<void> => {
      const run = running.then(() => (isValid() ? askAll(isValid) : undefined));
      running = run.catch(() => undefined);
      return run;
    },
  };
}

function parseAudience(answer: Readonly<Record<string, unknown>>, roomId: string): LiveAudience {
  const { activeUserCount, viewerCount } = answer;
  const isValid =
    answer.roomId === roomId &&
    isCount(activeUserCount) &&
    (viewerCount === undefined || (isCount(viewerCount) && viewerCount <= activeUserCount));
  if (!isValid) throw new Error('Invalid live room presence response');
  return { activeUserCount, viewerCount };
}
