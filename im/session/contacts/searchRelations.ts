/*
 * Finds out how the user stands to the people in a list and keeps the answers in a store for the
 * screen. `want` names the people, and after a short rest `drain` starts requests for those not
 * yet tried; each that ends calls `drain` again, until nobody is left. Requests start only while
 * the list is open, the session is current and the app is active. `update` puts in a known change
 * without asking and outdates answers still on their way.
 */
import { createStore } from 'zustand/vanilla';
import { captureError } from '@/api/log/captureError';
import type { ImRecord } from '@/im/requests/answers';
import { getImSocialRelationship } from '@/im/requests/relationships';
import { appState } from '@/platform/app-state/appState';

/** How the user stands to somebody. */
export interface SearchRelationship {
  readonly following: boolean;
  readonly follower: boolean;
  readonly friend: boolean;
}

interface SearchRelationsState {
  /** Both by social uid. */
  readonly values: ReadonlyMap<string, SearchRelationship>;
  readonly failed: ReadonlySet<string>;
}

const MAX_IN_FLIGHT = 3;
/** Nobody is asked about whose row comes and goes while somebody types. */
const SETTLE_MS = 300;

/** Learns how the user stands to those who are wanted, each once, a few at a time. */
export function createSearchRelations(isCurrent: () => boolean) {
  const store = createStore<SearchRelationsState>(() => ({ values: new Map(), failed: new Set() }));
  // Somebody stays here after a failure too, so only `retry`, or a visit followed by `open`, leads
  // to another request.
  const attempted = new Set<string>();
  const inFlight = new Set<string>();
  /** Whom the user has gone to see: much may be different when they come back. */
  const visited = new Set<string>();
  /** Raised by each change: an answer from before it counts for nothing. */
  const versions = new Map<string, number>();
  let wanted: readonly string[] = [];
  let isOpen = false;
  let settling: ReturnType<typeof setTimeout> | undefined;

  // Makes new collections, so subscribers can tell a change by identity. A failure keeps the value
  // known before.
  const settle = (socialUid: string, relationship: SearchRelationship | undefined) => {
    const { values, failed } = store.getState();
    const nextFailed = new Set(failed);
    if (relationship) nextFailed.delete(socialUid);
    else nextFailed.add(socialUid);
    store.setState({
      values: relationship ? new Map(values).set(socialUid, relationship) : values,
      failed: nextFailed,
    });
  };

  async function load(socialUid: string): Promise<void> {
    attempted.add(socialUid);
    inFlight.add(socialUid);
    // Undefined for somebody who was never changed; the first `update` makes it 1, and the
    // comparison fails.
    const version = versions.get(socialUid);
    const isWanted = () => isCurrent() && versions.get(socialUid) === version;
    try {
      const relationship = toSearchRelationship(await getImSocialRelationship(socialUid));
      if (isWanted()) settle(socialUid, relationship);
    } catch (error) {
      captureError(error, { operation: 'native_im_search_relationship' });
      if (isWanted()) settle(socialUid, undefined);
    }
    // Done for outdated answers as well, or their places would stay taken and the rest would wait
    // forever.
    inFlight.delete(socialUid);
    drain();
  }

  function drain(): void {
    if (!isOpen || !isCurrent() || appState.current() !== 'active') return;
    for (const socialUid of wanted) {
      // `load` adds to `inFlight` before it first waits, so the count is right within this loop:
      // of four people three start, and the fourth follows when one ends.
      if (inFlight.size === MAX_IN_FLIGHT) return;
      if (!attempted.has(socialUid)) void load(socialUid);
    }
  }

  return {
    getState: store.getState,
    subscribe: store.subscribe,
    /** Works until the screen calls what this gives. */
    open: (): (() => void) => {
      isOpen = true;
      for (const socialUid of visited) attempted.delete(socialUid);
      visited.clear();
      drain();
      const stop = appState.subscribe(drain);
      return () => {
        // Requests on their way still end and may fill the store, but start no others.
        isOpen = false;
        stop();
      };
    },
    want: (socialUids: readonly string[]) => {
      wanted = socialUids;
      // Each new list starts the wait anew, and only the last one is asked about.
      clearTimeout(settling);
      settling = setTimeout(drain, SETTLE_MS);
    },
    visit: (socialUid: string) => {
      visited.add(socialUid);
    },
    retry: (socialUid: string) => {
      if (inFlight.has(socialUid)) return;
      attempted.delete(socialUid);
      const failed = new Set(store.getState().failed);
      failed.delete(socialUid);
      store.setState({ failed });
      // Without this, `drain` would pass over somebody who has left the list.
      if (!wanted.includes(socialUid)) wanted = [...wanted, socialUid];
      drain();
    },
    update: (socialUid: string, relationship: ImRecord) => {
      versions.set(socialUid, (versions.get(socialUid) ?? 0) + 1);
      // The change is itself an answer, so nobody needs to be asked.
      attempted.add(socialUid);
      settle(socialUid, toSearchRelationship(relationship));
    },
  };
}

function toSearchRelationship(record: ImRecord): SearchRelationship {
  const { following, follower, friend } = record;
  // Anything but a plain `true`, a missing field too, counts as false.
  return { following: following === true, follower: follower === true, friend: friend === true };
}
